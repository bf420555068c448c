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

/** How a timecard is completed; one without a code follows the agency's permissions. */
export const MobileTimesheetPolicyCode = {
  /** The facility's own report is photographed; no hours are entered. */
  UPLOAD_HOSPITAL_REPORT_VMS_TS: 'UPLOAD_HOSPITAL_REPORT_VMS_TS',
  UNSIGNED_AGENCY_TS: 'UNSIGNED_AGENCY_TS',
  /** The supervisor signs on the candidate's phone. */
  AGENCY_TS_DIGITAL_SIGN: 'AGENCY_TS_DIGITAL_SIGN',
  /** The manager signs on paper, which is photographed. */
  AGENCY_TS_MANUAL_SIGN: 'AGENCY_TS_MANUAL_SIGN',
} as const;
export type MobileTimesheetPolicyCode =
  (typeof MobileTimesheetPolicyCode)[keyof typeof MobileTimesheetPolicyCode];

/** Hour totals of the week, computed by the platform. */
export interface TimecardWeeklyTotals {
  readonly weeklyRegularHours?: number | null;
  readonly weeklyOverTimeHours?: number | null;
  /** In place of the overtime above where it is counted by the day. */
  readonly enforceDailyOverTimeHours?: number | null;
  readonly weeklyHolidayHours?: number | null;
  readonly weeklyOnCallHours?: number | null;
  readonly weeklyCallBackHours?: number | null;
  /** Overtime is counted by the day; rest breaks are asked for then. */
  readonly timeCardOrganizationEnforceDailyOverTime?: boolean | null;
}

/** What the addresses of a timecard's calls are made of. */
export interface TimecardKey {
  readonly initiateTimecardId: number;
  readonly timecardDetailsId: number | null;
  /** None while the hours have never been saved. */
  readonly timecardDetailsMasterId: number | null;
  /** None for a per-diem timecard. */
  readonly jobId: number | null;
  readonly clientId: number | null;
  /** Of a per-diem timecard. */
  readonly payDate: string | null;
}

export interface TimecardDetail extends TimecardKey, TimecardWeeklyTotals {
  /** "PERDIEM", "TRAVEL", … */
  readonly jobTypeId: string | null;
  readonly facilityName: string;
  readonly timeSheetStartDate: string;
  readonly timeSheetEndDate: string | null;
  /** None or "MISSING" while it isn't billed. */
  readonly billingStatusId: string | null;
  /** "MISSING", "SAVED", "REJECTED", … */
  readonly payrollStatusId: string | null;
  readonly payrollLastModifiedDateTime?: string | null;
  readonly finalSubmitted: boolean;
  readonly mobileTimesheetPolicyCode: string | null;
  /** Markup. */
  readonly timeSheetPolicy?: string | null;
  /** The candidate may ask for another way to complete it. */
  readonly displayHelpButton: boolean;
  /** The last one is the current document. */
  readonly timeSheetDocIds?: readonly number[] | null;
  readonly timeEntries: readonly TimeEntry[] | null;
}

/** "HH:mm" on a clock of 24 hours. */
type TimeOfDay = string;

/** The times of an entry. Lunch begins with `lunchOut` and ends with `lunchIn`. */
export interface EntryTimes {
  readonly timeIn: TimeOfDay | null;
  readonly timeOut: TimeOfDay | null;
  readonly lunchOut: TimeOfDay | null;
  readonly lunchIn: TimeOfDay | null;
  readonly onCallTimeIn: TimeOfDay | null;
  readonly onCallTimeOut: TimeOfDay | null;
  readonly callBackTimeIn: TimeOfDay | null;
  readonly callBackTimeOut: TimeOfDay | null;
}

/** Times that are missing beside those that were entered; sent along with the entry. */
export interface MissingMarks {
  readonly highlightTimeIn?: boolean;
  readonly highlightTimeOut?: boolean;
  readonly highlightLunchOut?: boolean;
  readonly highlightLunchIn?: boolean;
  readonly highlightOnCallIn?: boolean;
  readonly highlightOnCallOut?: boolean;
  readonly highlightCallBackTimeIn?: boolean;
  readonly highlightCallBackTimeOut?: boolean;
}

/** Computed by the platform and sent back as they came. */
interface EntryHours {
  readonly regularHrs: number | null;
  readonly totalRegularHours: number | null;
  readonly totalHours: number | null;
  readonly onCallHrs: number | null;
  readonly callBackHrs: number | null;
  readonly gt8Hrs: number | null;
  readonly gt12Hrs: number | null;
  readonly holidayHours: number | null;
  readonly ptoHours: number | null;
  readonly orientationHours: number | null;
}

/** Passed through unread. */
interface EntryLinks {
  readonly uuid: string | null;
  readonly type: string | null;
  readonly entryType: string | null;
  readonly timeEntryType: string | null;
  readonly lateMiss: string | null;
  readonly charts: string | null;
  readonly perceptCharge: string | null;
  readonly clientDepartmentId: number | null;
  readonly checked: boolean;
}

/** "MISS": not taken; "NONE" and "LATE": taken. */
export type RestBreak = 'NONE' | 'MISS' | 'LATE';

/** One row of a day: the first holds the day's shift, each further one a call back. */
export interface TimeEntry extends EntryTimes, MissingMarks, EntryHours, EntryLinks {
  /** None on a row that was added here. */
  readonly id: number | null;
  /** Rows of one day carry the same text. */
  readonly date: string;
  /** Name of the weekday. */
  readonly day: string | null;
  readonly timecardDetailsId: number | null;
  readonly clientId: number | null;
  readonly noLunch?: boolean | null;
  readonly firstBreak: RestBreak | null;
  readonly secondBreak: RestBreak | null;
  /** The same on every row of the day. */
  readonly candidateComment: string | null;
  readonly mobileTimesheetPolicyCode: string | null;
  /** "MM/DD/YYYY HH:mm:ss", local to the device. */
  readonly submittedDateTime?: string | null;
  readonly isAdded?: boolean;
  /** Rest breaks taken, of two. */
  readonly activeRestBreak?: number;
}

/** The hours of a timecard as they are sent: every entry of every day. */
export type TimecardEntriesPayload = readonly TimeEntry[];

/** A document that was uploaded with a timecard. */
export interface TimecardDocument {
  readonly timesheetDocumentId: number;
  readonly documentName: string;
}

export interface SupervisorSignature {
  readonly managerName: string;
  readonly managerTitle: string;
}

/** The hours that a supervisor has signed. */
export interface TimecardApproveBody extends SupervisorSignature {
  readonly timeEntries: TimecardEntriesPayload;
}
