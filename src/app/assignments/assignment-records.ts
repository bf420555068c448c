import type { AssignmentCard } from '../core/api/assignment-card.ts';

export interface AssignmentLists {
  readonly currentAssignments?: readonly AssignmentCard[] | null;
  readonly futureAssignments?: readonly AssignmentCard[] | null;
  readonly pastAssignments?: readonly AssignmentCard[] | null;
}

/** One assignment with its job. */
export interface AssignmentDetails {
  readonly jobId: number;
  readonly jobSubmittalId: number;
  readonly jobStatus: AssignmentCard['jobStatus'];
  readonly fileDueDate?: string | null;
  /** 0 to 100 */
  readonly compliancePercentage?: number | null;
  readonly jobDetails?: AssignmentJob | null;
}

/** Days are "YYYY-MM-DD". */
export interface AssignmentJob {
  /** Newer than that of the assignment around it. */
  readonly jobStatus?: AssignmentCard['jobStatus'] | null;
  readonly clientName?: string | null;
  readonly startDate?: string | null;
  readonly endDate?: string | null;
  /** A `JobType`. */
  readonly jobTypeId?: string | null;
  readonly profession?: string | null;
  readonly specialty?: string | null;
  readonly shiftLabel?: string | null;
  /** Markup, as is the next one. */
  readonly timesheetPolicy?: string | null;
  readonly cancellationPolicy?: string | null;
  readonly clientAddress?: string | null;
  readonly clientCity?: string | null;
  readonly state?: string | null;
  readonly zip?: string | null;
  readonly clientPhone?: string | null;
  /** Often without "https://". */
  readonly clientURL?: string | null;
  readonly latitude?: number | null;
  readonly longitude?: number | null;
  /** These three tell whether there is a contract rider. */
  readonly stateId?: number | null;
  readonly offeringId?: string | null;
  readonly subOfferingId?: number | string | null;
}
