import type { SelectOption } from '../select-option.ts';

const lists = [
  'certificatesAndCredentials',
  'documentTypes',
  'offerings',
  'professions',
  'specialties',
  'degreeTypes',
  'traumaLevels',
  'pediatricLevels',
  'nicuLevels',
  'computerCharting',
  'jobTypes',
  'gapReasons',
  'bestTimeToContacts',
  'preferredComMethods',
  'shifts',
  'relationships',
  'configuredJobTypes',
  'positionTypes',
  'skills',
  'referenceJobTitles',
  'equipments',
  'procedures',
] as const;

export interface CountryOption extends SelectOption {
  /** Its places are looked up by city name instead of by state. */
  readonly foreignCountry?: boolean;
}

export interface StateOption extends SelectOption {
  /** "TX" */
  readonly code: string;
  readonly countryId?: number;
  readonly isCompact?: boolean;
}

/** Everything that the profile forms offer for choice. */
export type ProfileMasterData = Readonly<
  Record<(typeof lists)[number], readonly SelectOption[]>
> & {
  readonly organizationCountries: readonly CountryOption[];
  readonly allStates: readonly StateOption[];
  /** The states that a candidate may prefer to work in. */
  readonly locationPrefs: readonly StateOption[];
  /** The back office's document type of uploads whose item names none. */
  readonly vaskDocumentTypeId?: number | null;
  /** Jobs are matched by procedures too. */
  readonly blunSmartMatching?: boolean;
};

export function emptyProfileMasterData(): ProfileMasterData {
  const all = [...lists, 'organizationCountries', 'allStates', 'locationPrefs'];
  return Object.fromEntries(all.map((list) => [list, []])) as unknown as ProfileMasterData;
}
