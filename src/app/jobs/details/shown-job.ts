import { told } from '@app/core/requests/rows-of';
import type { JobDetailsRecord } from '../job-details-record';
import type { JobMatchDetails } from '../job-replies';

/** The replies that tell of one job; they arrive in any order, or not at all. */
interface JobReplies {
  /** As the opener knew it. */
  readonly handedOver: JobDetailsRecord;
  readonly fetched?: JobDetailsRecord | undefined;
  /** What the facility asks for, as fields of the job. */
  readonly credentials?: Partial<JobDetailsRecord> | null | undefined;
  readonly match?: JobMatchDetails | undefined;
  /** Openings of all the jobs that a list has drawn together into this one. */
  readonly openings?: number | undefined;
}

/** The list of applications hands over all that there is: such a job is not fetched. */
export function isFromSubmittals({ submittalsType }: JobDetailsRecord): boolean {
  return submittalsType === 'Submittals';
}

/** The one record that the sheet shows. */
export function shownJob(replies: JobReplies): JobDetailsRecord {
  const { handedOver, fetched, credentials, match, openings } = replies;
  const job = { ...(fetched ?? withoutLicence(handedOver)), ...told(credentials ?? {}) };
  return {
    ...job,
    unitName: job.unitName || match?.unitName,
    unitDescription: job.unitDescription || match?.unitDescription,
    patientRatio: job.patientRatio || match?.patientRatio,
    availableOpenings: (fetched && openings) ?? job.availableOpenings,
    // The job's own reply may say nothing of the application.
    applied: job.applied ?? handedOver.applied,
  };
}

/** Of a listed job the state is where it lies, not whose licence it asks for. */
function withoutLicence(job: JobDetailsRecord): JobDetailsRecord {
  return isFromSubmittals(job) ? job : { ...job, state: undefined, licenseStates: undefined };
}
