import { differenceInDates } from '@app/core/calculations';
import type { Change } from '@app/core/forms/form-changes';
import {
  findDropdownDataByIds,
  findProfessionSpecialties,
} from '@app/core/profile/master-data-rules';
import type { ProfileMasterData } from '@app/core/profile/profile-master-data';
import { isSameId } from '@app/core/same-id';
import type { ProfessionOption, SelectOption } from '@app/core/select-option';
import type { GeneralInfo } from './general-info';

type Ids = readonly number[] | null;

/** The specialties of the chosen professions, each named with its profession. */
export function specialtiesOf(
  professionIds: Ids,
  { professions, specialties }: Pick<ProfileMasterData, 'professions' | 'specialties'>,
): ProfessionOption[] {
  return findProfessionSpecialties(findDropdownDataByIds(professions, professionIds), specialties);
}

/** Those of the values that can still be chosen, in their order. */
export function stillOffered<Value extends string | number>(
  values: readonly Value[] | null,
  options: readonly Pick<SelectOption, 'value'>[],
): Value[] {
  return (values ?? []).filter((value) => options.some((each) => isSameId(each.value, value)));
}

/** The answers that only one career has, as another one begins with them. */
export const NO_CAREER: Partial<GeneralInfo> = {
  professionIds: [],
  specialtyIds: [],
  primarySpecialtyId: null,
  equipmentInstrumentIds: null,
  employmentTypeIds: [],
};

/** Another career has to be chosen anew, and then what belongs to it. */
export function withoutNewCareer(changes: readonly Change[]): readonly Change[] {
  const names = changes.map(({ path }) => path[0]);
  if (!names.includes('offeringId')) return changes;
  return changes.filter(({ path: [name = ''] }) => !(name in NO_CAREER));
}

/** To one decimal; none until both month and year are known. */
export function yearsOfExperience(
  month: number | null | undefined,
  year: number | null | undefined,
  today: Date,
): number | undefined {
  if (!month || !year) return undefined;
  const thisMonth = new Date(today.getFullYear(), today.getMonth(), 1);
  const days = differenceInDates(new Date(year, month - 1, 1), thisMonth);
  return Math.max(0, Math.round((days / 365) * 10) / 10);
}

export const MONTHS: readonly SelectOption[] = Array.from({ length: 12 }, (_, index) => ({
  value: index + 1,
  label: new Date(2000, index, 1).toLocaleString('en-US', { month: 'long' }),
}));

/** The last fifty years, the newest first. */
export function yearsBefore(today: Date): readonly SelectOption[] {
  return Array.from({ length: 51 }, (_, index) => {
    const value = today.getFullYear() - index;
    return { value, label: String(value) };
  });
}
