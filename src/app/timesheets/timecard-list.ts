/** How far a timecard has come; the list shows one group at a time. */
export const TimecardSegment = {
  Missing: 'missing',
  /** Shown as "In Review". */
  Pending: 'pending',
  /** Shown as "Completed". */
  Approved: 'approved',
} as const;
export type TimecardSegment = (typeof TimecardSegment)[keyof typeof TimecardSegment];

/** Reply of the dashboard call; a list may be missing or `null`. */
export interface TimesheetDashboard {
  readonly missingTravelLocalList?: readonly TimecardListItem[] | null;
  readonly missingPRNList?: readonly TimecardListItem[] | null;
  readonly pendingApprovalTravelLocalList?: readonly TimecardListItem[] | null;
  readonly pendingApprovalPRNList?: readonly TimecardListItem[] | null;
  readonly approvedTravelLocalList?: readonly TimecardListItem[] | null;
  readonly approvedPRNList?: readonly TimecardListItem[] | null;
  /** The candidate works per-diem shifts. */
  readonly prnCandidate?: boolean;
  /** The candidate works contracts. */
  readonly travelLocalCandidate?: boolean;
}

export interface TimecardListItem {
  /** The `initiateTimecardId` of the timecard itself. */
  readonly initiateTimeSheetId: number;
  readonly clientName: string;
  readonly timeSheetStartDate: string;
  /** The only date shown for a per-diem timecard. */
  readonly timeSheetEndDate: string | null;
  /** "REJECTED": declined, to be corrected. */
  readonly payrollStatusId: string | null;
  /** When it was declined, submitted or approved. */
  readonly payrollLastModifiedDateTime?: string | null;
  readonly timesheetSubmittedDate?: string | null;
  readonly declineReason?: string | null;
  /** None for a per-diem timecard. */
  readonly jobId: number | null;
  /** Of a per-diem timecard. */
  readonly orderId?: number | null;
}
