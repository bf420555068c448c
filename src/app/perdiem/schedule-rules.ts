import { ShiftStatus } from '@app/core/per-diem/per-diem-codes';
import { knownShiftTypes } from './availability-rules';
import type {
  AvailabilitySummaryDay,
  AvailabilitySummaryReply,
  SchedulerShift,
} from './schedule-records';

const settled: readonly string[] = [
  'CLOSED',
  ShiftStatus.CONFIRMED,
  ShiftStatus.COMPLETED,
  ShiftStatus.CANCELLED,
];

/** A closed order keeps the shifts that were settled on it; a request or offer that is still open is void. */
export function withoutVoidShifts(shifts: readonly SchedulerShift[]): SchedulerShift[] {
  return shifts.filter(
    (each) =>
      Boolean(each.jobId) ||
      each.orderStatusCode !== 'CLOSED' ||
      settled.includes(each.candOrderStatusCode),
  );
}

/** Only days that say something, and on them only the shift types that the app knows. */
export function meaningfulDays(
  days: readonly AvailabilitySummaryReply[],
): AvailabilitySummaryDay[] {
  return days
    .map((day) => ({ ...day, shiftTypes: knownShiftTypes(day.shiftTypes) }))
    .filter(
      ({ shiftTypes, unavailability, allDay }) =>
        shiftTypes.length > 0 || Boolean(unavailability?.length) || allDay,
    );
}
