import type { JobSearchRequest, SortingDto } from '../core/preference/job-preference.ts';
import type { StateOption } from '../core/profile/profile-master-data.ts';
import type { SelectOption } from '../core/select-option.ts';

/** Search for facilities with open shifts. */
export interface ClientShiftSearchRequest extends Partial<Omit<JobSearchRequest, 'sortingDto'>> {
  readonly paginationSortingDto: SortingDto;
  /** "YYYY-MM-DD" */
  readonly shiftDate?: string | null;
  /** Miles around the place. */
  readonly radius?: number | string | null;
  readonly zipCodeDataId?: number | null;
  readonly candidateJobAlertPreferenceId?: number | null;
  /** The reply says which other types of job a facility has. */
  readonly otherJobTypesRequired?: boolean;
  readonly consolidateJobs?: boolean;
  readonly includePreferredClients?: boolean;
  readonly excludeDisplayMobileCompliance?: boolean;
  readonly excludeJobs?: boolean;
}

/** A facility with open shifts for one profession and specialty. */
export interface ClientShiftSummary {
  readonly clientId: number;
  readonly clientName: string;
  readonly hasClientImage?: boolean;
  readonly professionId: number;
  readonly profession: string;
  readonly specialtyId: number;
  readonly specialty: string;
  readonly city: string;
  readonly state?: string;
  readonly stateCode: string;
  readonly latitude?: number | null;
  readonly longitude?: number | null;
  /** US dollars an hour. */
  readonly minRate?: number | null;
  readonly maxRate?: number | null;
  /** US dollars a shift. */
  readonly minShiftPay?: number | null;
  readonly maxShiftPay?: number | null;
  /** The rates as one text. */
  readonly regularPayRateRange?: string | null;
  /** Miles. */
  readonly distance?: number | null;
  readonly offeringId?: string;
  readonly jobTypeId?: string;
  /** Its name. */
  readonly jobType?: string;
  /** "Days, Nights" */
  readonly shiftTypeNames?: string | null;
  readonly noOfShifts?: number | null;
  readonly availableOpenings?: number | null;
  /** The facility has jobs of these types too. */
  readonly travelJobPresent?: boolean;
  readonly localJobPresent?: boolean;
  readonly staffJobPresent?: boolean;
  readonly prnJobPresent?: boolean;
  /** The candidate has applied to the facility: its compliance file shows in the app. */
  readonly displayMobileCompliance?: boolean;
  /** Of the candidate's file for the facility, 0 to 100. */
  readonly compliancePercent?: number | null;
  readonly orderEquipments?: string | null;
  readonly procedures?: string | null;
  readonly favoriteClient?: boolean;
  /** Kept by the app. */
  readonly favourite?: boolean;
}

/** A facility's work in one profession and specialty, as this person may see it. */
export interface FacilityShiftDetails {
  readonly clientName?: string | null;
  readonly city?: string | null;
  readonly state?: string | null;
  readonly profession?: string | null;
  readonly specialty?: string | null;
  readonly latitude?: number | null;
  readonly longitude?: number | null;
  /** The candidate has applied to the facility: its compliance file shows in the app. */
  readonly displayMobileCompliance?: boolean;
  /** The application can be withdrawn. */
  readonly displayWithdrawFacility?: boolean;
  /** The candidate has marked the facility. */
  readonly preferredClient?: boolean;
  /** Of the link between candidate and facility, which a withdrawal ends. */
  readonly candidateClientId?: number | null;
  readonly featured?: boolean;
  readonly openClientShifts?: readonly unknown[] | null;
  /** 1 days, 2 mids, 3 nights, 4 weekends. */
  readonly availableShiftTypes?: readonly (number | string)[] | null;
  /** Names with commas between them. */
  readonly unit?: string | null;
  readonly patientRatio?: number | string | null;
  readonly unitBeds?: number | null;
  readonly uniform?: string | null;
  readonly requiredCertificates?: readonly string[] | null;
  readonly unitDescription?: string | null;
  readonly facilityBeds?: number | null;
  readonly chartingSystem?: string | null;
  readonly traumaLevel?: string | null;
  readonly teachingFacility?: string | null;
  readonly candidateCancellationHours?: number | null;
  readonly candidateCancellationHoursAvailable?: boolean;
  /** One requirement a line. */
  readonly facilitySpecificRequirements?: string | null;
  readonly hospitalInformation?: string | null;
  readonly webSite?: string | null;
}

/** The parts in which the details of a facility come; some come as one flat record instead. */
export interface FacilityDetails extends Partial<ClientShiftSummary> {
  readonly clientDetails?: Partial<ClientShiftSummary> | null;
  readonly shiftDetails?: Partial<ClientShiftSummary> | null;
}

export interface ClientShiftCount {
  /** Matching facilities. */
  readonly prnCount: number;
}

/** What the per-diem filter offers for choice. */
export interface ShiftPreferenceMasterData {
  readonly offerings: readonly (SelectOption & { readonly jobTypeIds?: readonly string[] })[];
  readonly professions: readonly SelectOption[];
  readonly specialties: readonly SelectOption[];
  readonly prnClientStates: readonly StateOption[];
  /** The same states, under the name that all other filters have for them. */
  readonly orgStates: readonly StateOption[];
  readonly jobTypes: readonly SelectOption[];
  readonly shifts: readonly SelectOption[];
  readonly charting: readonly SelectOption[];
  readonly candidateJobAlertSchedulerFrequencies: readonly (SelectOption & {
    readonly code: string;
  })[];
}

/** What a device looks for in per-diem work. */
export interface DeviceShiftPreference {
  /** JSON text of the filter. */
  readonly searchRequest?: string | null;
  /** JSON text of the `ShiftSchedulerCriteria`. */
  readonly schedulerJson?: string | null;
  readonly fcmRegistrationId?: string | null;
  readonly deviceId?: string;
  /** Sent: the same as `notify`. Received: a message of the agency. */
  readonly notificationPrefMessage?: string | boolean | null;
  /** New shifts are announced; null while nobody has been asked. */
  readonly notify?: boolean | null;
  /** Only received. */
  readonly jobTypes?: readonly SelectOption[];
}

/** A facility whose shifts the candidate can pick up, or can't yet. */
export interface PerDiemFacility {
  readonly clientId: number;
  readonly clientName: string;
  readonly favoriteClient: boolean;
  readonly professionId: number;
  readonly profession: string;
  readonly specialtyId: number;
  readonly specialty: string;
  /** "Permanent" for staff jobs. */
  readonly jobType: string;
  /** 0 to 100 */
  readonly compliancePercent: number;
  readonly noOfItemExpiring: number;
}

/** How far the candidate's file for a facility and specialty is. */
export interface PreferredClientCompliance {
  readonly candidateClientId?: number;
  readonly clientId: number;
  readonly clientName: string;
  readonly professionId: number;
  readonly profession: string;
  readonly specialtyId: number;
  readonly specialty: string;
  readonly city?: string;
  readonly state?: string;
  readonly shift?: string;
  readonly value?: number | string;
  /** 0 to 100 */
  readonly percentCompliance: number;
  readonly missingCompliance?: boolean;
  readonly declinedCompliance?: boolean;
  /** The candidate is cleared to work there. */
  readonly fileComplete: boolean;
  readonly openShiftsCount?: number;
  readonly latitude?: number | null;
  readonly longitude?: number | null;
}
