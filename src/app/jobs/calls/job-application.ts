import type { AnalyticsEventDetails } from '@app/core/analytics/appsflyers-analytics.service';
import {
  type ApplicationAnswers,
  type JobRequestDetails,
  toApplicationAnswers,
} from '@app/core/jobs/application-details';
import { formatDate } from '@app/core/calculations';
import type { JobRecord } from '@app/core/jobs/job-record';

/** What is sent to apply for jobs. */
export interface JobApplicationRequest extends ApplicationAnswers {
  readonly jobIds: readonly number[];
  readonly desiredPay?: number | string;
  readonly desiredPayType?: string;
  /** JSON of the chosen pay package. */
  readonly customPayPackageDTO?: string;
}

export interface JobApplicationReply {
  /** The server's confirmation. */
  readonly message?: string;
}

/** One day off; both dates are the same "YYYY-MM-DD". */
export interface TimeOffEntry {
  readonly startDate: string | null;
  readonly endDate: string | null;
}

/** The stored answers become the application's. */
export function toApplication(
  jobIds: readonly number[],
  details: JobRequestDetails = {},
  payPackage?: object,
): JobApplicationRequest {
  const { desiredPay, desiredPayType } = details;
  return {
    ...toApplicationAnswers(details),
    desiredPay,
    desiredPayType,
    jobIds,
    ...(payPackage && { customPayPackageDTO: JSON.stringify(payPackage) }),
  };
}

/** From the JSON list of "MM/DD/YYYY" dates that an application carries. */
export function toTimeOff(dates: string): TimeOffEntry[] {
  return (JSON.parse(dates) as string[]).map((date) => {
    const day = formatDate(date);
    return { startDate: day, endDate: day };
  });
}

/** What the agency's statistics learn of the job that somebody applied for. */
export function eventDetails(job: JobRecord): AnalyticsEventDetails {
  return {
    'Job Type': job.jobType,
    'Facility Name': job.clientName,
    State: job.state,
    City: job.city,
    Profession: job.profession,
    Specialty: job.specialty,
  };
}
