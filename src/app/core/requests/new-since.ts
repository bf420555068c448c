type Mark = string | number | null | undefined;

/** The list into which a new record comes. */
export interface RecordList<Found extends object> {
  readonly load: () => Promise<readonly Found[]>;
  readonly idOf: (record: Found) => unknown;
  /** The same list, where it is loaded already. */
  readonly known?: readonly Found[] | Promise<readonly Found[]> | undefined;
  /** Id of the record in the form; none for a new one. */
  readonly own?: string | number | null | undefined;
  /**
   * The answers by which a new record is known, in the list as in the form: somebody else may enter another one
   * meanwhile. None where nobody else does.
   */
  readonly knownBy?: (record: Partial<Found>) => readonly Mark[];
}

/**
 * For `arrived` of `sendOnce`: finds in a list what a save has stored. That is the record with the id of the form's
 * own, or else a new one, which wasn't there when the form was opened. The list is loaded at once for this, and again
 * when an answer was lost.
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
