/*
 * Turns the clock times of timecard entries into hours and adds these up for the week. The totals
 * read the computed hours, not the times, so entries must have passed through withHours first.
 */
import type { TimecardWeeklyTotals, TimeEntry } from '../src/app/timesheets/timecard-records.ts';

/** Hours that passed from one time to the other, also over midnight and in the night in which clocks change. */
function hoursBetween(date: string, from: string | null, to: string | null): number {
  if (!from || !to) return 0;
  const begin = new Date(`${date}T${from}`);
  const end = new Date(`${date}T${to}`);
  // From 22:00 to 06:00 the end moves to the next day, which makes 8 hours. Equal times count as a
  // full day.
  if (end <= begin) end.setDate(end.getDate() + 1);
  return (end.getTime() - begin.getTime()) / 3_600_000;
}

/** The row with its hours, rounded to the minute's hundredths. */
export function withHours(entry: TimeEntry): TimeEntry {
  const { date } = entry;
  const shift = hoursBetween(date, entry.timeIn, entry.timeOut);
  const lunch = entry.noLunch ? 0 : hoursBetween(date, entry.lunchOut, entry.lunchIn);
  // A lunch longer than the shift gives 0, not negative hours.
  const worked = round(Math.max(0, shift - lunch));
  return {
    ...entry,
    totalHours: worked || null,
    regularHrs: Math.min(8, worked) || null,
    gt8Hrs: Math.max(0, round(worked - 8)) || null,
    totalRegularHours: worked || null,
    onCallHrs: round(hoursBetween(date, entry.onCallTimeIn, entry.onCallTimeOut)) || null,
    callBackHrs: round(hoursBetween(date, entry.callBackTimeIn, entry.callBackTimeOut)) || null,
  };
}

const round = (hours: number) => Math.round(hours * 100) / 100;

export function totalsOf(
  entries: readonly TimeEntry[],
  timeCardOrganizationEnforceDailyOverTime: boolean,
): TimecardWeeklyTotals {
  const sum = (pick: (entry: TimeEntry) => number | null) =>
    round(entries.reduce((total, entry) => total + (pick(entry) ?? 0), 0));
  const worked = sum((entry) => entry.totalHours);
  const daily = sum((entry) => entry.gt8Hrs);
  const weekly = Math.max(0, round(worked - 40));
  // Four days of 12 hours make 48 worked, 16 daily and 8 weekly overtime: regular hours are 32 if
  // daily overtime is enforced, otherwise 40.
  return {
    timeCardOrganizationEnforceDailyOverTime,
    weeklyRegularHours: round(worked - (timeCardOrganizationEnforceDailyOverTime ? daily : weekly)),
    weeklyOverTimeHours: weekly,
    enforceDailyOverTimeHours: daily,
    weeklyHolidayHours: 0,
    weeklyOnCallHours: sum((entry) => entry.onCallHrs),
    weeklyCallBackHours: sum((entry) => entry.callBackHrs),
  };
}
