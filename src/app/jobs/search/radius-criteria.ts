import type { JobPreferenceRecord } from '@app/core/preference/job-preference';
import type { CityZipOption, SelectOption } from '@app/core/select-option';
import type { StateOption } from '@app/search/job-filters';

export type PlaceKind = 'city' | 'zip';

/** Limits a search to the surroundings of one place: the one entry of a preference's `radiusPref`. */
export interface RadiusCriteria {
  /** How the place was picked. */
  readonly selectedType: PlaceKind | null;
  readonly selectedTypeChecked?: Readonly<Record<PlaceKind, boolean>>;
  /** Older preferences hold only the state's `value`. */
  readonly selectedState: StateOption | SelectOption['value'] | null;
  /** Older preferences hold only the `zipcodeDataId`. */
  readonly zipCodeDataId: CityZipOption | number | null;
  /** As typed. */
  readonly radiusInMiles: string | null;
}

export function radiusOf(preference: JobPreferenceRecord): RadiusCriteria | undefined {
  return preference.radiusPref?.[0] as RadiusCriteria | undefined;
}

/** The preference with these criteria in place of its former ones. */
export function withRadius(
  preference: JobPreferenceRecord,
  criteria: RadiusCriteria | undefined,
): JobPreferenceRecord {
  const { selectedState: state, zipCodeDataId: place } = criteria ?? {};
  return {
    ...preference,
    radiusPref: criteria ? [criteria] : null,
    radius: criteria?.radiusInMiles ?? null,
    zipCodeDataId: (typeof place === 'object' ? place?.zipcodeDataId : place) ?? null,
    statesList: typeof state === 'object' && state ? [state] : [],
    addressData: typeof place === 'object' && place ? [place] : [],
  };
}
