/** Canada, where a zip is found by its city and holds letters. */
export const provinces = [
  { value: 101, label: 'Ontario', code: 'ON', countryId: 2 },
  { value: 102, label: 'Quebec', code: 'QC', countryId: 2 },
  { value: 103, label: 'British Columbia', code: 'BC', countryId: 2 },
];

/**
 * A city can occur more than once: Toronto has M5V 2T6 and M4B 1B3, so a lookup by city may find
 * several zips. Each provinceCode matches a code in provinces.
 */
export const canadianTowns: readonly [
  city: string,
  provinceCode: string,
  zip: string,
  latitude: number,
  longitude: number,
][] = [
  ['Toronto', 'ON', 'M5V 2T6', 43.64, -79.39],
  ['Toronto', 'ON', 'M4B 1B3', 43.71, -79.31],
  ['Ottawa', 'ON', 'K1P 1J1', 45.42, -75.7],
  ['Montreal', 'QC', 'H2X 1Y4', 45.51, -73.57],
  ['Vancouver', 'BC', 'V6B 1A1', 49.28, -123.11],
];
