import { formatDate, getDate } from '@app/core/calculations';
import { TimecardSegment, type TimecardWeeklyTotals } from './timecard-records';

/** "03/04/2026", whatever time and zone stand behind the day. */
export const shortDate = (day: string | null | undefined): string =>
  formatDate(getDate(day), 'MM/DD/YYYY') ?? '';

/** The day of a moment on this device's calendar. */
export const dayOfMoment = (moment: string | null | undefined): string =>
  formatDate(moment, 'MM/DD/YYYY') ?? '';

/** "Wed, Mar 4" */
export const dayName = (date: string | null | undefined): string =>
  formatDate(getDate(date), 'EEE, MMM d') ?? '';

const totals = new Intl.NumberFormat('en-US', {
  minimumFractionDigits: 2,
  maximumFractionDigits: 2,
});

/** A total of the week: "7.50", and "0" for nothing. */
export const totalHours = (hours: number | null | undefined): string =>
  hours ? totals.format(hours) : '0';

/** Hours of one day in a column of figures: "08.50", and nothing for none. */
export function formatTime(hours: number | null | undefined): string {
  if (!hours) return '';
  const [whole = '', fraction = ''] = String(hours).split('.');
  return `${whole.padStart(2, '0')}.${fraction.padEnd(2, '0')}`;
}

export function weekTotals(week: TimecardWeeklyTotals) {
  const isDaily = week.timeCardOrganizationEnforceDailyOverTime;
  const overtime = isDaily ? week.enforceDailyOverTimeHours : week.weeklyOverTimeHours;
  return [
    { label: 'Regular', hours: totalHours(week.weeklyRegularHours) },
    { label: 'Overtime', hours: totalHours(overtime) },
    { label: 'Holiday', hours: totalHours(week.weeklyHolidayHours) },
    { label: 'On Call', hours: totalHours(week.weeklyOnCallHours) },
    { label: 'Call Back', hours: totalHours(week.weeklyCallBackHours) },
  ];
}

/** What the last change of a timecard's payroll status was, in this group. */
export function changeText(segment: TimecardSegment, payrollStatusId?: string | null) {
  if (segment === TimecardSegment.Approved) return 'Approved on:';
  if (segment === TimecardSegment.Pending) return 'Submitted on:';
  return payrollStatusId === 'REJECTED' ? 'Declined on:' : undefined;
}
