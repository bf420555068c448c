import { fieldsOf, type Whole } from '@app/core/forms/whole-record';
import { type AddressLists, countryOf, type StoredPlace } from '@app/core/profile/place-rules';
import type { UserInfo } from '@app/core/session/session-records';
import type {
  CandidateContactDetails,
  EmploymentInfoDetails,
  RadiusAddress,
} from '../general-information-records';
import { toDay } from '../typed-values';
import { yearsOfExperience } from './career-rules';

export type ContactInfo = Omit<
  Whole<CandidateContactDetails>,
  'emergencyContactCity' | 'emergencyContactZipcode' | 'updateLoginId'
>;

/** What the form holds: the platform's record, as it came. */
export type GeneralInfo = Omit<
  Whole<EmploymentInfoDetails>,
  'candidateContactDetails' | 'offeringChanged' | 'jobTypes' | 'radiusDTOS' | 'candidateAddressDTOS'
> & {
  readonly candidateContactDetails: ContactInfo;
  readonly radiusDTOS: NonNullable<EmploymentInfoDetails['radiusDTOS']>;
  readonly candidateAddressDTOS: NonNullable<EmploymentInfoDetails['candidateAddressDTOS']>;
};

const NO_CONTACT: ContactInfo = {
  firstName: null,
  middleName: null,
  lastName: null,
  email: null,
  phone: null,
  dob: null,
  contactMethod: null,
  bestTimeToContact: null,
  ssn: null,
  address1: null,
  city: null,
  stateId: null,
  countryId: null,
  zipcode: null,
  zipcodeId: null,
  emergencyContactName: null,
  relationToEmergencyContact: null,
  emergencyPhoneNumber: null,
  emergencyEmail: null,
  emergencyContactaddress: null,
  emergencyContactAddressCity: null,
  emergencyContactCountryId: null,
  emergencyContactStateId: null,
  emergencyContactAddressZipCode: null,
  emergencyContactZipcodeDataId: null,
};

export const NO_INFO: GeneralInfo = {
  primarySpecialtyId: null,
  professionIds: null,
  offeringId: null,
  specialtyIds: null,
  yearOfExpPrimaryProf: null,
  experienceStartMonth: null,
  experienceStartYear: null,
  employmentTypeIds: null,
  interTravel: null,
  employmentPrefStateIds: null,
  employmentPrefCities: null,
  computerChartingIds: null,
  skillIds: null,
  desiredArea: null,
  radiusDistance: null,
  availableFrom: null,
  equipmentInstrumentIds: null,
  procedureIds: null,
  shiftIds: null,
  candidateContactDetails: NO_CONTACT,
  radiusDTOS: [],
  candidateAddressDTOS: [],
};

interface Surroundings extends AddressLists {
  /** The agency has given these job types to all of its candidates. */
  readonly configuredJobTypes: readonly { readonly value: string | number }[];
  readonly defaultCountryId: string | undefined;
  readonly today: Date;
}

/** A newcomer has an account, but a record without an answer, or none. */
export function withAccount(
  record: EmploymentInfoDetails,
  { offeringId, firstName, lastName, email, phone }: Partial<UserInfo>,
): EmploymentInfoDetails {
  if (record.candidateContactDetails) return record;
  return {
    ...record,
    offeringId: record.offeringId ?? offeringId,
    candidateContactDetails: { firstName, lastName, email, phone },
  };
}

interface Places {
  readonly home: StoredPlace;
  readonly emergency: StoredPlace;
}

export function storedPlaces(contact: CandidateContactDetails): Places {
  return {
    home: {
      stateId: contact.stateId ?? null,
      city: contact.city ?? null,
      zip: contact.zipcode ?? null,
      zipcodeDataId: contact.zipcodeId ?? null,
    },
    emergency: {
      stateId: contact.emergencyContactStateId ?? null,
      city: contact.emergencyContactAddressCity ?? null,
      zip: contact.emergencyContactAddressZipCode ?? null,
      zipcodeDataId: contact.emergencyContactZipcodeDataId ?? null,
    },
  };
}

