import type { JobPreferenceRecord } from '@app/core/preference/job-preference';
import type { SelectOption } from '@app/core/select-option';

/** Some lists hold records of their own kind (cities, zips), whose fields the screen names. */
export const fieldOf = (option: object, field: string): unknown =>
  (option as Readonly<Record<string, unknown>>)[field];

export const textOf = (option: object, field: string): string => {
  const text = fieldOf(option, field);
  return typeof text === 'string' || typeof text === 'number' ? String(text) : '';
};

/** Ascending and stable: numbers by value, texts by character code, options without the field last. */
export function sortOptions<T extends object>(options: readonly T[], field: string): readonly T[] {
  return [...options].sort((a, b) => compare(fieldOf(a, field), fieldOf(b, field)));
}

function compare(a: unknown, b: unknown): number {
  const missing = Number(a == null) - Number(b == null);
  if (missing !== 0 || a == null || a === b) return missing;
  return (a as string | number) < (b as string | number) ? -1 : 1;
}

/** The states whose shared licence holds for one of the professions. */
export function compactStates<T extends object>(
  states: readonly T[],
  professions: readonly unknown[],
): readonly T[] {
  return states.filter((state) =>
    (state as Partial<SelectOption>).compactProfessionId?.some((id) => professions.includes(id)),
  );
}

/** The row that ticks them all is named after the licence of the candidate's career field. */
export function compactLabel(
  states: readonly object[],
  preference: JobPreferenceRecord | undefined,
): string | undefined {
  if (states.length === 0) return undefined;
  return `${preference?.offerings?.[0]?.licenseType ?? 'Compact'} States`;
}

/** All of these get ticked, unless all of them are. */
export function toggleAll<T>(ticked: ReadonlySet<T>, options: readonly T[]): ReadonlySet<T> {
  return setTicks(ticked, options, !isEveryTicked(ticked, options));
}

export function setTicks<T>(
  ticked: ReadonlySet<T>,
  options: readonly T[],
  tick: boolean,
): ReadonlySet<T> {
  const next = new Set(ticked);
  for (const option of options) {
    if (tick) next.add(option);
    else next.delete(option);
  }
  return next;
}

export const isEveryTicked = <T>(ticked: ReadonlySet<T>, options: readonly T[]): boolean =>
  options.length > 0 && options.every((option) => ticked.has(option));
