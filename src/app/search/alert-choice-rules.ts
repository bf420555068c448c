import { JobType } from '@app/core/options';
import type { SelectOption } from '@app/core/select-option';
import type { AlertFrequencyOption } from './job-filters';

const jobTypeOrder: readonly unknown[] = [
  JobType.Travel,
  JobType.Staff,
  JobType.Local,
  JobType.PerDiem,
];
// The platform writes the first one with the blank at its end.
const perDiemFrequencies = ['REAL_TIME ', 'HOURLY', 'DAILY'];

const rank = ({ value }: SelectOption) => {
  const index = jobTypeOrder.indexOf(value);
  return index < 0 ? jobTypeOrder.length : index;
};

export function inAlertOrder(jobTypes: readonly SelectOption[] = []): readonly SelectOption[] {
  return [...jobTypes].sort((one, other) => rank(one) - rank(other));
}

/** Per-diem shifts are gone within days: news of them can't wait a week. */
export function offeredFrequencies(
  frequencies: readonly AlertFrequencyOption[] = [],
  jobType: unknown,
): readonly AlertFrequencyOption[] {
  if (jobType !== JobType.PerDiem) return frequencies;
  return frequencies.filter(({ code }) => perDiemFrequencies.includes(code));
}
