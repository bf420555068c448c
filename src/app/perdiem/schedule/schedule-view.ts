import { getDate, isProvider } from '@app/core/calculations';
import type { PrnDashboardSteps } from '@app/profile/profile-sections';
import { dateOf, type Day, dayOf } from '@app/ui/month-grid/month-days';
import { addDays, endOfMonth, startOfMonth, startOfWeek } from 'date-fns';
import { statedAvailability } from '../availability-rules';
import type { SchedulerDayListing, SchedulerPlottingDay } from '../schedule-records';
import { shiftKind } from '../shift-status-rules';

/** How far a candidate has come on the way to per-diem work; it decides what the schedule shows. */
export type Standing = 'other profession' | 'per diem off' | 'not cleared' | 'cleared';

export function standingOf(of: {
  readonly offeringId: string | undefined;
  readonly isPerDiem: boolean;
  readonly steps: Partial<PrnDashboardSteps> | null | undefined;
}): Standing {
  if (of.offeringId === 'NONCLINICAL' || isProvider(of.offeringId)) return 'other profession';
  if (!of.isPerDiem) return 'per diem off';
  const isCleared = of.steps?.clientMarkedAsPreferred && of.steps.fileCompleted;
  return isCleared ? 'cleared' : 'not cleared';
}

/** Where the schedule opens, handed over by another screen. */
export interface ScheduleEntry {
  /** A day whose shifts are wanted. */
  readonly day?: Day;
  readonly openShifts?: boolean;
  /** The facility whose open shifts are wanted. */
  readonly clientId?: number;
}

/** From the query of its address; a day comes as "03/08/2026" or "2026-03-08", with or without a time. */
export function entryOf(query: Readonly<Record<string, string | undefined>>): ScheduleEntry {
  const { orderId, shiftDate, routeFrom } = query;
  if (!orderId) return { openShifts: routeFrom === 'openShifts' };
  const day = getDate(shiftDate);
  return day ? { day: dayOf(day) } : {};
}

/** The month with what its grid shows of the neighbouring ones. */
export function monthRange(day: Day): readonly [Day, Day] {
  const date = dateOf(day);
  return [dayOf(addDays(startOfMonth(date), -13)), dayOf(addDays(endOfMonth(date), 13))];
}

/** Sunday to Saturday. */
export function weekOf(day: Day): readonly Day[] {
  const sunday = startOfWeek(dateOf(day));
  return Array.from({ length: 7 }, (_, index) => dayOf(addDays(sunday, index)));
}

const covers = (row: SchedulerPlottingDay, day: Day) =>
  row.startDate <= day && day <= (row.endDate || row.startDate);

const isShift = (row: SchedulerPlottingDay) => Boolean(row.orderId) && !row.jobId;

/** What a tap on a day of the month opens; nothing where nothing is. */
export function openedBy(
  day: Day,
  rows: readonly SchedulerPlottingDay[],
  standing: Standing,
): 'availability' | 'week' | undefined {
  const ofDay = rows.filter((row) => covers(row, day));
  const isAvailability = ofDay.some((row) => statedAvailability(row.availability));
  if (standing !== 'cleared') return isAvailability ? 'availability' : undefined;
  if (isAvailability && !ofDay.some(isShift)) return 'availability';
  return ofDay.length > 0 ? 'week' : undefined;
}

/** What a day's list shows. A cancelled shift steps back as soon as there is anything else to take. */
export function shownOf(listing: SchedulerDayListing, { isOpenShiftActive = false } = {}) {
  const openShifts = isOpenShiftActive ? (listing.openShifts ?? []) : [];
  const own = listing.myShifts ?? [];
  const standing = own.filter((each) => shiftKind(each) !== 'cancelled');
  const shifts = openShifts.length + standing.length > 0 ? standing : own;
  const availability = statedAvailability(listing.availability);
  const assignments = listing.assignments ?? [];
  const count = assignments.length + shifts.length + openShifts.length;
  return { availability, assignments, shifts, openShifts, isEmpty: !availability && count === 0 };
}
