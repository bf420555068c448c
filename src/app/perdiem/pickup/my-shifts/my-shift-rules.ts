import { ShiftStatus } from '@app/core/per-diem/per-diem-codes';
import { SchedulerLegends } from '@app/core/per-diem/scheduler-legends';
import type { Day } from '@app/ui/month-grid/month-days';
import type { DayDot } from '@app/ui/month-grid/month-grid.component';
import type { SchedulerShift } from '../../schedule-records';
import { type ShiftKind, shiftKind } from '../../shift-status-rules';

/** An offer that wasn't taken back may still be answered by phone for so long. */
const OFFER_DAYS = 30;

/** What lies behind, and was not worked, is of no use to anybody. */
export function isShown(
  { shiftDate, candOrderStatusCode }: SchedulerShift,
  { today, daysAgo }: { readonly today: Day; readonly daysAgo: (days: number) => Day },
): boolean {
  if (!shiftDate) return false;
  if (shiftDate >= today) return true;
  if (candOrderStatusCode === ShiftStatus.CLIENT_CONFIRMED) return shiftDate >= daysAgo(OFFER_DAYS);
  return [ShiftStatus.COMPLETED, ShiftStatus.CONFIRMED].some(
    (each) => each === candOrderStatusCode,
  );
}

const dots: readonly (readonly [ShiftKind, keyof typeof SchedulerLegends])[] = [
  ['offer', 'offered'],
  ['request', 'requested'],
  ['booked', 'confirmed'],
  ['cancelled', 'cancelled'],
];

/** One point for each way in which shifts of a day stand. */
export function dotsOf(shifts: readonly SchedulerShift[]): readonly DayDot[] {
  const kinds = new Set(shifts.map(shiftKind));
  return dots
    .filter(([kind]) => kinds.has(kind))
    .map(([, legend]) => {
      const { label, bgcolor } = SchedulerLegends[legend];
      return { name: label, classes: bgcolor };
    });
}

/** "Travel Assignment: Lakeside Hospital" */
export function titleOf({ jobType, clientName }: Partial<SchedulerShift>): string {
  const assignment = jobType ? `${jobType} Assignment` : 'Assignment';
  return clientName ? `${assignment}: ${clientName}` : assignment;
}
