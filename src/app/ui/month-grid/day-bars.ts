import type { Day } from './month-days';

/** A line of text over the days that something lasts, such as an assignment. */
export interface DayBar {
  readonly start: Day;
  /** Its last day. */
  readonly end: Day;
  readonly text: string;
  /** Style classes that set `--bar-background` and `--bar-colour`. */
  readonly classes?: string;
  readonly open?: () => void;
}

/** The part of a bar that one week shows. */
export interface BarPiece {
  readonly bar: DayBar;
  readonly days: number;
  /** Bars of the same days lie below each other. */
  readonly lane: number;
  readonly starts: boolean;
  readonly ends: boolean;
}

/** The pieces of a week by the day on which each begins. */
export function barsOfWeek(week: readonly Day[], bars: readonly DayBar[]): Map<Day, BarPiece[]> {
  const first = week[0] ?? '';
  const last = week.at(-1) ?? '';
  const taken: Day[] = [];
  const pieces = new Map<Day, BarPiece[]>();
  const ordered = bars
    .filter((bar) => bar.start <= last && bar.end >= first)
    .sort((a, b) => a.start.localeCompare(b.start));
  for (const bar of ordered) {
    const from = bar.start < first ? first : bar.start;
    const to = bar.end > last ? last : bar.end;
    const free = taken.findIndex((lastTaken) => lastTaken < from);
    const lane = free < 0 ? taken.length : free;
    taken[lane] = to;
    const piece = {
      bar,
      lane,
      days: week.indexOf(to) - week.indexOf(from) + 1,
      starts: from === bar.start,
      ends: to === bar.end,
    };
    pieces.set(from, [...(pieces.get(from) ?? []), piece]);
  }
  return pieces;
}
