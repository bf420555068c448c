/** One thing that is known about a job or facility. */
export interface Fact {
  readonly label: string;
  readonly value: string;
  /** Takes a line of its own. */
  readonly isWide?: boolean;
  /** The platform needs an answer. */
  readonly isAsked?: boolean;
  /** Says that nobody has told it yet. */
  readonly isOpen?: boolean;
}

type Row = readonly [label: string, value: unknown, form?: 'wide' | 'asked' | 'open'];

/** What tells nothing of a thing has no row for it. */
export function factsOf(rows: readonly Row[]): readonly Fact[] {
  return rows
    .filter(([, value]) => value)
    .map(([label, value, form]) => ({
      label,
      // Whether there is a bonus is told in words, or only by "true".
      value: value === true ? 'Yes' : String(value),
      isWide: form === 'wide',
      isAsked: form === 'asked' || form === 'open',
      isOpen: form === 'open',
    }));
}

/** The lines of a text that lists one thing a line. */
export function linesOf(text: string | null | undefined): readonly string[] {
  return (text ?? '').split(/\r?\n/).filter((line) => line.trim());
}
