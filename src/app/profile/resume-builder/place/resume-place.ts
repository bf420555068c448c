import {
  type FieldContext,
  type FieldTree,
  hidden,
  type SchemaPathTree,
} from '@angular/forms/signals';
import { type AddressLists, countryOf } from '@app/core/profile/place-rules';
import {
  type ProfileFieldRule,
  setProfileFormPermissions,
} from '@app/core/profile/profile-form-permissions';

/** Where a school or an employer is: chosen from lists at home, typed abroad. */
export interface ResumePlace {
  readonly international: boolean;
  readonly countryId: number | null;
  readonly stateId: number | null;
  readonly country: string | null;
  readonly state: string | null;
  readonly city: string | null;
  /** The city once more, for agencies that have it typed at home, too. */
  readonly cityText: string | null;
}

export const NO_PLACE: ResumePlace = {
  international: false,
  countryId: null,
  stateId: null,
  country: null,
  state: null,
  city: null,
  cityText: null,
};

export type PlaceRecord = { readonly [Part in keyof ResumePlace]?: ResumePlace[Part] | null };

export function toPlace(
  stored: PlaceRecord,
  lists: AddressLists,
  defaultCountryId: string | undefined,
): ResumePlace {
  const { stateId, country = null, state = null, city = null } = stored;
  const international = stored.international ?? false;
  const countryId =
    countryOf(stateId, lists, stored.countryId ?? defaultCountryId) ?? stored.countryId ?? null;
  return {
    international,
    country,
    state,
    city,
    countryId: international ? null : countryId,
    stateId: stateId ?? null,
    cityText: stored.cityText || city,
  };
}

/** What is stored of it beside the city: ids at home, texts abroad. */
export function placeRecord({
  international,
  countryId,
  stateId,
  country,
  state,
}: ResumePlace): Omit<PlaceRecord, 'city' | 'cityText'> {
  return international
    ? { international, countryId: null, stateId: null, country, state }
    : { international, countryId, stateId };
}

/** The city as it is saved, whether the agency has it chosen, typed or both: what was changed counts. */
export function citiesOf(
  fields: FieldTree<ResumePlace>,
  loaded: ResumePlace,
): Pick<ResumePlace, 'city' | 'cityText'> {
  const { city, cityText } = fields().value();
  // A text that nobody sees can't be mended after another choice.
  if (fields.cityText().hidden()) return { city, cityText: city === loaded.city ? cityText : null };
  // Another state empties the chosen city: then, too, the typed one is what the person wants.
  const isOnlyTextNew = [loaded.city, null].includes(city) && cityText !== loaded.cityText;
  return { city: fields.city().hidden() || isOnlyTextNew ? cityText : city, cityText };
}

export type PlacePart = 'country' | 'state' | 'city' | 'cityText';

const parts = {
  countryId: 'country',
  country: 'country',
  stateId: 'state',
  state: 'state',
  city: 'city',
  cityText: 'cityText',
} as const satisfies Partial<Record<keyof ResumePlace, PlacePart>>;

/** Shows ids at home and texts abroad, each as the agency wants that part of the place. */
export function placeRules(
  path: SchemaPathTree<ResumePlace>,
  ruleOf: (part: PlacePart, valueOf: FieldContext<unknown>['valueOf']) => ProfileFieldRule,
): void {
  for (const [name, part] of Object.entries(parts) as [keyof typeof parts, PlacePart][]) {
    setProfileFormPermissions<unknown>(path[name], ({ valueOf }) => ruleOf(part, valueOf));
  }
  for (const atHome of [path.countryId, path.stateId]) {
    hidden(atHome, { when: ({ valueOf }) => valueOf(path.international) });
  }
  for (const abroad of [path.country, path.state]) {
    hidden(abroad, { when: ({ valueOf }) => !valueOf(path.international) });
  }
}
