import type { SelectOption } from '@app/core/select-option';

/** Empty lists leave everything in. */
export interface OpenShiftFilter {
  /** Facilities. */
  readonly clientIds: readonly SelectOption['value'][];
  readonly shiftTypeIds: readonly SelectOption['value'][];
}

export const shiftOptions: readonly SelectOption[] = [
  { value: '1', label: 'Day Shift' },
  { value: '2', label: 'Mid Shift' },
  { value: '3', label: 'Night Shift' },
];

export const facilitiesFailed = 'The facilities didn’t load. Close this list and open it again.';

export const noFilter: OpenShiftFilter = { clientIds: [], shiftTypeIds: [] };
