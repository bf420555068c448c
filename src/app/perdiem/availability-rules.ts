import { isoDay } from '@app/core/calculations';
import { type AvailabilityEvent, emptyAvailability } from '@app/core/per-diem/per-diem-codes';
import type { Day } from '@app/ui/month-grid/month-days';
import type { DayAvailability, UnavailabilityEntry } from './schedule-records';

/** One entry for each day: free for these shift types, or without any for nothing at all. */
export function availabilityEvents(
  days: readonly Day[],
  shiftTypes: readonly string[] | undefined,
  candidateId: number,
): readonly AvailabilityEvent[] {
  const isAvailable = shiftTypes !== undefined && shiftTypes.length > 0;
  return days.map((selectedDate) => ({
    ...emptyAvailability,
    code: isAvailable ? 'AVAILABLE' : 'UNAVAILABLE',
    selectedDate,
    allDay: !isAvailable,
    shiftTypeIds: shiftTypes ?? [],
    candidateId,
  }));
}

/** What a candidate has said of one day. */
export interface StatedAvailability {
  /** "YYYY-MM-DD" */
  readonly day: string;
  /** "1" days, "2" mids, "3" nights. */
  readonly shiftTypes: readonly string[];
  /** Entries for the whole day. */
  readonly wholeDay: readonly number[];
  /** Unavailable for some hours only. */
  readonly hours: readonly UnavailabilityEntry[];
}

export const shiftTypeNames: Readonly<Record<string, string>> = {
  '1': 'Days',
  '2': 'Mids',
  '3': 'Nights',
};

/** Those that the app knows. The platform tells of others, too, and may write an id as a number. */
export const knownShiftTypes = (ids: readonly string[] | null | undefined): readonly string[] =>
  (ids ?? []).map(String).filter((id) => shiftTypeNames[id]);

/** None of a day of which nothing is said. The platform tells of an unavailability in a list or by a flag. */
export function statedAvailability(
  availability: DayAvailability | null | undefined,
): StatedAvailability | undefined {
  if (!availability?.date) return undefined;
  const { date, unavailability, unavailabilityId, allDay } = availability;
  const shiftTypes = knownShiftTypes(availability.shiftTypes);
  const entries = Array.isArray(unavailability)
    ? (unavailability as readonly UnavailabilityEntry[])
    : [];
  const hours = entries.filter((each) => !allDay && each.startTime && each.endTime);
  const ids = entries.filter((each) => !hours.includes(each)).map((each) => each.unavailabilityId);
  const isFlagged = (allDay || Boolean(unavailability)) && entries.length === 0;
  const wholeDay = ids.length === 0 && isFlagged && unavailabilityId ? [unavailabilityId] : ids;
  const isSilent = !allDay && shiftTypes.length + wholeDay.length + hours.length === 0;
  return isSilent ? undefined : { day: isoDay(date), shiftTypes, wholeDay, hours };
}
