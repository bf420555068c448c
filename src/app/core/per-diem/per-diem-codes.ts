/** Where a per-diem shift stands, seen from the candidate. */
export const ShiftStatus = {
  COMPLETED: 'COMPLETED',
  CONFIRMED: 'CONFIRMED',
  OPEN: 'OPEN',
  OFFERED: 'OFFERED',
  CANCELLED: 'CANCELLED',
  REQUESTED: 'REQUESTED',
  CANDIDATE_CONFIRMED: 'CANDIDATE_CONFIRMED',
  CLIENT_CONFIRMED: 'CLIENT_CONFIRMED',
  /** Never from the server: a scheduled shift that the facility offered, as the calendar draws it. */
  SCHEDULED_Yes: 'SCHEDULED_Yes',
  /** Never from the server: a scheduled shift that the candidate asked for. */
  SCHEDULED_No: 'SCHEDULED_No',
  SCHEDULED: 'SCHEDULED',
  REOPEN: 'REOPEN',
} as const;
export type ShiftStatus = (typeof ShiftStatus)[keyof typeof ShiftStatus];

/** One day of a candidate's availability, as it is sent. */
export interface AvailabilityEvent {
  /** None for a new entry. */
  readonly id?: number | null;
  readonly code: 'AVAILABLE' | 'UNAVAILABLE' | null;
  /** "YYYY-MM-DD" */
  readonly selectedDate: string | null;
  /** Unavailable for the whole day. */
  readonly allDay: boolean;
  /** The shift types that the candidate is available for. */
  readonly shiftTypeIds: readonly string[];
  readonly candidateId: number;
}

export const emptyAvailability: AvailabilityEvent = {
  id: null,
  code: null,
  selectedDate: null,
  allDay: false,
  shiftTypeIds: [],
  candidateId: 0,
};
