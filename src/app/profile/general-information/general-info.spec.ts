import type { EmploymentInfoDetails } from '../general-information-records';
import { toForm, toRecord, withAccount } from './general-info';

const today = new Date(2026, 11, 30);
const around = {
  organizationCountries: [
    { value: 1, label: 'United States' },
    { value: 2, label: 'Canada', foreignCountry: true },
  ],
  allStates: [
    { value: 44, label: 'Texas', code: 'TX', countryId: 1 },
    { value: 101, label: 'Ontario', code: 'ON', countryId: 2 },
  ],
  configuredJobTypes: [],
  defaultCountryId: '1',
  today,
};

/** As the platform holds it, old forms and unknown ids included. */
const stored: EmploymentInfoDetails = {
  primarySpecialtyId: 13,
  professionIds: [1, 99],
  offeringId: 'NURSING',
  specialtyIds: [13, 12],
  yearOfExpPrimaryProf: 6.9,
  experienceStartMonth: 1,
  experienceStartYear: 2020,
  employmentTypeIds: ['TRAVEL'],
  interTravel: null,
  employmentPrefStateIds: [44],
  employmentPrefCities: ['Austin'],
  computerChartingIds: null,
  skillIds: [],
  desiredArea: 'southwest',
  radiusDistance: '100',
  availableFrom: '2027-01-13',
  equipmentInstrumentIds: [88],
  procedureIds: [3],
  shiftIds: [1],
  candidateContactDetails: {
    firstName: 'Maya',
    middleName: null,
    lastName: 'Torres',
    email: 'maya@example.test',
    phone: '5550100101',
    dob: '1990-05-31',
    contactMethod: 2,
    bestTimeToContact: null,
    ssn: '900-12-3456',
    address1: '12 Cedar Lane',
    city: 'Old Town',
    stateId: 44,
    countryId: 1,
    zipcode: '70000',
    zipcodeId: null,
    emergencyContactName: 'Diego',
    relationToEmergencyContact: 3,
    emergencyPhoneNumber: '+44 20 7946 0958',
    emergencyEmail: '',
    emergencyContactaddress: null,
    emergencyContactAddressCity: 'Toronto',
    emergencyContactCountryId: 2,
    emergencyContactStateId: 101,
    emergencyContactAddressZipCode: 'M5V 2T6',
    emergencyContactZipcodeDataId: 7901,
  },
  radiusDTOS: [
    { id: 1, miles: '50', fromType: 'PERM', fromTypeName: 'Tax Home Address', zipcodeDataId: null },
  ],
  candidateAddressDTOS: [
    { address1: '12 Cedar Lane', stateId: 44, zipCodeDataId: 7003, addressType: 'PERM' },
  ],
};
const contactOf = (record: EmploymentInfoDetails) => record.candidateContactDetails;

describe('the record of General Information', () => {
  it('goes back exactly as it came where nobody touched it', () => {
    const received = { ...stored, jobTypes: [], prnEligible: true };
    expect(toRecord(toForm(received, around), received)).toEqual({
      ...stored,
      candidateContactDetails: { ...contactOf(stored), updateLoginId: true },
    });
  });

  it('sends what was typed in the platform’s own form, and tells of another career', () => {
    const form = toForm(stored, around);
    const contact = { ...form.candidateContactDetails, ssn: '111-22-3333', dob: '12/31/1990' };
    const sent = toRecord(
      { ...form, offeringId: 'ALLIED', candidateContactDetails: contact },
      stored,
    );
    expect(sent.offeringChanged).toBe(true);
    expect(contactOf(sent)).toMatchObject({ ssn: '111223333', dob: '1990-12-31' });
  });

  it('moves a radius with the tax home that it is measured from, and no other', () => {
    const home = { address1: '12 Cedar Lane', stateId: 44, zipcodeId: 7003 };
    const around12 = { address1: '12 Cedar Lane', stateId: 44, zipCodeDataId: 7003 };
    const candidateAddressDTOS = [
      { ...around12, addressType: 'PERM' as const },
      { ...around12, addressType: 'TEMP' as const },
      { ...around12, addressType: 'PERM' as const, address1: '5 Harbor Walk' },
    ];
    const loaded = { candidateContactDetails: home, candidateAddressDTOS };
    const form = toForm(loaded, around);
    const moved = { address1: '1 Bay Street', stateId: 5, zipcodeId: 9001 };
    const contact = { ...form.candidateContactDetails, ...moved };
    const sent = toRecord({ ...form, candidateContactDetails: contact }, loaded);
    const [, ...others] = candidateAddressDTOS;
    expect(sent.candidateAddressDTOS).toEqual([
      { address1: '1 Bay Street', stateId: 5, zipCodeDataId: 9001, addressType: 'PERM' },
      ...others,
    ]);
  });

  it('begins an empty one in the candidate’s country, with the job types that the agency gives to all', () => {
    const configuredJobTypes = [{ value: 'PERDIEM' }];
    const older = { emergencyContactCity: 'Austin', emergencyContactZipcode: '78701' };
    const form = toForm({ candidateContactDetails: older }, { ...around, configuredJobTypes });
    expect(form.employmentTypeIds).toEqual(['PERDIEM']);
    expect(form.candidateContactDetails).toMatchObject({
      countryId: 1,
      emergencyContactCountryId: 1,
      emergencyContactAddressCity: 'Austin',
      emergencyContactAddressZipCode: '78701',
    });
  });

  it('begins with the account of who has told nothing yet, though the platform says so in many words', () => {
    const record = { offeringId: null, professionIds: null, candidateContactDetails: null };
    const account = { offeringId: 'NURSING', firstName: 'Priya', email: 'priya@example.test' };
    const form = toForm(withAccount(record, account), around);
    expect(form.offeringId).toBe('NURSING');
    expect(form.candidateContactDetails).toMatchObject({
      firstName: 'Priya',
      email: 'priya@example.test',
    });
  });
});
