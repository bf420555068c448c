import { isProvider } from '@app/core/calculations';
import type { JobPay } from '@app/core/jobs/job-record';
import { JobType } from '@app/core/options';

/** By the hour or by the year; as the server takes it. */
export type PayUnit = 'HR' | 'YR';

/** In which units a candidate can name a wish: none for jobs whose package is shaped instead. */
export function desiredPayUnits(job: JobPay | undefined): readonly PayUnit[] {
  if (job?.jobTypeId === JobType.Local && isProvider(job.offeringId)) return ['HR'];
  if (job?.jobTypeId !== JobType.Staff) return [];
  const isHourly = isPaid(job.hourlyHighBillRate, job.hourlyLowBillRate);
  const isYearly = isPaid(job.salary, job.salaryMinimumBillRate);
  if (isHourly === isYearly) return ['HR', 'YR'];
  return isHourly ? ['HR'] : ['YR'];
}

function isPaid(...amounts: readonly (number | string | undefined)[]): boolean {
  return amounts.some((amount) => Number(amount ?? 0) > 0);
}

/** What the field shows after a key: the last two digits are cents, so that nobody needs the point. */
export function hourlyAmount(typed: string): string {
  const digits = typed.replace(/\D/g, '').replace(/^0+/, '').slice(0, 5);
  return digits && (Number(digits) / 100).toFixed(2);
}

/** The same for a yearly amount: whole dollars with commas, a point where it is typed. */
export function yearlyAmount(typed: string): string {
  const [dollars = '', ...cents] = typed
    .replace(/[^\d.]/g, '')
    .slice(0, 6)
    .split('.');
  return [dollars.replace(/\B(?=(\d{3})+$)/g, ','), ...cents].join('.');
}
