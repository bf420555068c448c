import type { SelectOption } from '@app/core/select-option';

/** Empty lists leave everything in. */
export interface OpenShiftFilter {
  /** Facilities. */
  readonly clientIds: readonly SelectOption['value'][];
  readonly shiftTypeIds: readonly SelectOption['value'][];
}

export const noFilter: OpenShiftFilter = { clientIds: [], shiftTypeIds: [] };
