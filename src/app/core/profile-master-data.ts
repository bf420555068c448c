import type { SelectOption } from './select-option.ts';

const lists = [
  'certificatesAndCredentials',
  'documentTypes',
  'offerings',
  'professions',
  'specialties',
  'allStates',
  'degreeTypes',
  'organizationCountries',
  'traumaLevels',
  'pediatricLevels',
  'nicuLevels',
  'computerCharting',
  'jobTypes',
  'gapReasons',
  'bestTimeToContacts',
  'locationPrefs',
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

/** Everything that the profile forms offer for choice. */
export type ProfileMasterData = Readonly<
  Record<(typeof lists)[number], readonly SelectOption[]>
> & {
  /** The back office's id of the skills checklist's document type; comes with the certificates. */
  readonly vaskDocumentTypeId?: number;
};

export function emptyProfileMasterData(): ProfileMasterData {
  return Object.fromEntries(lists.map((list) => [list, []])) as unknown as ProfileMasterData;
}
