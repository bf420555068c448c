import type { JobRecord } from '../core/jobs/job-record.ts';
import type { SortingDto } from '../core/preference/job-preference.ts';

/** The lists between which the job pages switch, by the names that the agency's configuration uses. */
export const JobListSegment = {
  EXCLUSIVE: 'highest',
  FEATURED: 'featured',
  HIGHEST_PAYING: 'results',
  HOT_JOB: 'hotjob',
} as const;
export type JobListSegment = (typeof JobListSegment)[keyof typeof JobListSegment];

/** How many jobs a search finds in each segment, and what is shown with the lists. */
export interface JobCounts extends Partial<ClientImageSettings> {
  readonly highestPaidCount?: number;
  readonly featuredCount?: number;
  readonly hotJobCount?: number;
  /** Of these, jobs with openings. */
  readonly highestPaidAvailabilityCount?: number;
  readonly featuredAvailabilityCount?: number;
  readonly hotAvailabilityCount?: number;
  readonly exclusiveJobMessage?: string | null;
  /** Shown after an application, depending on the kind of job. */
  readonly hotJobMessage?: string;
  readonly nonHotJobMessage?: string;
}

export interface ClientImageSettings {
  /** Lists show the facilities' pictures. */
  readonly displayClientImage: boolean;
  /** There is a picture for facilities without their own. */
  readonly hasDefaultImage: boolean;
}

/** How well a candidate fits a job. */
export interface JobMatchDetails {
  readonly doNotAllowToApply?: boolean;
  readonly belowHundredPercentMessage?: string;
  readonly dealSheetId?: number | null;
  readonly housingTypeId?: string;
  readonly exclusiveJobMessage?: string | null;
  readonly unitName?: string;
  readonly unitDescription?: string;
  readonly patientRatio?: string | number;
  readonly firstTimeTravelerMsg?: string;
  readonly carouselMessage?: string;
  /** Names of requirements. */
  readonly matching?: readonly (string | null)[] | null;
  readonly missing?: readonly (string | null)[] | null;
  /** 0 to 100 */
  readonly matchingPercentage?: number | null;
  readonly matchPercentMessage?: string;
  /** The facility takes people on their first travel assignment. */
  readonly firstTimeTravelerFriendly?: boolean;
  readonly candidateTravelExperience?: boolean;
  readonly teachingFacility?: string | boolean | null;
}

export interface MatchingJobs {
  readonly records: readonly JobRecord[];
  /** All matches, not only this page. */
  readonly count: number;
}

/** Asks for the open per-diem shifts of a facility. */
export interface FacilityShiftsRequest {
  readonly clientId: number;
  readonly professionId?: number;
  readonly specialtyId?: number;
  /** "YYYY-MM-DD" */
  readonly shiftDate?: string | null;
  readonly shiftIds?: readonly (number | string)[];
  readonly chartingIds?: readonly (number | string)[];
  readonly paginationSortingDto: SortingDto;
}
