/*
 * Builds the timecards of two sample candidates, one with contract weeks and one with per-diem
 * shifts, in states from missing to approved. A common builder fills in defaults and makes one row
 * per day; small helpers supply the fields of the later states, and the masterId they bring makes
 * the builder give ids to the rows. All ids come from one counter, so the order of calls decides
 * the numbers. Dates are relative to today.
 */
import type {
  EntryTimes,
  MobileTimesheetPolicyCode,
  TimeEntry,
} from '../../src/app/timesheets/timecard-records.ts';
import { withHours } from '../timecard-hours.ts';
import { day, dayOf, daysFromNow } from './dates.ts';
import { facility } from './facilities.ts';

/** A document of a timecard, as it was uploaded or made here. */
export interface TimecardFile {
  readonly id: number;
  readonly name: string;
  readonly content: Blob;
  readonly comment: string;
}

/** The hours of one contract's week or of one per-diem shift, and how far they have come. */
export interface Timecard {
  readonly id: number;
  readonly candidateId: number;
  readonly clientId: number;
  /** Of a contract. */
  readonly jobId: number | null;
  /** Of a per-diem shift. */
  readonly orderId: number | null;
  readonly startDate: string;
  readonly endDate: string;
  readonly enforcesDailyOvertime: boolean;
  readonly policyText: string;
  policy: MobileTimesheetPolicyCode | null;
  entries: TimeEntry[];
  /** None until the hours are saved. */
  masterId: number | null;
  status: 'MISSING' | 'SAVED' | 'SUBMITTED' | 'REJECTED' | 'APPROVED';
  changedAt: string | null;
  submittedAt: string | null;
  declineReason: string | null;
  /** The candidate may ask for another way to complete it. */
  helpOffered: boolean;
  readonly documents: TimecardFile[];
  /** Who signed on the phone. */
  signedBy?: { readonly name: string; readonly title: string };
}

const noTimes: EntryTimes = {
  timeIn: null,
  timeOut: null,
  lunchOut: null,
  lunchIn: null,
  onCallTimeIn: null,
  onCallTimeOut: null,
  callBackTimeIn: null,
  callBackTimeOut: null,
};

/**
 * From 07:00 to 19:30 is 12.5 hours, and the lunch from 12:00 to 12:30 leaves 12; nightShift comes
 * to the same.
 */
const dayShift = { timeIn: '07:00', lunchOut: '12:00', lunchIn: '12:30', timeOut: '19:30' };
/** Ends on the next morning. */
const nightShift = {
  timeIn: '19:00',
  lunchOut: '00:30',
  lunchIn: '01:00',
  timeOut: '07:30',
};

/**
 * Shared by timecards, masterIds, row ids and uuids and never reset, so no number is given twice
 * while the module stays loaded. In the first run of sampleTimecards the first card uses row-40001
 * to row-40007 for its days and then 40008 for itself.
 */
let lastId = 40_000;

/**
 * The days from the first to the last one, each with its row, which has no id until it is saved; `shifts` are the times
 * of some of them.
 */
function emptyEntries(
  dates: readonly string[],
  clientId: number,
  shifts: Readonly<Record<number, Partial<EntryTimes>>> = {},
): TimeEntry[] {
  // Times are matched to dates by position, and spreading a missing shift adds nothing, so those
  // days keep their nulls. The weekday is read at local noon because a date without a time is
  // parsed as UTC midnight, which is still the previous day west of Greenwich.
  return dates.map((date, index) =>
    withHours({
      ...noTimes,
      ...shifts[index],
      id: null,
      date,
      day: new Date(`${date}T12:00`).toLocaleDateString('en-US', { weekday: 'long' }),
      timecardDetailsId: null,
      clientId,
      noLunch: false,
      firstBreak: null,
      secondBreak: null,
      candidateComment: null,
      mobileTimesheetPolicyCode: null,
      uuid: `row-${++lastId}`,
      type: 'REGULAR',
      entryType: null,
      timeEntryType: null,
      lateMiss: null,
      charts: null,
      perceptCharge: null,
      clientDepartmentId: null,
      checked: false,
      regularHrs: null,
      totalRegularHours: null,
      totalHours: null,
      onCallHrs: null,
      callBackHrs: null,
      gt8Hrs: null,
      gt12Hrs: null,
      holidayHours: null,
      ptoHours: null,
      orientationHours: null,
    }),
  );
}

type Given = Partial<Timecard> & {
  /**
   * Keyed by the position of the day, counted from 0: in a week 0 is Sunday and 2 is Tuesday, and
   * a per-diem shift has 0 alone.
   */
  readonly shifts?: Readonly<Record<number, Partial<EntryTimes>>>;
};

const policyText =
  '<p>Enter your hours by <b>Monday, 10 AM</b>. Lunch is unpaid. Ask your manager before you stay longer than planned.</p>';

function timecard(of: Given & Pick<Timecard, 'candidateId' | 'clientId' | 'startDate'>): Timecard {
  // Taken out here so that spreading given into the result doesn't put shifts on the timecard.
  const { shifts, ...given } = of;
  const dates = given.endDate ? datesBetween(given.startDate, given.endDate) : [given.startDate];
  const entries = emptyEntries(dates, given.clientId, shifts);
  // The spread of given comes last and overrides the defaults. A key that is present but undefined
  // would override too, so leave a key out to get its default.
  return {
    id: ++lastId,
    jobId: null,
    orderId: null,
    endDate: given.startDate,
    enforcesDailyOvertime: facility(given.clientId).stateCode === 'CA',
    policyText,
    policy: null,
    entries: given.masterId ? entries.map((each) => ({ ...each, id: ++lastId })) : entries,
    masterId: null,
    status: 'MISSING',
    changedAt: null,
    submittedAt: null,
    declineReason: null,
    helpOffered: false,
    documents: [],
    ...given,
  };
}

