import { inject, type Signal } from '@angular/core';
import {
  disabled,
  hidden,
  type SchemaPath,
  type SchemaPathTree,
  validate,
} from '@angular/forms/signals';
import { isAnswered, requireAnswer } from '@app/core/forms/form-rules';
import { fieldsOf } from '@app/core/forms/whole-record';
import type { ProfileFieldPermission } from '@app/core/profile/profile-field-permissions';
import { setProfileFormPermissions } from '@app/core/profile/profile-form-permissions';
import type { ProfileMasterData } from '@app/core/profile/profile-master-data';
import { PermissionsService } from '@app/core/settings/permissions.service';
import { toDay } from '../../typed-values';
import {
  NO_PLACE,
  type PlacePart,
  placeRecord,
  placeRules,
  type ResumePlace,
} from '../place/resume-place';
import type { EmploymentHistoryRecord, EmploymentHistoryType } from '../resume-records';
import { type EmploymentField, FIELDS, NO_ANSWER } from './employment-fields';
import { type EmploymentKey, fieldRule } from './employment-kinds';

const placeKeys = {
  country: 'COUNTRY',
  state: 'STATE',
  city: 'CITY',
  cityText: 'CITY_TEXT',
} as const satisfies Record<PlacePart, EmploymentKey>;

/** As the platform names it, and as this app does. */
const perDiem = ['PRN', 'Per Diem'];

interface Facts {
  readonly lists: Signal<Pick<ProfileMasterData, 'positionTypes'> | undefined>;
  /** What the platform has refused because its last day lies before its first. */
  readonly refusedPeriod: Signal<Period | undefined>;
}

export type Period = Pick<EmploymentInfo, 'employedFromDate' | 'employedToDate'>;

export const WRONG_ORDER = 'To date is smaller than from date';

/** Which fields the chosen kind of entry has, and which of them need an answer. */
export function employmentRules(path: SchemaPathTree<EmploymentInfo>, facts: Facts): void {
  const type = path.employmentHistoryType;
  for (const field of FIELDS) rulesOf(field, path);
  hidden(path.shiftsPerMonth, {
    when: ({ valueOf }) => {
      const id = String(valueOf(path.positionTypeId));
      const position = facts.lists()?.positionTypes.find((each) => String(each.value) === id);
      return !perDiem.includes(position?.label ?? '');
    },
  });
  validate(path.employedToDate, ({ value, valueOf }) => {
    const refused = facts.refusedPeriod();
    return refused?.employedToDate === value() &&
      refused.employedFromDate === valueOf(path.employedFromDate)
      ? { kind: 'order', message: WRONG_ORDER }
      : undefined;
  });
  // An agency that has to be named can be named only once the position is chosen.
  const permissions = inject(PermissionsService);
  requireAnswer(path.positionTypeId, {
    when: ({ valueOf }) =>
      (['AN', 'AP'] as const).some((key) => {
        const { section, viewKey, requiredKey } = fieldRule(valueOf(type), key);
        return [viewKey, requiredKey].every((each) =>
          permissions.hasOrganizationProfilePermission(section, each),
        );
      }),
  });

  const { international } = path.place;
  setProfileFormPermissions(international, ({ valueOf }) => {
    const { section, viewKey } = fieldRule(valueOf(type), placeKeys.country);
    return { section, viewKey };
  });
  placeRules(path.place, (part, valueOf) => {
    const { requiredKey, ...rule } = fieldRule(valueOf(type), placeKeys[part]);
    const isOptional = part !== 'country' && valueOf(international);
    return isOptional ? rule : { ...rule, requiredKey };
  });
}

