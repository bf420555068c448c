import { getDate } from '@app/core/calculations';
import type { DayBar } from '../month-grid/day-bars';
import { type Day, dayOf, daysBetween } from '../month-grid/month-days';
import type { DayDot, DayMarks } from '../month-grid/month-grid.component';

/** What a screen hands to a month calendar to be drawn; it may carry any further fields. */
export interface CalendarEvent {
  readonly start: Date | string;
  /** The last day; without it the event lasts one day. */
  readonly end?: Date | string | null;
  readonly title?: string;
}

/** How an event is drawn: a line of text over its days, or dots in each of them. */
export interface EventLook {
  readonly text?: string;
  readonly dots?: readonly DayDot[];
  /** Style classes of the line of text that set `--bar-background` and `--bar-colour`. */
  readonly classes?: string;
  /** A tap on the event does this in place of choosing its day. */
  readonly open?: () => void;
}

interface DrawnEvents {
  readonly marks: ReadonlyMap<Day, DayMarks>;
  readonly bars: readonly DayBar[];
}

/** Turns events into what the month grid shows; without a look an event shows its title. */
export function drawEvents<E extends CalendarEvent>(
  events: readonly E[],
  lookOf: (event: E) => EventLook | undefined = ({ title }) => ({ text: title }),
): DrawnEvents {
  const marks = new Map<Day, DayMarks>();
  const bars: DayBar[] = [];
  for (const event of events) {
    const look = lookOf(event);
    const days = daysOf(event);
    const [start] = days;
    if (!look || !start) continue;
    const { text, classes, dots, open } = look;
    if (text) bars.push({ start, end: days.at(-1) ?? start, text, classes, open });
    if (!dots?.length) continue;
    for (const day of days) {
      const before = marks.get(day);
      marks.set(day, { dots: [...(before?.dots ?? []), ...dots], open: before?.open ?? open });
    }
  }
  return { marks, bars };
}

function daysOf({ start, end }: CalendarEvent): Day[] {
  const first = getDate(start);
  if (!first) return [];
  const last = getDate(end);
  return last && last > first ? daysBetween(dayOf(first), dayOf(last)) : [dayOf(first)];
}
