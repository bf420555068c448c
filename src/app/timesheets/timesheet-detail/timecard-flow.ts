import {
  TimecardSegment,
  MobileTimesheetPolicyCode as Policy,
  type TimecardDetail,
} from '../timecard-records';

/** What the agency lets its candidates do with timecards of one kind. */
interface TimecardPermissions {
  readonly manualEntry: boolean;
  readonly upload: boolean;
}

/** How one timecard is completed. */
export interface TimecardFlow extends TimecardPermissions {
  /** None: hours are entered, documents may be added, and nobody certifies anything. */
  readonly policy: Policy | null;
}

export type TimecardMode = 'INPUT' | 'VIEW';

/** The platform names the policy; where it doesn't, the agency's permissions leave only one way, or both. */
export function flowOf(code: string | null, permissions: TimecardPermissions): TimecardFlow {
  if (code && code in Policy) return { ...permissions, policy: code as Policy, manualEntry: true };
  const { manualEntry, upload } = permissions;
  if (manualEntry === upload) return { policy: null, manualEntry: true, upload: true };
  const policy = upload ? Policy.UPLOAD_HOSPITAL_REPORT_VMS_TS : Policy.UNSIGNED_AGENCY_TS;
  return { ...permissions, policy };
}

/** Hours are entered here, and whatever is missing among them is asked for. */
export function checkIsManual({ policy }: Pick<TimecardFlow, 'policy'>): boolean {
  return policy !== null && policy !== Policy.UPLOAD_HOSPITAL_REPORT_VMS_TS;
}

/** Where the payroll waits for the candidate. */
const openStatuses = ['MISSING', 'SAVED', 'REJECTED'];

/** A declined timecard was submitted, too, and is open again. */
export function isSubmitted({ finalSubmitted, payrollStatusId }: TimecardDetail): boolean {
  return finalSubmitted && !openStatuses.includes(payrollStatusId ?? '');
}

/** Billed and paid timecards stay as they are. */
export function isOpen(
  { billingStatusId, payrollStatusId, timeSheetDocIds }: TimecardDetail,
  { manualEntry }: TimecardPermissions,
): boolean {
  const isUnbilled = !billingStatusId || billingStatusId === 'MISSING';
  const isUnpaid = !payrollStatusId || openStatuses.includes(payrollStatusId);
  return isUnbilled && isUnpaid && (manualEntry || Boolean(timeSheetDocIds?.length));
}

/** A timecard that holds something is shown first, an empty one is ready to be filled in. */
export function firstMode(
  { policy }: Pick<TimecardFlow, 'policy'>,
  timecard: {
    readonly segment: TimecardSegment;
    readonly payrollStatusId: string | null;
    readonly hasEntries: boolean;
  },
): TimecardMode {
  const isDeclined = policy !== null && timecard.payrollStatusId === 'REJECTED';
  const isSubmitted = timecard.segment !== TimecardSegment.Missing;
  return isSubmitted || isDeclined || timecard.hasEntries ? 'VIEW' : 'INPUT';
}
