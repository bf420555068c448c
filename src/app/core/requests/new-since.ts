type Mark = string | number | null | undefined;

/** The list into which a new record comes. */
export interface RecordList<Found extends object> {
  readonly load: () => Promise<readonly Found[]>;
  readonly idOf: (record: Found) => unknown;
  /** As it is loaded for the form already. */
  readonly known?: readonly Found[] | Promise<readonly Found[]> | undefined;
  /** That of the record in the form; none for a new one. */
  readonly own?: string | number | null | undefined;
  /**
   * What tells a new record from those that somebody else may enter meanwhile, in the record as in the form. None
   * where nobody else does.
   */
  readonly knownBy?: (record: Partial<Found>) => readonly Mark[];
}

/**
 * For `arrived` of a `sendOnce`: the form's own record, or the new one: what wasn't in the list when the form was
 * opened, and is known by the same as what was sent. That list is loaded at once for it, beside whatever else the form
 * needs, and again when an answer was lost.
 */
export function newSince<Found extends object>({
  load,
  idOf,
  known,
  own,
  knownBy = () => [],
}: RecordList<Found>): (sent?: unknown) => Promise<Found | undefined> {
  const id = (each: Found) => String(idOf(each));
  if (own) return async () => (await load()).find((each) => id(each) === String(own));
  const first = Promise.resolve(known ?? load()).then(
    (list) => new Set(list.map(id)),
    () => undefined,
  );
  // The platform may write a name a little differently than it was typed.
  const marksOf = (record: unknown) =>
    knownBy(record ?? {})
      .join(' ')
      .replace(/\s+/g, ' ')
      .trim()
      .toLowerCase();
  return async (sent) => {
    const before = await first;
    // Nobody can tell then which of them is new: better one twice than another one lost.
    if (!before) return undefined;
    const mark = marksOf(sent);
    return (await load()).find((each) => !before.has(id(each)) && marksOf(each) === mark);
  };
}
