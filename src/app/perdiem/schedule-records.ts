import type { AssignmentCard } from '../core/api/assignment-card.ts';

/** The period that is on screen. Days are "YYYY-MM-DD". */
export interface SchedulePeriod {
  readonly orderFromDate: string;
  readonly orderToDate: string;
  /** Assignments are wanted too. */
  readonly jobData: boolean;
}

/** One of the candidate's shifts, or an assignment among them. */
export interface SchedulerShift {
  readonly orderId: number;
  readonly orderCandidateId: number;
  readonly shiftId: number;
  readonly clientName: string;
  readonly profession: string;
  readonly specialty: string;
  readonly rate: number | null;
  readonly diffRate: number | null;
  readonly shiftName: string;
  /** "Days", "Mids", "Nights", "Weekends". */
  readonly shiftType?: string;
  readonly shiftDate?: string;
  /** A `ShiftStatus`, or "CLOSED". */
  readonly candOrderStatusCode: string;
  /** The same in words. Without it no status is shown. */
  readonly candOrderStatus?: string | null;
  readonly orderStatusCode: string;
  /** "Yes": the facility offered it. "No": the candidate asked for it. */
  readonly clientRequested: 'Yes' | 'No';
  /** These five only of an assignment. */
  readonly jobId?: number | null;
  /** "Travel" */
  readonly jobType?: string | null;
  readonly jobData?: unknown;
  readonly start?: string;
  readonly end?: string;
}

export interface SchedulerSearchRequest {
  /** One day, or the first and the last. */
  readonly searchDateRange: readonly string[];
  readonly clientIds: readonly (number | string)[];
  readonly shiftTypeIds: readonly (number | string)[];
  readonly openShift: boolean;
  readonly includeDisplayMobileCompliance: boolean;
}

/** What the schedule's calendar draws on a day, or over the days of an assignment. */
export interface SchedulerPlottingDay {
  readonly startDate: string;
  readonly endDate: string;
  readonly jobId?: number | null;
  readonly jobTypeId?: string | null;
  readonly clientName?: string | null;
  readonly orderId?: number | null;
  readonly statusCode?: string | null;
  readonly clientRequested?: 'Yes' | 'No' | null;
  readonly availability?: DayAvailability | null;
}

export interface DayAvailability {
  readonly date: string;
  /** "1" days, "2" mids, "3" nights. */
  readonly shiftTypes?: readonly string[] | null;
  /** Its entries, or only that there are some. */
  readonly unavailability?: readonly UnavailabilityEntry[] | boolean | null;
  readonly unavailabilityId?: number | null;
  readonly allDay: boolean;
  readonly code: 'AVAILABLE' | 'UNAVAILABLE' | null;
}

export interface SchedulerDayListing {
  readonly assignments?: readonly AssignmentCard[] | null;
  readonly availability?: DayAvailability | null;
  readonly myShifts?: readonly SchedulerShift[] | null;
  readonly openShifts?: readonly OpenShiftOfDay[] | null;
}

/** An open shift at a facility that the candidate is cleared for. */
export interface OpenShiftOfDay {
  readonly orderId: number;
  readonly orderCandidateId: number | null;
  readonly shiftId: number;
  readonly clientName: string;
  readonly profession: string;
  readonly specialty: string;
  /** US dollars for the shift. */
  readonly estimatedPay?: number | null;
  /** US dollars an hour. */
  readonly rate?: number | null;
  readonly shiftType: string;
  readonly shiftName: string;
  readonly startDate: string;
}

/** Whose availability, and for which days. */
export interface AvailabilityPeriod {
  readonly startFrom: string;
  readonly endTo: string;
}

export interface AvailabilityRow {
  readonly selectedDate?: string;
  readonly startDate?: string;
  readonly endDate?: string;
}

export interface AvailabilitySummaryDay {
  readonly date: string;
  /** "1" days, "2" mids, "3" nights. */
  readonly shiftTypes: readonly string[];
  readonly unavailability?: readonly UnavailabilityEntry[] | null;
  /** Unavailable for the whole day. */
  readonly allDay: boolean;
}

/** A day as the platform sends it. */
export type AvailabilitySummaryReply = Omit<AvailabilitySummaryDay, 'shiftTypes'> &
  Pick<DayAvailability, 'shiftTypes'>;

export interface UnavailabilityEntry {
  readonly unavailabilityId: number;
  /** None of an entry for the whole day. */
  readonly startTime: string | null;
  readonly endTime: string | null;
}
