import { type TimeField, type TimecardDays, timeFieldNames, timeFields } from './timecard-days';
import type { TimeEntry } from '../timecard-records';

/** A time that is wanted beside those that were entered, and where it stands. */
export interface MissingTime {
  readonly day: number;
  readonly row: number;
  readonly field: TimeField;
}

/** Times that only make sense together: with one entered, the others are missing. */
const groups: readonly (readonly TimeField[])[] = [
  ['timeIn', 'timeOut', 'lunchOut', 'lunchIn'],
  ['onCallTimeIn', 'onCallTimeOut'],
  ['callBackTimeIn', 'callBackTimeOut'],
];
const lunch: readonly TimeField[] = ['lunchOut', 'lunchIn'];

function isMissing(entry: TimeEntry, field: TimeField): boolean {
  if (entry[field] || (entry.noLunch && lunch.includes(field))) return false;
  return groups.some((group) => group.includes(field) && group.some((other) => entry[other]));
}

/**
 * Marks the missing times, and drops lunch times that don't count any more. While times are being entered
 * marks only go, so that nobody is told off for what comes next.
 */
export function markMissing(
  days: TimecardDays,
  { onlyClear = false }: { readonly onlyClear?: boolean } = {},
): TimecardDays {
  return days.map((day) => ({
    ...day,
    entries: day.entries.map((each) => {
      const entry = withoutLostLunch(each);
      const marks = timeFieldNames.map((field) => {
        const { mark } = timeFields[field];
        return [mark, isMissing(entry, field) && (!onlyClear || Boolean(entry[mark]))] as const;
      });
      return { ...entry, ...Object.fromEntries(marks) };
    }),
  }));
}

function withoutLostLunch(entry: TimeEntry): TimeEntry {
  if (entry.noLunch) return { ...entry, lunchOut: null, lunchIn: null };
  return entry.lunchOut ? entry : { ...entry, lunchIn: null };
}

/** The marked times. The end of a lunch is asked for once its start is known. */
export function missingTimes(days: TimecardDays): readonly MissingTime[] {
  return days.flatMap(({ entries }, day) =>
    entries.flatMap((entry, row) =>
      timeFieldNames
        .filter((field) => entry[timeFields[field].mark])
        .filter((field) => field !== 'lunchIn' || entry.lunchOut)
        .map((field) => ({ day, row, field })),
    ),
  );
}
