import { type Signal, inject } from '@angular/core';
import {
  type SchemaPath,
  type SchemaPathTree,
  disabled,
  hidden,
  validate,
} from '@angular/forms/signals';
import { isAnswer, requireAnswer } from '@app/core/forms/form-rules';
import { setProfileFormPermissions } from '@app/core/profile/profile-form-permissions';
import type { ProfileMasterData } from '@app/core/profile/profile-master-data';
import { PermissionsService } from '@app/core/settings/permissions.service';
import { type PlacePart, placeRules } from '../place/resume-place';
import { FIELDS } from './employment-fields';
import type { EmploymentInfo } from './employment-form';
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
  disableBy(after, (answer) => !isAnswer(answer));
  disableBy(unless, (answer) => answer === true);
}
