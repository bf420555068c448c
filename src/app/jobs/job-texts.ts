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
