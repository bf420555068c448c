import type { JobRecord } from '@app/core/jobs/job-record';
import { SortField } from '@app/core/options';

export interface SortOption {
  readonly name: string;
  readonly value: SortField;
  readonly isChecked: boolean;
}

/** What job lists can be sorted by; each list ticks its own choice. */
export const sortOptions: readonly SortOption[] = [
  { name: 'Highest Pay', value: SortField.HighestPay, isChecked: false },
  { name: 'Closest To Home', value: SortField.ClosestToHome, isChecked: false },
  { name: 'Recently Posted', value: SortField.RecentlyPosted, isChecked: false },
];

/** What the chips call the criteria of a job preference; a criterion that is missing here has no chip. */
export const preferencesFields: Readonly<Record<string, string>> = {
  offerings: 'Career',
  professions: 'Profession',
  specialties: 'Specialty',
  jobTypes: 'Job Type',
  shiftTypes: 'Shift',
  scheduledHours: 'Scheduled Hours',
  contractLength: 'Contract Length',
  orgStates: 'States',
  hospitalSize: 'Hospital Size',
  traumaLevel: 'Trauma Level',
  charting: 'Charting',
  radiusPref: 'Radius Search',
  clients: 'Facility',
  settings: 'Setting',
  weeklyPay: 'Weekly Pay',
  jobStartDate: 'Start Date',
  relocation: 'Relocation',
  signOn: 'Sign On',
  firstTimeTraveler: 'FTT Friendly',
  addressData: 'City',
  radius: 'XX Miles',
};

/** The size of a preference's value; 0 or none hides its chip. */
export function checkPrefDetails(value: unknown): number | undefined {
  if (typeof value === 'boolean' || typeof value === 'number') return value ? 1 : 0;
  return value ? (value as { readonly length?: number }).length : 0;
}

/** As "Registered Nurse | ICU". */
export function roleLine({
  profession,
  specialty,
}: Pick<JobRecord, 'profession' | 'specialty'>): string {
  return [profession, specialty].filter(Boolean).join(' | ');
}

/** As "Austin, TX". */
export function placeLine({ city, stateCode }: Pick<JobRecord, 'city' | 'stateCode'>): string {
  return [city, stateCode].filter(Boolean).join(', ');
}

/** As "12 miles from home"; the platform gives whole miles, and 0 for the nearest. */
export function milesFromHome(distance: number | null | undefined): string | undefined {
  if (distance == null) return undefined;
  if (distance < 1) return 'Less than a mile from home';
  return distance === 1 ? '1 mile from home' : `${distance} miles from home`;
}

/** What a screen reader calls the card of a job or facility. */
export function recordName(
  record: Pick<JobRecord, 'profession' | 'specialty' | 'clientName' | 'city' | 'stateCode'>,
): string {
  return [roleLine(record), record.clientName, placeLine(record)].filter(Boolean).join(', ');
}
