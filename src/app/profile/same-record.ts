type Value = string | number | null | undefined;

/** Both say the same in these fields. Records leave out what is empty. */
export function isSameIn<Name extends string>(
  names: readonly Name[],
  one: Readonly<Partial<Record<Name, Value>>>,
  other: Readonly<Partial<Record<Name, Value>>>,
): boolean {
  return names.every((name) => String(one[name] ?? '') === String(other[name] ?? ''));
}
