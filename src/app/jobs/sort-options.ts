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
