import type { SelectOption } from '../core/select-option.ts';

/** The candidate's quick-apply profile, as the platform sums it up. */
export interface ProfileSummary {
  /** File name of the stored resume; none when there isn't one. */
  readonly resumeName?: string | null;
  readonly lastUpdatedResumeDate?: string | null;
  /** When the job filters were last saved. */
  readonly lastUpdatedPreferences?: string | null;
  readonly references?: readonly CandidateReference[] | null;
  readonly jobApplicationDTO?: JobApplicationDTO | null;
  /** The candidate lets the agency apply to matching jobs. */
  readonly autoSubmit?: boolean | null;
  readonly autoSubmitInfoBubbleMsg?: string | null;
}

/** What the candidate answers with every application, unless a single one says otherwise. */
export interface JobApplicationDTO {
  /** "YYYY-MM-DD" */
  readonly startDate?: string | null;
  readonly timeToContact?: SelectOption | null;
  readonly timeOffRequests?: readonly string[] | null;
  readonly specialRequests?: string | null;
}

/** Somebody who vouches for the candidate, as quick apply keeps them. Older records may lack anything. */
export interface CandidateReference {
  /** Missing while it is being added. */
  readonly id?: number;
  readonly firstName?: string | null;
  readonly lastName?: string | null;
  readonly title?: string | null;
  readonly phone?: string | null;
  readonly email?: string | null;
  readonly facilityNameOrNumber?: string | null;
  /** Of `BestTimeToContactOptions`. */
  readonly bestTimeToContact?: string | null;
}

export interface PersonalInfo {
  readonly firstName?: string | null;
  readonly lastName?: string | null;
  /** "YYYY-MM-DD" */
  readonly birthDate?: string | null;
  readonly phoneNumber?: string | null;
  readonly email?: string | null;
  readonly address?: string | null;
  readonly stateId?: number | null;
  /** The state's name. */
  readonly state?: string | null;
  /** The `zipcodeDataId` of the place. */
  readonly zipCodeDataId?: number | null;
  readonly city?: string | null;
  readonly zip?: string | null;
}

/** The choices of the two older forms. */
export interface EmploymentMasterData {
  readonly jobTypes: readonly SelectOption[];
  /** `code` asks for the state's places. */
  readonly orgStates: readonly (SelectOption & { readonly code: string })[];
}

export interface EmploymentDetails {
  /** Job types, joined by commas. */
  readonly currentJobTypeId?: string | null;
  /** Years and months, joined by a point: "5.11" are five years and eleven months. */
  readonly yearOfExpPrimaryProf?: string | null;
  readonly licenseNumber?: string | null;
  readonly licenseStateId?: number | null;
  readonly recentExperience?: boolean | null;
}

export interface AutoSubmitConsent {
  readonly autoSubmit: boolean;
}
