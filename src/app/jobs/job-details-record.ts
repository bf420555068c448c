import type { JobRecord } from '../core/jobs/job-record.ts';

/** A job with all that its details tell; lists know only a part of it. Texts may hold several lines. */
export interface JobDetailsRecord extends JobRecord {
  /** "CLOSED" when nobody can apply any more. */
  readonly statusCode?: string;
  /** Missing or false: the job is offered to nobody outside. */
  readonly displayOnExternalJobBoard?: boolean;
  /** Candidates who live within so many miles count as local. */
  readonly noOfMiles?: number | null;
  /** Local candidates may take the job, with all pay taxed. */
  readonly acceptsLocalCandidate?: boolean;
  /** "YYYY-MM-DD" */
  readonly availableFromDate?: string | null;
  readonly exclusiveClient?: boolean;

  readonly shiftPerWeek?: number | null;
  readonly callRequiredDetails?: string | null;
  /** The states whose licence the job asks for; without them it is the job's own. */
  readonly licenseStates?: string | null;
  readonly removeStateLicense?: boolean;
  readonly credentialing?: string | null;
  readonly setting?: string | null;
  /** Names, parted by commas. */
  readonly certificates?: string | null;
  /** May hold markup, like the descriptions of unit and facility. */
  readonly jobDescription?: string | null;
  /** One a line. */
  readonly agencyBenefits?: string | null;
  readonly bonusStructure?: string | null;
  readonly vacation?: string | null;

  readonly unitName?: string | null;
  readonly unitDescription?: string | null;
  readonly patientRatio?: number | string | null;
  readonly equipments?: string | null;
  readonly procedures?: string | null;
  readonly computerChartingSystem?: string | null;
  readonly facilityDetails?: FacilityDetails | null;

  /** What the candidate asked for with the application. Dates as the platform has them. */
  readonly timeOffs?: readonly string[] | null;
  readonly specialRequest?: string | null;
  readonly appliedJobStartDate?: string | null;
  /** "Submittals": handed over by the list of applications, which knows all that there is. */
  readonly submittalsType?: string;
  readonly jobSubmittalId?: number;
  /** That list calls the application an offer: the candidate knows of it. */
  readonly isOffer?: boolean;
}

interface FacilityDetails {
  readonly offeringId?: string | null;
  /** Of the unit; `facilityBeds` counts those of the whole facility. */
  readonly noOfBeds?: number | null;
  readonly facilityBeds?: number | null;
  readonly uniform?: string | null;
  readonly unitDescription?: string | null;
  readonly traumaLevel?: string | null;
  readonly cancellationPolicy?: string | null;
  /** One a line, like the information on the community. */
  readonly facilitySpecificRequirementsMobile?: string | null;
  readonly communityInformation?: string | null;
  readonly hospitalInformation?: string | null;
  readonly hospitalWebsite?: string | null;
}
