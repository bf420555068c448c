/** The list into which a new record comes. */
export interface RecordList<Found extends object> {
  readonly load: () => Promise<readonly Found[]>;
  readonly idOf: (record: Found) => unknown;
  /** As it is loaded for the form already. */
  readonly known?: readonly Found[] | Promise<readonly Found[]> | undefined;
  /** That of the record in the form; none for a new one. */
  readonly own?: string | number | null | undefined;
}

/**
 * For `arrived` of a `sendOnce`: the form's own record, or the new one: what wasn't in the list when the form was
 * opened. That is loaded at once for it, beside whatever else the form needs, and again when an answer was lost.
 */
export function newSince<Found extends object>({
  load,
  idOf,
  known,
  own,
}: RecordList<Found>): () => Promise<Found | undefined> {
  const id = (each: Found) => String(idOf(each));
  if (own) return async () => (await load()).find((each) => id(each) === String(own));
  const first = Promise.resolve(known ?? load()).then(
    (list) => new Set(list.map(id)),
    () => undefined,
  );
  return async () => {
    const before = await first;
    // Nobody can tell then which of them is new: better one twice than another one lost.
    return before && (await load()).find((each) => !before.has(id(each)));
  };
}