function rulesOf(
  { name, kinds, key, after, unless }: (typeof FIELDS)[number],
  path: SchemaPathTree<EmploymentInfo>,
): void {
  const type = path.employmentHistoryType;
  const own = path[name] as SchemaPath<unknown>;
  const pathOf = (other: string) => path[other as typeof name] as SchemaPath<unknown>;
  hidden(own, { when: ({ valueOf }) => !kinds.some((each) => each === valueOf(type)) });
  if (key) setProfileFormPermissions(own, ({ valueOf }) => fieldRule(valueOf(type), key));
  else {
    requireAnswer(own, { when: ({ valueOf }) => !unless || valueOf(pathOf(unless.name)) !== true });
  }
  const disableBy = (other: typeof after, isInTheWay: (answer: unknown) => boolean) => {
    if (!other) return;
    const first = pathOf(other.name);
    disabled(own, {
      when: ({ stateOf, valueOf }) =>
        !stateOf(first).hidden() && isInTheWay(valueOf(first)) && other.hint,
    });
  };
  disableBy(after, (answer) => !isAnswered(answer));
  disableBy(unless, (answer) => answer === true);
}

type Answers = {
  readonly [Field in EmploymentField as Field['name']]: (typeof NO_ANSWER)[Field['widget']];
};

/** What the form of an employment or a gap holds. */
export type EmploymentInfo = Answers & {
  readonly id: number | null;
  readonly employmentHistoryType: EmploymentHistoryType;
  readonly place: ResumePlace;
};

const NO_ANSWERS = Object.fromEntries(
  FIELDS.map(({ name, widget }) => [name, NO_ANSWER[widget]]),
) as Answers;

export const NO_EMPLOYMENT: EmploymentInfo = {
  ...NO_ANSWERS,
  id: null,
  employmentHistoryType: 'CLINICAL',
  place: NO_PLACE,
};

export function toForm(record: EmploymentHistoryRecord, place: ResumePlace): EmploymentInfo {
  const info = fieldsOf(NO_EMPLOYMENT, record);
  return { ...info, employedToDate: info.presentlyEmployed ? null : info.employedToDate, place };
}

/** All that is stored goes back, also what the agency doesn't show. */
export function toRecord(
  { place, ...info }: EmploymentInfo,
  { city, cityText }: Pick<ResumePlace, 'city' | 'cityText'>,
): EmploymentHistoryRecord {
  const { state: stateName, ...where } = placeRecord(place);
  return {
    ...info,
    ...where,
    stateName,
    cityName: city,
    cityText,
    employedFromDate: toDay(info.employedFromDate),
    employedToDate: toDay(info.employedToDate),
    // Where the agency doesn't ask for it, a last day ends a current job.
    presentlyEmployed: info.presentlyEmployed && !info.employedToDate,
    floatedUnits: info.floatedUnits ?? [],
    dataUploadSource: 'CANDIDATE',
  };
}

/** What makes an employment or a gap another one than those that somebody else enters. */
export const placeAndStart = (entry: Partial<EmploymentHistoryRecord>) => [
  entry.employmentHistoryType,
  entry.hospitalName,
  toDay(entry.employedFromDate),
];

/** Keeps of an entry what the form shows for its new kind; the rest begins empty. */
export function changeKind(
  info: EmploymentInfo,
  type: EmploymentHistoryType,
  isGranted: (key: ProfileFieldPermission) => boolean,
): EmploymentInfo {
  const isShown = (key: EmploymentKey) => isGranted(fieldRule(type, key).viewKey);
  const kept = FIELDS.filter(
    ({ kinds, key }) => kinds.some((each) => each === type) && (!key || isShown(key)),
  );
  const { place } = info;
  return {
    ...NO_EMPLOYMENT,
    ...Object.fromEntries(kept.map(({ name }) => [name, info[name]])),
    id: info.id,
    employmentHistoryType: type,
    place: {
      ...NO_PLACE,
      ...(isShown('COUNTRY') && {
        international: place.international,
        countryId: place.countryId,
        country: place.country,
      }),
      ...(isShown('STATE') && { stateId: place.stateId, state: place.state }),
      ...(isShown('CITY') && { city: place.city }),
      ...(isShown('CITY_TEXT') && { cityText: place.cityText }),
    },
  };
}
