import { getDate, isoDay } from '@app/core/calculations';

/** From the last day of one employment to the first of the next. Days are "YYYY-MM-DD". */
export interface Gap {
  readonly from: string;
  readonly to: string;
}

/** Two calendar months between jobs need no explanation, however the days lie in them. */
const LONGEST = 2;

/** What the agency wants explained; nothing where one of the days is missing or unreadable. */
export function gapBetween(
  lastDay: string | null | undefined,
  firstDay: string | null | undefined,
): Gap | undefined {
  const [from, to] = [getDate(lastDay), getDate(firstDay)];
  if (!from || !to || months(to) - months(from) <= LONGEST) return undefined;
  return { from: isoDay(String(lastDay)), to: isoDay(String(firstDay)) };
}

const months = (day: Date) => 12 * day.getFullYear() + day.getMonth();
