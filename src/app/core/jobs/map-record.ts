import type { JobPay, JobPlace } from './job-record';

/** What the map reads of a job, a per-diem shift or a facility with shifts. */
export interface MapRecord extends JobPay, JobPlace {
  readonly jobId?: number;
  readonly jobTitle?: string;
  /** "YYYY-MM-DD". */
  readonly startDate?: string;
  readonly duration?: string | null;
  /** Hourly pay of a facility's shifts. */
  readonly minRate?: number | null;
  readonly maxRate?: number | null;
  /** Ready pay text of a shift application. */
  readonly estimatedPay?: string;
}
