import { JobType } from '../options';
import { recordOf } from '../requests/rows-of';
import { isSameId } from '../same-id';
import type { ProfessionOption, SelectOption } from '../select-option';
import {
  emptyProfileMasterData,
  type ProfileMasterData,
  type StateOption,
} from './profile-master-data';

type Value = SelectOption['value'];

const positionLabels: Readonly<Record<string, string>> = { Permanent: 'Staff', PRN: 'Per Diem' };

/** Job types as this agency offers and names them. */
export function adjustJobTypes(
  jobTypes: readonly SelectOption[],
  hasPerDiem: boolean,
): SelectOption[] {
  return jobTypes
    .filter((each) => hasPerDiem || each.value !== JobType.PerDiem)
    .map((each) => (each.value === JobType.Staff ? { ...each, label: 'Staff' } : each));
}

/** Whatever the reply lacks offers no choice. */
export function adjustMasterData(
  reply: ProfileMasterData | null,
  hasPerDiem: boolean,
): ProfileMasterData {
  const data = { ...emptyProfileMasterData(), ...recordOf(reply) };
  return {
    ...data,
    jobTypes: adjustJobTypes(data.jobTypes, hasPerDiem),
    positionTypes: data.positionTypes.map((each) => ({
      ...each,
      label: positionLabels[each.label] ?? each.label,
    })),
  };
}

export function getStateCode(
  stateId: Value | null | undefined,
  states: readonly StateOption[],
): string | null {
  return getDataByValue(states, stateId)?.code ?? null;
}

/** In the order of the ids; ids without a state are left out. */
export function getStatesCodes(
  stateIds: readonly Value[] | null | undefined,
  states: readonly StateOption[],
): string[] {
  return findDropdownDataByIds(states, stateIds).map((each) => each.code);
}

export function getDataByValue<Option extends SelectOption>(
  options: readonly Option[],
  value: Value | null | undefined,
): Option | null {
  return options.find((each) => isSameId(each.value, value)) ?? null;
}

/** The option as a list, as select fields want their choice. */
export function findDropdownDataById<Option extends SelectOption>(
  options: readonly Option[],
  value: Value | null | undefined,
): Option[] {
  return findDropdownDataByIds(options, value == null ? null : [value]);
}

/** In the order of the values; values without an option are left out. */
export function findDropdownDataByIds<Option extends SelectOption>(
  options: readonly Option[],
  values: readonly Value[] | null | undefined,
): Option[] {
  return (values ?? []).flatMap((value) => getDataByValue(options, value) ?? []);
}

/** The specialties of each chosen profession, one profession after the other. */
export function findProfessionSpecialties(
  professions: readonly SelectOption[],
  specialties: readonly SelectOption[],
): ProfessionOption[] {
  return professions.flatMap((profession) =>
    specialties.flatMap(({ value, label, professionId }) =>
      professionId !== undefined && isSameId(professionId, profession.value)
        ? { value, label: `${profession.label}-${label}`, professionId }
        : [],
    ),
  );
}
