import { formatDate } from '@app/core/calculations';
import { type TimeField, type TimecardDays, timeFields } from './timecard-days';

/** One time to be set, and where its wheel stands at first. */
export interface TimeStep {
  readonly row: number;
  readonly field: TimeField;
  readonly label: string;
  /** What is set already. */
  readonly value: string | null;
  /** "HH:mm" */
  readonly start: string;
  /** It begins where the time before it stands: taken over as it is, a shift would last 24 hours. */
  readonly hasToTurn: boolean;
}

/** The time on the same day that a time is likely to lie close to. */
const before: Readonly<Partial<Record<TimeField, TimeField>>> = {
  timeOut: 'timeIn',
  lunchOut: 'timeIn',
  lunchIn: 'lunchOut',
  onCallTimeOut: 'onCallTimeIn',
  callBackTimeOut: 'callBackTimeIn',
};

interface Place {
  readonly day: number;
  readonly row: number;
  readonly field: TimeField;
}

/**
 * Most shifts of a week are alike: the wheel begins at the same time of the last day that has one. Else it
 * begins at what was set just before, or at the present time.
 */
export function timeStep(days: TimecardDays, { day, row, field }: Place, now: Date): TimeStep {
  const entry = days[day]?.entries[row];
  const value = entry?.[field] || null;
  const ofDay = (index: number) => days[index]?.entries[0]?.[field];
  const earlier = days.map((_, index) => index).filter((index) => index < day);
  const later = days.map((_, index) => index).filter((index) => index > day);
  const alike = [...earlier.reverse(), ...later].map(ofDay).find(Boolean);
  const neighbour = before[field];
  const close = neighbour && entry?.[neighbour];
  const start = value ?? alike ?? close ?? formatDate(now, 'HH:mm');
  const hasToTurn = !value && start === close;
  return { row, field, label: timeFields[field].label, value, start, hasToTurn };
}

/** "19:30" as "07:30 pm". */
export function convertTo12HourFormat(time: string): string {
  const [hour = 0, minute = 0] = time.split(':').map(Number);
  const two = (value: number) => String(value).padStart(2, '0');
  return `${two(hour % 12 || 12)}:${two(minute)} ${hour < 12 ? 'am' : 'pm'}`;
}
