import { differenceInDates, formatDate, isProvider } from '../calculations';
import { getTitleForRanges, isProviderLocumsWithBillRateOne, showUptoTitle } from './job-pay-rules';
import { dollars, inThousands } from '../money';
import type { MapRecord } from './map-record';

export interface PayText {
  readonly label: string;
  /** As "$45.00/HR". */
  readonly lines: readonly string[];
}

export function shiftPay(shift: MapRecord, isApplication: boolean): PayText {
  const { estimatedPay, minRate, maxRate } = shift;
  const lines: string[] = [];
  if (isApplication && estimatedPay) {
    lines.push(`${estimatedPay}/HR`);
  } else if (minRate) {
    const upTo = maxRate && maxRate !== minRate ? ` - ${dollars.format(maxRate)}` : '';
    lines.push(`${dollars.format(minRate)}${upTo}/HR`);
  }
  return { label: lines.length > 0 ? 'Estimated Pay' : '', lines };
}

export function jobPay(job: MapRecord): PayText {
  if (isProviderLocumsWithBillRateOne(job.offeringId, job.jobTypeId, job.billRate)) {
    return { label: getTitleForRanges(job), lines: [] };
  }
  const isStaff = job.jobType === 'Permanent';
  const lines = isStaff ? staffPay(job) : contractPay(job);
  if (lines.length === 0) return { label: isStaff ? 'Pay Negotiable' : '', lines };
  return { label: isStaff ? getTitleForRanges(job) : contractLabel(job), lines };
}

function staffPay(job: MapRecord): readonly string[] {
  const yearly = range(job.salaryMinimumBillRate, job.salary);
  if (yearly) return [`${yearly}/YR`];
  const hourly = range(job.hourlyLowBillRate, job.hourlyHighBillRate);
  return hourly && job.offeringId === 'NONCLINICAL' ? [`${hourly}/HR`] : [];
}

function range(...ends: readonly (number | string | undefined)[]): string {
  return ends
    .filter(Boolean)
    .map((end) => inThousands(end))
    .join(' - ');
}

function contractPay(job: MapRecord): readonly string[] {
  const weekly = job.weeklyPayRange || amount(job.weeklyRate);
  const hourly = job.hourlyPayRange || amount(job.hourlyRate);
  return [
    ...(weekly && !isProvider(job.offeringId, job.jobTypeId) ? [`${weekly}/WK`] : []),
    ...(hourly ? [`${hourly}/HR`] : []),
  ];
}

function amount(value: number | undefined): string | undefined {
  return value ? dollars.format(value) : undefined;
}

function contractLabel(job: MapRecord): string {
  if (!job.weeklyRate && !job.hourlyRate) return '';
  if (!isProvider(job.offeringId, job.jobTypeId)) return 'Estimated Pay';
  return showUptoTitle(job) ? 'Up To' : '';
}

/** When a job starts, seen from now: "ASAP", in one or two days, or its date. */
export function startText(startDate: string | undefined, now: Date): string {
  const days = startDate ? differenceInDates(now, startDate) : 0;
  if (!startDate || days <= 0) return 'ASAP';
  if (days === 1) return '1 day to start';
  return days === 2 ? '2 days to start' : (formatDate(startDate, 'MM/DD/YYYY') ?? '');
}

/** As "Registered Nurse | ICU - Travel" for a job, "Registered Nurse, ICU" for a shift. */
export function roleText({ profession, specialty, jobType }: MapRecord, isShift: boolean): string {
  const role = [profession, specialty].filter(Boolean).join(isShift ? ', ' : ' | ');
  if (isShift || !jobType) return role;
  return `${role} - ${jobType === 'Permanent' ? 'Staff' : jobType}`;
}

export function placeText({ city, state }: MapRecord): string {
  return [city, state].filter(Boolean).join(', ');
}