/** Sunday to Saturday, so many weeks ago. */
function week(ago: number) {
  // An offset from today: on a Wednesday getDay is 3, so week(1) runs from -10 to -4. Even on a
  // Sunday, week(1) ended the day before.
  const sunday = -new Date().getDay() - 7 * ago;
  return { startDate: day(sunday), endDate: day(sunday + 6) };
}

/**
 * Includes both ends. The end must not lie before the start and must be written as dayOf writes
 * it, because the loop stops on an exact match of the texts.
 */
function datesBetween(start: string, end: string): string[] {
  const dates = [start];
  while (dates.at(-1) !== end) {
    const next = new Date(`${dates.at(-1)}T12:00`);
    next.setDate(next.getDate() + 1);
    dates.push(dayOf(next));
  }
  return dates;
}

const at = (days: number) => daysFromNow(days, 10).toISOString();
const worked = { 1: dayShift, 2: dayShift, 4: dayShift };

/**
 * Draws a new masterId per call, so call it once for each timecard. The number is drawn before
 * timecard runs and is therefore lower than those of the rows.
 */
const submitted = (days: number): Partial<Timecard> => ({
  status: 'SUBMITTED',
  masterId: ++lastId,
  changedAt: at(days),
  submittedAt: at(days),
});
/**
 * Spread first, submitted loses its status and changedAt but keeps submittedAt two days earlier:
 * approved(-10) was submitted at -12.
 */
const approved = (days: number): Partial<Timecard> => ({
  ...submitted(days - 2),
  status: 'APPROVED',
  changedAt: at(days),
});
const declined = (days: number, declineReason: string): Partial<Timecard> => ({
  ...submitted(days - 1),
  status: 'REJECTED',
  changedAt: at(days),
  declineReason,
});

const travelNurse = (): Timecard[] => {
  const contract = { candidateId: 1001, clientId: 501, jobId: 9101 };
  const earlier = { candidateId: 1001, clientId: 510, jobId: 9103 };
  return [
    timecard({ ...contract, ...week(1), policy: 'UNSIGNED_AGENCY_TS' }),
    // The facility has told the hours: they come filled in, but nobody has saved them yet.
    timecard({
      ...contract,
      ...week(2),
      policy: 'AGENCY_TS_DIGITAL_SIGN',
      helpOffered: true,
      shifts: { 1: nightShift, 2: nightShift, 3: nightShift },
    }),
    timecard({ ...contract, ...week(3), policy: 'AGENCY_TS_MANUAL_SIGN', helpOffered: true }),
    timecard({
      ...contract,
      ...week(4),
      policy: 'UPLOAD_HOSPITAL_REPORT_VMS_TS',
      helpOffered: true,
    }),
    timecard({ ...earlier, ...week(5) }),
    timecard({
      ...contract,
      ...week(6),
      ...declined(-2, 'Lunch is missing on Tuesday. Please add it and send the week again.'),
      policy: 'UNSIGNED_AGENCY_TS',
      shifts: { 1: dayShift, 2: { timeIn: '07:00', timeOut: '19:30' }, 4: dayShift },
    }),
    timecard({
      ...contract,
      ...week(7),
      ...submitted(-3),
      policy: 'UNSIGNED_AGENCY_TS',
      shifts: { 1: nightShift, 2: nightShift, 5: nightShift },
    }),
    ...[8, 9, 10].map((ago) =>
      timecard({
        ...contract,
        ...week(ago),
        ...approved(4 - 7 * ago),
        policy: 'UNSIGNED_AGENCY_TS',
        shifts: worked,
      }),
    ),
  ];
};

/** The nurse's orders, by how many days ago she worked them. */
const workedOrders: Readonly<Record<number, number>> = {
  ...{ 1: 6041, 3: 6043, 4: 6044, 6: 6011, 8: 6048, 9: 6010, 16: 6056, 23: 6063 },
};

const perDiemNurse = (): Timecard[] => {
  // Odd days default to facility 502 and even ones to 503, which agrees with the orders in
  // shifts.ts, except for order 6043 three days ago, whose card passes 510 itself. A new day must
  // fit this rule or pass its clientId, and needs an entry in workedOrders, or its orderId is
  // null.
  const shift = (ago: number, given: Partial<Given>) =>
    timecard({
      candidateId: 1002,
      clientId: ago % 2 ? 502 : 503,
      orderId: workedOrders[ago] ?? null,
      startDate: day(-ago),
      ...given,
    });
  return [
    shift(1, { policy: 'UNSIGNED_AGENCY_TS' }),
    // Filled in like the week above.
    shift(3, { clientId: 510, policy: 'AGENCY_TS_DIGITAL_SIGN', shifts: { 0: nightShift } }),
    shift(4, { policy: 'AGENCY_TS_MANUAL_SIGN', helpOffered: true }),
    shift(6, { policy: 'UPLOAD_HOSPITAL_REPORT_VMS_TS' }),
    shift(8, {}),
    shift(9, { policy: 'UNSIGNED_AGENCY_TS', shifts: { 0: dayShift }, ...submitted(-7) }),
    shift(16, { policy: 'UNSIGNED_AGENCY_TS', shifts: { 0: nightShift }, ...approved(-10) }),
    shift(23, { policy: 'UNSIGNED_AGENCY_TS', shifts: { 0: dayShift }, ...approved(-17) }),
  ];
};

export const sampleTimecards = (): Timecard[] => [...travelNurse(), ...perDiemNurse()];
