import { isProvider } from '@app/core/calculations';
import { JobType } from '@app/core/options';
import type { JobAlertPreference } from '@app/search/job-alert-records';
import type { AlertFrequencyOption } from '@app/search/job-filters';

interface AlertFact {
  readonly name?: string;
  readonly text: string;
}

/** What an alert looks for and how often it tells, line by line. */
export function factsOf(
  alert: JobAlertPreference,
  frequencies: readonly AlertFrequencyOption[] = [],
): readonly AlertFact[] {
  const { orgStateCode, clientNames, weeklyPay, jobTypeIds } =
    alert.candidateJobPreferenceDTO ?? {};
  const hasWeeklyPay = !alert.prnPreference && !jobTypeIds?.includes(JobType.Staff);
  // Older alerts hold it as a text.
  const frequency = frequencies.find(({ value }) => String(value) === String(alert.frequencyId));
  return [
    { text: jobTypeNames(alert).join(', ') },
    { name: 'Location(s)', text: namesOrNumber(orgStateCode, 3) },
    { name: 'Facility', text: namesOrNumber(clientNames, 1) },
    { name: 'Frequency', text: frequency?.label ?? '' },
    { name: 'Weekly Pay', text: hasWeeklyPay && weeklyPay ? `${dollars(weeklyPay)}+` : '' },
  ].filter(({ text }) => text);
}

function jobTypeNames({
  prnPreference,
  candidateJobPreferenceDTO,
}: JobAlertPreference): readonly string[] {
  if (prnPreference) return ['Per Diem'];
  const { jobTypes, offeringIds } = candidateJobPreferenceDTO ?? {};
  if (!jobTypes?.length) return ['Travel'];
  const labels = new Map([['Permanent', 'Staff']]);
  if (isProvider(offeringIds?.[0])) labels.set('Local', 'Locums');
  return jobTypes.map((name) => labels.get(name) ?? name).sort();
}

function namesOrNumber(names: readonly string[] | null | undefined, most: number): string {
  if (!names?.length) return '';
  return names.length > most ? String(names.length) : names.join(', ');
}

const dollars = (amount: number) =>
  amount.toLocaleString('en-US', { style: 'currency', currency: 'USD', maximumFractionDigits: 0 });
