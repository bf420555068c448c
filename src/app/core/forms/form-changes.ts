/** An answer that is another one than before. */
export interface Change {
  /** The names that lead to the answer: "place", "city". */
  readonly path: readonly string[];
  /** None where it can't be kept on the device. */
  readonly value?: unknown;
}

/** What the screen covers isn't written down in the clear, and a file can't be. */
const NOT_KEPT: Readonly<Record<string, string>> = {
  ssn: 'SSN',
  candidateSSN: 'SSN',
  dob: 'date of birth',
  document: 'file',
};

/** What has to be entered once more: "SSN and file". */
export function lostIn(changes: readonly Change[]): string {
  const names = changes.flatMap(({ path }) => NOT_KEPT[path.at(-1) ?? ''] ?? []);
  return [...new Set(names)].join(' and ');
}

const isRecord = (value: unknown): value is object =>
  typeof value === 'object' && value !== null && Object.getPrototypeOf(value) === Object.prototype;

/** The answers in which a form differs from what it began with. */
export function changesBetween(before: unknown, now: unknown): Change[] {
  return Object.entries(now as object).flatMap(([name, value]: [string, unknown]): Change[] => {
    const known: unknown = (before as Readonly<Record<string, unknown>>)[name];
    if (isRecord(value) && isRecord(known)) {
      return changesBetween(known, value).map((each) => ({ ...each, path: [name, ...each.path] }));
    }
    const isSame = JSON.stringify(known ?? null) === JSON.stringify(value ?? null);
    if (isSame && !(value instanceof File)) return [];
    return [{ path: [name], ...(!(name in NOT_KEPT) && { value: value ?? null }) }];
  });
}
