import type { CityZipOption, SelectOption } from '@app/core/select-option';
import { anywhere, type SearchPreference } from './criteria-rules';

/** The states in place of the former ones; a city, with its distance, counts in its own state only. */
export function withStates(
  record: SearchPreference,
  orgStates: readonly SelectOption[],
): SearchPreference {
  const [only, ...others] = orgStates;
  const former = [...(record.orgStates ?? []), ...(record.statesList ?? [])];
  const isSame = others.length === 0 && former.some(({ value }) => value === only?.value);
  return { ...record, ...(!isSame && anywhere), orgStates };
}

export function withCity(record: SearchPreference, city: CityZipOption | null): SearchPreference {
  if (!city) return { ...record, ...anywhere };
  const { zipcodeDataId: zipCodeDataId, city: cityName } = city;
  return {
    ...record,
    ...anywhere,
    selectedType: 'city',
    addressData: [city],
    zipCodeDataId,
    cityName,
  };
}

export function isSameChoice(
  chosen: readonly SelectOption[],
  before: readonly SelectOption[],
): boolean {
  const values = new Set(before.map(({ value }) => value));
  return chosen.length === before.length && chosen.every(({ value }) => values.has(value));
}
