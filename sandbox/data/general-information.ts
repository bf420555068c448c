import type {
  ContactAddresses,
  EmploymentInfoDetails,
} from '../../src/app/profile/general-information-records.ts';

/** What a nurse has told beside the career and the home: every field that the form knows. */
export const richInformation = (): EmploymentInfoDetails => ({
  experienceStartMonth: 6,
  experienceStartYear: new Date().getFullYear() - 9,
  interTravel: false,
  employmentPrefStateIds: [44, 5],
  employmentPrefCities: ['Austin', 'Pleasanton'],
  skillIds: [1, 2, 4],
  desiredArea: 'Southwest',
  radiusDistance: '100',
  equipmentInstrumentIds: [1, 2],
  procedureIds: [3],
  candidateContactDetails: {
    middleName: 'Elena',
    dob: '1990-05-31',
    contactMethod: 2,
    bestTimeToContact: 3,
    ssn: '900123456',
    countryId: 1,
    emergencyContactName: 'Diego Torres',
    relationToEmergencyContact: 3,
    emergencyPhoneNumber: '(555) 010-0188',
    emergencyEmail: 'diego.torres@carrowmede.test',
    emergencyContactaddress: '77 Front Street West',
    emergencyContactAddressCity: 'Toronto',
    emergencyContactCountryId: 2,
    emergencyContactStateId: 101,
    emergencyContactAddressZipCode: 'M5V 2T6',
    emergencyContactZipcodeDataId: 7901,
  },
  radiusDTOS: [
    {
      id: 1,
      miles: '100',
      fromType: 'PERM',
      fromTypeName: 'Tax Home Address',
      zipcodeDataId: null,
      preferred: true,
    },
  ],
  candidateAddressDTOS: [
    { address1: '12 Cedar Lane', stateId: 44, zipCodeDataId: 7003, addressType: 'PERM' },
  ],
});

/** Where the candidate stays during an assignment. */
export const temporaryHome: ContactAddresses = {
  temporaryAddress: '5 Harbor Walk, Apt 12',
  temporaryAddressCity: 'Houston',
  temporaryStateId: 44,
  temporaryAddressZipCodeId: 7005,
};
