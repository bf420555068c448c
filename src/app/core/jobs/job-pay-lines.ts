import { calculateHourlyEquivalent, calculateSalaryEquivalent, isProvider } from '../calculations';
import { type Amount, amountOf, dollars, inThousands } from '../money';
import { JobType } from '../options';
import { getTitleForRanges, isProviderLocumsWithBillRateOne, showUptoTitle } from './job-pay-rules';
import type { JobRecord } from './job-record';

/** One amount of a job's pay, with its unit as it is read: "$85K - $120K" and "/YR". */
export interface PayLine {
  readonly amount: string;
  readonly unit: string;
  /** What an estimate is, for its info icon. */
  readonly note?: 'Salary Equivalent' | 'Hourly Equivalent';
}

/** The lists whose cards tell the pay of staff jobs in slightly different lines. */
export type JobCardVariant = 'search' | 'featured' | 'otherTypes' | 'saved';

/** The details tell it to the cent, and estimate nothing; a map has little room. */
type PayLineVariant = JobCardVariant | 'details' | 'map';

interface PayLineRules {
  /** Stands after a yearly minimum without a maximum. */
  readonly loneMinimumUnit: '/YR' | '';
  readonly salary: (amount: Amount) => string;
  /** "all": also for providers and non-clinical staff. */
  readonly salaryEquivalent: boolean | 'all';
  readonly hourlyEquivalent: boolean;
  /** Leaves out what an hour earns, but for offices that tell nothing else. */
  readonly isShort?: boolean;
}

const search: PayLineRules = {
  loneMinimumUnit: '/YR',
  salary: inThousands,
  salaryEquivalent: true,
  hourlyEquivalent: true,
};
const payLineRules: Readonly<Record<PayLineVariant, PayLineRules>> = {
  search,
  featured: { ...search, hourlyEquivalent: false },
  saved: search,
  otherTypes: {
    ...search,
    loneMinimumUnit: '',
    salaryEquivalent: 'all',
  },
  details: { ...search, salary: dollars.format, salaryEquivalent: false, hourlyEquivalent: false },
  map: { ...search, salaryEquivalent: false, hourlyEquivalent: false, isShort: true },
};

type PaidJob = Omit<JobRecord, 'jobId'>;

/** A provider's locums job whose pay is negotiable. */
export function isHidePayDetails({ offeringId, jobTypeId, billRate }: PaidJob): boolean {
  return isProviderLocumsWithBillRateOne(offeringId, jobTypeId, billRate);
}

/** Stands above the amounts; none for a job that tells only ready texts. */
export function payTitle(job: PaidJob): string {
  if (job.jobType === 'Permanent' || isHidePayDetails(job)) return getTitleForRanges(job);
  if (!job.weeklyRate && !job.hourlyRate) return '';
  if (!isProvider(job.offeringId, job.jobTypeId)) return 'Estimated Pay';
  return showUptoTitle(job) ? getTitleForRanges(job) : '';
}

export function payLines(job: PaidJob, variant: PayLineVariant): readonly PayLine[] {
  if (isHidePayDetails(job)) return [];
  const lines =
    job.jobType === 'Permanent' ? staffLines(job, payLineRules[variant]) : contractLines(job);
  return lines.filter((line) => line.amount);
}

function contractLines(job: PaidJob): readonly PayLine[] {
  const weekly = isProvider(job.offeringId, job.jobTypeId)
    ? ''
    : job.weeklyPayRange || range(dollars.format, job.weeklyRate);
  const hourly = job.hourlyPayRange || range(dollars.format, job.hourlyRate);
  return [
    { amount: weekly, unit: '/WK' },
    { amount: hourly, unit: '/HR' },
  ];
}

function staffLines(job: PaidJob, rules: PayLineRules): readonly PayLine[] {
  const { salary, salaryMinimumBillRate, hourlyLowBillRate, hourlyHighBillRate } = job;
  const tellsSalary = isAmount(salary) || isAmount(salaryMinimumBillRate);
  const tellsHourly = !rules.isShort || (!tellsSalary && job.offeringId === 'NONCLINICAL');
  return [
    {
      amount: range(rules.salary, salaryMinimumBillRate, salary),
      unit: isAmount(salary) ? '/YR' : rules.loneMinimumUnit,
    },
    { amount: salaryEquivalent(job, rules), unit: '/YR', note: 'Salary Equivalent' },
    {
      amount: tellsHourly ? range(dollars.format, hourlyLowBillRate, hourlyHighBillRate) : '',
      unit: isAmount(hourlyHighBillRate) ? '/HR' : ' /HR',
    },
    {
      amount: hourlyEquivalent(job, rules),
      unit: isAmount(salaryMinimumBillRate) ? ' /HR' : '/HR',
      note: 'Hourly Equivalent',
    },
  ];
}

function salaryEquivalent(job: PaidJob, rules: PayLineRules): string {
  if (job.salary || job.hourlyRate || !rules.salaryEquivalent) return '';
  if (rules.salaryEquivalent !== 'all' && !hasEquivalents(job)) return '';
  const yearly = [job.hourlyLowBillRate, job.hourlyHighBillRate].map((hourly) =>
    calculateSalaryEquivalent(weeklyHours(job), amountOf(hourly) ?? 0),
  );
  return range(inThousands, ...yearly);
}

function hourlyEquivalent(job: PaidJob, rules: PayLineRules): string {
  if (job.hourlyRate || job.hourlyLowBillRate || job.hourlyHighBillRate) return '';
  if (!rules.hourlyEquivalent || !hasEquivalents(job)) return '';
  const hourly = [job.salaryMinimumBillRate, job.salary].map((yearly) =>
    calculateHourlyEquivalent(weeklyHours(job), amountOf(yearly)),
  );
  return range(dollars.format, ...hourly);
}

/** A number, or a text as "40 Hrs/Wk": some lists know only the one, some only the other. */
function weeklyHours({ scheduledHrsPerWeek, scheduledHours }: PaidJob): number | string {
  return scheduledHrsPerWeek ?? scheduledHours ?? '';
}

function hasEquivalents({ offeringId, jobTypeId }: PaidJob): boolean {
  return !isProvider(offeringId, jobTypeId) && !isNonClinicalStaff(offeringId, jobTypeId);
}

export function isNonClinicalStaff(offeringId?: string, jobTypeId?: string): boolean {
  return offeringId === 'NONCLINICAL' && jobTypeId === JobType.Staff;
}

/** "low - high", or the one that is set. */
function range(format: (amount: Amount) => string, ...ends: readonly Amount[]): string {
  return ends.filter(isAmount).map(format).join(' - ');
}

function isAmount(value: Amount): boolean {
  return (amountOf(value) ?? 0) > 0;
}
