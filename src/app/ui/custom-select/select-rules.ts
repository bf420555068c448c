import { hasId, type Id, isSameId } from '@app/core/same-id';
import { fieldOf, textOf } from '../pick-list/pick-rules';

/**
 * "multi": several options, the value is the list of their values. "single": one option or null.
 * "lookup": the value is the chosen record itself, and the screen fills the list as one types.
 */
export type SelectMode = 'multi' | 'single' | 'lookup';

export interface SelectKeys {
  readonly mode: SelectMode;
  /** What makes two records the same. */
  readonly dataKey: string;
  /** What a chosen record reads in the field. */
  readonly field: string;
}

const idOf = (record: object, key = 'value') => fieldOf(record, key) as Id;

/** A record may hold nothing, 0 or an empty text for "none". */
export function normalizeValue(written: unknown, mode: SelectMode): unknown {
  if (mode !== 'multi') return written || null;
  if (!written) return [];
  return Array.isArray(written) ? written : [written];
}

export function isChosen(option: object, value: unknown, { mode, dataKey }: SelectKeys): boolean {
  if (mode === 'multi') return hasId(value as readonly Id[], idOf(option));
  if (value === null) return false;
  return mode === 'single'
    ? isSameId(idOf(option), value as Id)
    : isSameId(idOf(option, dataKey), idOf(value as object, dataKey));
}

/** The value after a tap on an option. */
export function valueAfterTap(
  option: object,
  value: unknown,
  list: { readonly options: readonly object[]; readonly isSearching: boolean },
  keys: SelectKeys,
): unknown {
  const wasChosen = isChosen(option, value, keys);
  if (keys.mode !== 'multi') {
    if (wasChosen) return null;
    return keys.mode === 'single' ? fieldOf(option, 'value') : { ...option };
  }
  // A search may list the same thing several times, under other names: its rows move together.
  const isTapped = (each: object) =>
    each === option ||
    (list.isSearching && fieldOf(each, keys.dataKey) === fieldOf(option, keys.dataKey));
  const tapped = list.options.filter(isTapped).map((each) => fieldOf(each, 'value'));
  const ticked = list.options.filter((each) =>
    tapped.includes(fieldOf(each, 'value')) ? !wasChosen : isChosen(each, value, keys),
  );
  return valuesOf(ticked, value as readonly unknown[], list.options);
}

/** The values of the ticked options, and after them those chosen earlier that the list doesn't know. */
export function valuesOf(
  ticked: readonly object[],
  value: readonly unknown[],
  options: readonly object[],
): readonly unknown[] {
  const known = options.map((option) => idOf(option));
  const unknown = value.filter((each) => !hasId(known, each as Id));
  return [...new Set([...ticked.map((option) => fieldOf(option, 'value')), ...unknown])];
}

/** Whether the screen is told of a Save. A single field that was empty tells of each. */
export function isValueChange(before: unknown, after: unknown, mode: SelectMode): boolean {
  if (mode === 'lookup') return true;
  if (mode === 'single') return before === null || before !== after;
  const [old, now] = [new Set(before as unknown[]), new Set(after as unknown[])];
  return old.size !== now.size || [...old].some((value) => !now.has(value));
}

/** What the field reads, each text once, in the order of the list. */
export function chosenLabels(
  options: readonly object[],
  value: unknown,
  keys: SelectKeys,
): readonly string[] {
  const chosen = options.filter((option) => isChosen(option, value, keys));
  // The list of a lookup holds what was searched for last, often without the record chosen before.
  if (keys.mode === 'lookup' && value !== null && chosen.length === 0) chosen.push(value as object);
  const field = keys.mode === 'lookup' ? keys.field : 'label';
  return [...new Set(chosen.map((option) => textOf(option, field)).filter(Boolean))];
}

export const summary = (labels: readonly string[]): string =>
  labels.length < 4 ? labels.join(', ') : `${labels.length} Selected`;