export function withNames(
  contact: CandidateContactDetails,
  { home, emergency }: Places,
): CandidateContactDetails {
  return {
    ...contact,
    city: home.city,
    zipcode: home.zip,
    emergencyContactAddressCity: emergency.city,
    emergencyContactAddressZipCode: emergency.zip,
  };
}

/** The stored record as the form begins with it. */
export function toForm(record: EmploymentInfoDetails, around: Surroundings): GeneralInfo {
  const { candidateContactDetails, experienceStartMonth, experienceStartYear } = record;
  const info = fieldsOf(NO_INFO, record);
  return {
    ...info,
    employmentTypeIds: withConfigured(info.employmentTypeIds, around),
    yearOfExpPrimaryProf:
      yearsOfExperience(experienceStartMonth, experienceStartYear, around.today) ??
      info.yearOfExpPrimaryProf,
    candidateContactDetails: toContact(candidateContactDetails ?? {}, around),
  };
}

function toContact(record: CandidateContactDetails, around: Surroundings): ContactInfo {
  const contact = fieldsOf(NO_CONTACT, record);
  const country = (stateId: number | null) => countryOf(stateId, around, around.defaultCountryId);
  return {
    ...contact,
    // Not every country has states to choose from.
    countryId: (contact.stateId ? null : contact.countryId) ?? country(contact.stateId),
    emergencyContactCountryId:
      contact.emergencyContactCountryId ?? country(contact.emergencyContactStateId),
    emergencyContactAddressCity:
      contact.emergencyContactAddressCity || (record.emergencyContactCity ?? null),
    emergencyContactAddressZipCode:
      contact.emergencyContactAddressZipCode || (record.emergencyContactZipcode ?? null),
  };
}

function withConfigured(
  jobTypes: GeneralInfo['employmentTypeIds'],
  { configuredJobTypes }: Surroundings,
): GeneralInfo['employmentTypeIds'] {
  const missing = configuredJobTypes
    .map((each) => String(each.value))
    .filter((each) => !jobTypes?.includes(each));
  return missing.length > 0 ? [...(jobTypes ?? []), ...missing] : jobTypes;
}

/** What a save sends: all that nobody has touched goes back as it was loaded. */
export function toRecord(info: GeneralInfo, loaded: EmploymentInfoDetails): EmploymentInfoDetails {
  const { candidateContactDetails: contact, radiusDTOS, candidateAddressDTOS, ...rest } = info;
  const { ssn, dob } = contact;
  return {
    ...rest,
    // Old records hold a single city as a text.
    employmentPrefCities: [rest.employmentPrefCities ?? []].flat(),
    availableFrom: toDay(rest.availableFrom),
    candidateContactDetails: {
      ...contact,
      ssn: ssn === loaded.candidateContactDetails?.ssn ? ssn : (ssn?.replace(/\D/g, '') ?? null),
      dob: toDay(dob),
      updateLoginId: true,
    },
    ...(String(info.offeringId) !== String(loaded.offeringId) && { offeringChanged: true }),
    radiusDTOS,
    candidateAddressDTOS: withHome(candidateAddressDTOS, loaded.candidateContactDetails, contact),
  };
}

/** A radius around the tax home moves with it; one around another address stays. */
function withHome(
  addresses: readonly RadiusAddress[],
  before: CandidateContactDetails | null | undefined,
  { address1, stateId, zipcodeId }: ContactInfo,
): readonly RadiusAddress[] {
  return addresses.map((each) =>
    each.addressType === 'PERM' &&
    each.address1 === before?.address1 &&
    each.stateId === before.stateId &&
    each.zipCodeDataId === before.zipcodeId
      ? { ...each, address1, stateId, zipCodeDataId: zipcodeId }
      : each,
  );
}
