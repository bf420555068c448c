import type { RadiusFromType } from '../general-information-records';

/** What a radius can be measured from. */
export const RADIUS_TYPES: readonly { readonly value: RadiusFromType; readonly label: string }[] = [
  { value: 'PERM', label: 'Tax Home Address' },
  { value: 'TEMP', label: 'Temporary Address' },
  { value: 'CITY', label: 'City' },
  { value: 'ZIPCODE', label: 'Zipcode' },
];
