import { isNonClinicalStaff, payLines, payTitle } from '@app/core/jobs/job-pay-lines';
import {
  getTitleForRanges,
  isProviderWithJobTypeLocal,
  isProviderWithJobTypelp,
  isProviderWithStaff,
} from '@app/core/jobs/job-pay-rules';
import { roleWithType, startText } from '@app/core/jobs/job-texts';
import { jobCardTexts, officeHours } from '../../cards/job-card/job-card-texts';
import type { JobDetailsRecord } from '../../job-details-record';
import type { JobMatchDetails } from '../../job-replies';
import { isNonClinical } from '../job-facts';

/** What the card above a job's details says, in the places where the list's card says it. */
export function summaryTexts(job: JobDetailsRecord, now: Date) {
  const card = jobCardTexts(job, 'search', now);
  const staffStart =
    job.jobType === 'Permanent' && job.startDate ? startText(job.startDate, now) : '';
  return {
    ...card,
    // As the overview below writes it.
    start: (card.start ?? staffStart).replaceAll('/', '-'),
    role: roleWithType(job),
    payTitle: job.jobType === 'Permanent' ? getTitleForRanges(job, true) : payTitle(job),
    pay: payLines(job, 'details'),
    hours: hoursOf(job)
      .map((each) => each?.replace(/wk/gi, 'WK'))
      .filter(Boolean),
  };
}

function hoursOf(job: JobDetailsRecord): readonly (string | undefined)[] {
  const { offeringId, jobTypeId, shiftPerWeek } = job;
  if (isNonClinicalStaff(offeringId, jobTypeId)) return officeHours(job);
  if (isProviderWithStaff(offeringId, jobTypeId)) return [];
  const isByShifts = isProviderWithJobTypeLocal(offeringId, jobTypeId) && shiftPerWeek;
  return [isByShifts ? `${shiftPerWeek} Shifts/WK` : job.scheduledHours];
}

/** Nobody's file is compared with the posts of providers and offices. */
export function isCompared(job: JobDetailsRecord): boolean {
  return !isNonClinical(job) && !isProviderWithJobTypelp(job.offeringId, job.jobTypeId);
}

/** 0 to 100 */
export function matchPercentage(
  job: JobDetailsRecord,
  match: JobMatchDetails | undefined,
): number | undefined {
  return isCompared(job) ? (match?.matchingPercentage ?? undefined) : undefined;
}
