import { answerOf } from '../requests/over-newest';

/** An answer that is another one than before. */
export interface Change {
  /** The names that lead to the answer: "place", "city". */
  readonly path: readonly string[];
  /** None where it can't be kept on the device. */
  readonly value?: unknown;
  /** The answer that it takes the place of; without it, it takes the place of any. */
  readonly before?: unknown;
}

/**
 * What the screen covers isn't written down in the clear, and a file can't be. What there is to choose from in another
 * career comes only when it is chosen.
 */
const NOT_KEPT: Readonly<Record<string, string>> = {
  ssn: 'SSN',
  candidateSSN: 'SSN',
  dob: 'date of birth',
  document: 'file',
  offeringId: 'career field',
};

/** What has to be entered once more: "SSN and file". */
export function lostIn(changes: readonly Change[]): string {
  const names = changes.flatMap(({ path }) => NOT_KEPT[path.at(-1) ?? ''] ?? []);
  return [...new Set(names)].join(' and ');
}

type Answers = Readonly<Record<string, unknown>>;

const isRecord = (value: unknown): value is object =>
  typeof value === 'object' && value !== null && Object.getPrototypeOf(value) === Object.prototype;

const isSame = (one: unknown, other: unknown): boolean =>
  JSON.stringify(one ?? null) === JSON.stringify(other ?? null);

/** An answer of a record, or a field of a form; none where they have changed with the app since. */
export const partAt = (whole: unknown, { path }: Change): unknown =>
  path.reduce((part, name) => (part as Answers | undefined)?.[name], whole);

/**
 * What of earlier changes is still to be saved over the record as it is now: neither what has arrived although its
 * answer was lost, nor what somebody else has changed since.
 */
export function openChanges(
  changes: readonly Change[],
  record: unknown,
): { readonly open: readonly Change[]; readonly areSomeOutdated: boolean } {
  const unsaved = changes.filter(
    (each) => each.value === undefined || !isSame(partAt(record, each), each.value),
  );
  const answer = ({ path }: Change) => path.map(answerOf).join(' ');
  const outdated = unsaved
    .filter((each) => each.before !== undefined && !isSame(partAt(record, each), each.before))
    .map(answer);
  const open = unsaved.filter((each) => !outdated.includes(answer(each)));
  return { open, areSomeOutdated: open.length < unsaved.length };
}

/** The answers in which a form differs from what it began with; of an address all of it. */
export function changesBetween(before: unknown, now: unknown): Change[] {
  const [earlier, current] = [before, now] as [Answers, Answers];
  const changed = Object.keys(current)
    .filter((name) => !isSame(earlier[name], current[name]))
    .map(answerOf);
  return Object.entries(current).flatMap(([name, value]): Change[] => {
    const known = earlier[name];
    if (isRecord(value) && isRecord(known)) {
      return changesBetween(known, value).map((each) => ({ ...each, path: [name, ...each.path] }));
    }
    if (name in NOT_KEPT) return isSame(known, value) ? [] : [{ path: [name] }];
    if (!changed.includes(answerOf(name))) return [];
    return [{ path: [name], value: value ?? null, before: known ?? null }];
  });
}
