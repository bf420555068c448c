import {
  addDays,
  addMonths,
  addYears,
  eachDayOfInterval,
  endOfMonth,
  endOfWeek,
  format,
  parseISO,
  startOfMonth,
  startOfWeek,
} from 'date-fns';

/** A day of the calendar without a time, "YYYY-MM-DD": texts of this form compare like the days. */
export type Day = string;

export function dayOf(date: Date): Day {
  return format(date, 'yyyy-MM-dd');
}

/** The day's beginning where the phone is. */
export function dateOf(day: Day): Date {
  return parseISO(day);
}

export function monthOf(day: Day): string {
  return day.slice(0, 7);
}

/** All days from the first to the last one, both included. */
export function daysBetween(first: Day, last: Day): Day[] {
  return eachDayOfInterval({ start: dateOf(first), end: dateOf(last) }).map(dayOf);
}

interface MonthShape {
  /** Always six weeks, so that what stands below the grid keeps its place. */
  readonly fixedWeeks: boolean;
}

/** The weeks, from Sunday, that hold the month of the day. */
export function weeksOfMonth(day: Day, { fixedWeeks }: MonthShape): Day[][] {
  const first = startOfWeek(startOfMonth(dateOf(day)));
  const last = endOfWeek(endOfMonth(dateOf(day)));
  const weeks: Day[][] = [];
  for (let sunday = first; fixedWeeks ? weeks.length < 6 : sunday <= last;) {
    weeks.push(Array.from({ length: 7 }, (_, column) => dayOf(addDays(sunday, column))));
    sunday = addDays(sunday, 7);
  }
  return weeks;
}

/** Where a key leads from a day, as in every date grid; nothing for other keys. */
export function dayAfterKey(day: Day, key: string, withShift = false): Day | undefined {
  const date = dateOf(day);
  const page = withShift ? addYears : addMonths;
  const targets: Record<string, () => Date> = {
    ArrowLeft: () => addDays(date, -1),
    ArrowRight: () => addDays(date, 1),
    ArrowUp: () => addDays(date, -7),
    ArrowDown: () => addDays(date, 7),
    Home: () => startOfWeek(date),
    End: () => endOfWeek(date),
    PageUp: () => page(date, -1),
    PageDown: () => page(date, 1),
  };
  const target = targets[key]?.();
  return target && dayOf(target);
}

/** The nearest day that the limits allow. */
export function clampDay(day: Day, min?: Day, max?: Day): Day {
  if (min && day < min) return min;
  return max && day > max ? max : day;
}
