import type { SelectOption } from '../core/select-option.ts';

/** The candidate's general information and job preferences. Days are "YYYY-MM-DD". */
export interface EmploymentInfoDetails {
  readonly offeringId?: string | null;
  readonly professionIds?: readonly number[] | null;
  readonly specialtyIds?: readonly number[] | null;
  readonly primarySpecialtyId?: number | null;
  /** 0 to 50 */
  readonly yearOfExpPrimaryProf?: number | null;
  /** 1 to 12 */
  readonly experienceStartMonth?: number | null;
  readonly experienceStartYear?: number | null;
  /** Job types; "PERDIEM" among them makes a per-diem candidate. */
  readonly employmentTypeIds?: readonly string[] | null;
  readonly interTravel?: boolean | null;
  readonly employmentPrefStateIds?: readonly number[] | null;
  readonly employmentPrefCities?: readonly string[] | null;
  readonly desiredArea?: string | null;
  readonly radiusDistance?: number | string | null;
  readonly availableFrom?: string | null;
  readonly shiftIds?: readonly number[] | null;
  readonly computerChartingIds?: readonly number[] | null;
  readonly skillIds?: readonly number[] | null;
  readonly equipmentInstrumentIds?: readonly number[] | null;
  readonly procedureIds?: readonly number[] | null;
  readonly candidateContactDetails?: CandidateContactDetails | null;
  readonly radiusDTOS?: readonly RadiusPreference[] | null;
  readonly candidateAddressDTOS?: readonly RadiusAddress[] | null;
  /** Only sent: the career field is another one than before. */
  readonly offeringChanged?: boolean;
  /** Only received. */
  readonly jobTypes?: readonly SelectOption[] | null;
}

export interface CandidateContactDetails {
  readonly firstName?: string | null;
  readonly middleName?: string | null;
  readonly lastName?: string | null;
  /** Also the name to sign in with. */
  readonly email?: string | null;
  readonly phone?: string | null;
  readonly dob?: string | null;
  readonly contactMethod?: number | string | null;
  readonly bestTimeToContact?: number | string | null;
  readonly ssn?: string | null;
  readonly address1?: string | null;
  readonly city?: string | null;
  readonly stateId?: number | null;
  readonly countryId?: number | null;
  readonly zipcode?: string | null;
  /** The `zipcodeDataId` of the place. */
  readonly zipcodeId?: number | null;
  readonly emergencyContactName?: string | null;
  readonly relationToEmergencyContact?: number | string | null;
  readonly emergencyPhoneNumber?: string | null;
  readonly emergencyEmail?: string | null;
  readonly emergencyContactaddress?: string | null;
  readonly emergencyContactAddressCity?: string | null;
  readonly emergencyContactCountryId?: number | null;
  readonly emergencyContactStateId?: number | null;
  readonly emergencyContactAddressZipCode?: string | null;
  readonly emergencyContactZipcodeDataId?: number | null;
  /** Older records hold the emergency contact's place under these two. */
  readonly emergencyContactCity?: string | null;
  readonly emergencyContactZipcode?: string | null;
  /** Only sent: the name to sign in with follows the e-mail address. */
  readonly updateLoginId?: true;
}

/** What a radius counts from: the tax home, a temporary address, a city or a zip. */
export type RadiusFromType = 'PERM' | 'TEMP' | 'CITY' | 'ZIPCODE';

/** How far from a place the candidate is willing to work. */
export interface RadiusPreference {
  readonly id: number | null;
  readonly miles: string;
  readonly fromType: RadiusFromType;
  readonly fromTypeName: string;
  readonly stateId?: number | null;
  readonly city?: string | null;
  readonly zipCode?: string | null;
  /** None for the two kinds of address. */
  readonly zipcodeDataId: number | null;
  readonly preferred?: boolean;
}

/** The street address behind a radius. */
export interface RadiusAddress {
  readonly address1: string | null;
  readonly stateId: number | null;
  readonly zipCodeDataId: number | null;
  readonly addressType: 'PERM' | 'TEMP';
}

/** Where the candidate lives, for good and for now. */
export interface ContactAddresses {
  readonly address1?: string | null;
  readonly city?: string | null;
  readonly stateId?: number | null;
  readonly countryId?: number | null;
  readonly zipcodeId?: number | null;
  readonly temporaryAddress?: string | null;
  readonly temporaryAddressCity?: string | null;
  readonly temporaryStateId?: number | null;
  readonly temporaryAddressZipCodeId?: number | null;
}

/** Another specialty under which the candidate looks for shifts. */
export interface ProfessionAndSpecialty {
  readonly professionIds: readonly number[];
  readonly specialtyIds: readonly number[];
  readonly primarySpecialtyId: number | null;
}
