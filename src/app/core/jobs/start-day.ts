import { getDate, hasDatePassed } from '../calculations';

/**
 * The day on which a candidate can start, as it was once answered. None when it can't be read or has passed:
 * then it is asked for again.
 */
export function startDayToCome(
  startDate: string | null | undefined,
  today = new Date(),
): string | null {
  const day = getDate(startDate);
  const hasPassed = day && hasDatePassed(day, new Date(today).setHours(0, 0, 0, 0));
  return startDate && day && !hasPassed ? startDate : null;
}
