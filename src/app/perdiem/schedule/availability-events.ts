import { type AvailabilityEvent, emptyAvailability } from '@app/core/per-diem/per-diem-codes';
import type { Day } from '@app/ui/month-grid/month-days';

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
