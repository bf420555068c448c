/*
 * Chooses the title above a job's pay from its career, job type and figures, and offers the checks
 * behind that choice to other code. The title is settled in steps: negotiable locums first, then a
 * provider's pay outside staff jobs, and last a count of the yearly and hourly figures. Nothing is
 * stored; each function depends on its arguments alone.
 */
import { isProvider } from '../calculations';
import { JobType } from '../options';
import type { JobPay } from './job-record';

/** The pay title that stands above a job's amounts; `star` marks an estimate that a note explains. */
export function getTitleForRanges(job: JobPay, star = false): string {
  return titleOf(job) + (star ? '*' : '');
}

function titleOf(job: JobPay): string {
  const { offeringId, jobTypeId, billRate } = job;
  // Must come first: a bill rate of 1 outweighs all figures, even a salary range with an hourly
  // rate.
  if (isProviderLocumsWithBillRateOne(offeringId, jobTypeId, billRate)) return 'Pay Negotiable';
  if (isProvider(offeringId, jobTypeId) && jobTypeId !== JobType.Staff && showUptoTitle(job)) {
    return 'Up to';
  }
  return titleOfFigures(job);
}

/**
 * Counts how many of the two yearly and two hourly figures are set; 0, null and empty ones drop
 * out. hourlyRate and the ready ranges play no part here.
 */
function titleOfFigures(job: JobPay): string {
  const yearly = [job.salary, job.salaryMinimumBillRate].filter(Boolean).length;
  const hourly = [job.hourlyLowBillRate, job.hourlyHighBillRate].filter(Boolean).length;
  if (yearly + hourly === 0) return 'Pay Negotiable';
  if (yearly + hourly === 1) {
    return isProviderWithStaff(job.offeringId, job.jobTypeId) ? 'Pay' : 'Up To';
  }
  // At least two figures are set by now. A salary with one hourly end counts 1 and 1, so "Pay
  // Rates"; 2 and 0, or 2 and 2, are whole ranges, so "Pay Range".
  return yearly === 1 || hourly === 1 ? 'Pay Rates' : 'Pay Range';
}

/** The first pay figure that is set, if any; asked for its truth. */
export function showUptoTitle(job: JobPay): number | string | undefined {
  // Yearly figures count for permanent jobs only: a locums job with nothing but a salary yields
  // undefined here.
  const yearly = job.jobType === 'Permanent' ? [job.salary, job.salaryMinimumBillRate] : [];
  return [...yearly, job.hourlyPayRange, job.hourlyRate].find(Boolean);
}

function isProviderWithJobType(
  offeringId: string | undefined,
  jobTypeId: string | undefined,
  wanted: string,
): boolean {
  return isProvider(offeringId) && jobTypeId === wanted;
}

export function isProviderWithStaff(offeringId?: string, jobTypeId?: string): boolean {
  return isProviderWithJobType(offeringId, jobTypeId, JobType.Staff);
}

export function isProviderWithJobTypeLocal(offeringId?: string, jobTypeId?: string): boolean {
  return isProviderWithJobType(offeringId, jobTypeId, JobType.Local);
}

/** A provider's staff or locums job. */
export function isProviderWithJobTypelp(offeringId?: string, jobTypeId?: string): boolean {
  return (
    isProviderWithStaff(offeringId, jobTypeId) || isProviderWithJobTypeLocal(offeringId, jobTypeId)
  );
}

export function isProviderLocumsWithBillRateOne(
  offeringId?: string,
  jobTypeId?: string,
  billRate?: number | string,
): boolean {
  // Number() lets the text "1.0" match as well; a missing rate becomes NaN and doesn't.
  return isProviderWithJobTypeLocal(offeringId, jobTypeId) && Number(billRate) === 1;
}

/**
 * The career and the job type must both match; a missing career becomes empty text, which is not
 * in the list.
 */
export function isAliedAndNursing(offeringId = '', jobTypeId = ''): boolean {
  const jobTypes: readonly string[] = [JobType.Local, JobType.Staff, JobType.Travel];
  return ['ALLIED', 'NURSING'].includes(offeringId) && jobTypes.includes(jobTypeId);
}

export function displayShiftType(job: JobPay): string | undefined {
  // A custom shift without a text of its own gives undefined, as does a job without a shift type.
  return job.shiftType?.includes('Custom') ? job.shift : job.shiftType;
}
