export type Id = number | string | null | undefined;

/** Whether both mean one record: the platform writes the same id now as a number, now as a text. */
export function isSameId(one: Id, other: Id): boolean {
  return one != null && other != null && String(one) === String(other);
}

export function hasId(ids: readonly Id[] | null | undefined, id: Id): boolean {
  return ids?.some((each) => isSameId(each, id)) ?? false;
}
