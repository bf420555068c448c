import {
  type TimeField,
  type TimePlace,
  type TimecardDays,
  isLunch,
  timeFieldNames,
  timeFields,
  timeGroups,
} from './timecard-days';
import type { TimeEntry } from '../timecard-records';

/** Wanted beside those of its group that were entered. */
function isMissing(entry: TimeEntry, field: TimeField): boolean {
  if (entry[field] || (entry.noLunch && isLunch(field))) return false;
  const group = Object.values(timeGroups).find((each) => each.includes(field));
  return group?.some((other) => entry[other]) ?? false;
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
export function missingTimes(days: TimecardDays): readonly TimePlace[] {
  return days.flatMap(({ entries }, day) =>
    entries.flatMap((entry, row) =>
      timeFieldNames
        .filter((field) => entry[timeFields[field].mark])
        .filter((field) => field !== 'lunchIn' || entry.lunchOut)
        .map((field) => ({ day, row, field })),
    ),
  );
}
