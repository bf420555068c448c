import { currencyInThousands, isProvider } from '@app/core/calculations';
import {
  getTitleForRanges,
  isProviderLocumsWithBillRateOne,
  showUptoTitle,
} from '@app/jobs/job-pay-rules';
import type { MapRecord } from './map-record';

export interface PayText {
  readonly label: string;
  /** As "$45.00/HR". */
  readonly lines: readonly string[];
}

const dollars = new Intl.NumberFormat('en-US', { style: 'currency', currency: 'USD' });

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
    .map((end) => currencyInThousands(end))
    .join(' - ');
}

function contractPay(job: MapRecord): readonly string[] {
  const weekly = isProvider(job.offeringId, job.jobTypeId)
    ? undefined
    : (job.weeklyPayRange || amount(job.weeklyRate));
  const hourly = job.hourlyPayRange || amount(job.hourlyRate);
  return [weekly && `${weekly}/WK`, hourly && `${hourly}/HR`].filter((line) => !!line);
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
  const [year = 0, month = 1, day = 1] = (startDate ?? '').slice(0, 10).split('-').map(Number);
  const days = Math.trunc((new Date(year, month - 1, day).getTime() - now.getTime()) / 86_400_000);
  if (!startDate || days <= 0) return 'ASAP';
  if (days <= 2) return days === 1 ? '1 day to start' : '2 days to start';
  return new Intl.DateTimeFormat('en-US', {
    month: '2-digit',
    day: '2-digit',
    year: 'numeric',
  }).format(new Date(year, month - 1, day));
}
