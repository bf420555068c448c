import { ICON_SIGNATURE } from '@app/core/app-icons';
import type { ButtonKind } from '@app/ui/custom-buttons/button-kinds';
import {
  MobileTimesheetPolicyCode as Policy,
  type TimecardDetail,
  TimecardSegment,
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

/** Since the list was read, it may have been submitted on another device, or declined. */
export function segmentNow(
  listed: TimecardSegment,
  timecard: TimecardDetail | undefined,
): TimecardSegment {
  if (timecard?.payrollStatusId === 'REJECTED') return TimecardSegment.Missing;
  const isListedOpen = listed === TimecardSegment.Missing;
  return timecard && isListedOpen && isSubmitted(timecard) ? TimecardSegment.Pending : listed;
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

export type TimecardView = 'MANUAL' | 'UPLOAD';

/** What a tap on a button of the footer does. */
export type FooterAction =
  | 'save'
  | 'edit'
  | 'finalize'
  | 'upload'
  | 'showUploads'
  | 'hideUploads'
  | 'print'
  | 'uploadSigned'
  | 'askSupervisor'
  | 'approve'
  | 'openSigned';

interface FooterButton {
  readonly text: string;
  readonly type: ButtonKind;
  readonly action: FooterAction;
  readonly icon?: string;
  readonly isDisabled?: boolean;
}

/** What the buttons depend on. */
export interface FooterState {
  readonly flow: TimecardFlow;
  readonly segment: TimecardSegment;
  readonly mode: TimecardMode;
  readonly view: TimecardView;
  readonly isApproveAndSign: boolean;
  /** Some times are missing beside those that were entered. */
  readonly isIncomplete: boolean;
  /** There are hours, or a document in their place. */
  readonly isFinishable: boolean;
  readonly hasDocument: boolean;
}

type Row = readonly FooterButton[];

const button = (
  text: string,
  type: ButtonKind,
  action: FooterAction,
  isDisabled = false,
): FooterButton => ({ text, type, action, isDisabled });

const save = button('Save Progress', 'app-btn-primary-dark', 'save');
const edit = button('Edit', 'app-btn-primary-outline', 'edit');
const back = button('Back', 'app-btn-primary-outline', 'hideUploads');

/** The buttons below a timecard, row by row. */
export function footerOf(state: FooterState): readonly Row[] {
  if (state.segment !== TimecardSegment.Missing) return submitted(state);
  const { policy } = state.flow;
  if (policy === Policy.UPLOAD_HOSPITAL_REPORT_VMS_TS) return [report(state)];
  if (policy === null && state.view === 'UPLOAD') {
    return [[back, button('Upload More', 'app-btn-primary-dark', 'upload')]];
  }
  if (state.mode === 'INPUT') return [[save]];
  const { isIncomplete } = state;
  switch (policy) {
    case Policy.AGENCY_TS_MANUAL_SIGN:
      return [
        [
          edit,
          button('Print', 'app-btn-primary-light', 'print'),
          button('Upload', 'app-btn-primary-dark', 'uploadSigned', isIncomplete),
        ],
      ];
    case Policy.AGENCY_TS_DIGITAL_SIGN:
      return state.isApproveAndSign
        ? [[button('Approve & Sign', 'app-btn-primary-dark', 'approve')]]
        : [[edit, supervisor(isIncomplete)]];
    case Policy.UNSIGNED_AGENCY_TS:
      return [[edit, finalize(state)]];
    default:
      return state.flow.upload
        ? [[uploads(state)], [edit, finalize(state)]]
        : [[edit, finalize(state)]];
  }
}

function submitted({ flow, view, hasDocument }: FooterState): readonly Row[] {
  const { policy } = flow;
  if (view === 'UPLOAD') return [[back]];
  if (policy === null) {
    return [[button('View Uploads', 'app-btn-primary-light', 'showUploads', !hasDocument)]];
  }
  const isSigned =
    policy === Policy.AGENCY_TS_MANUAL_SIGN || policy === Policy.AGENCY_TS_DIGITAL_SIGN;
  const text = 'View Signed Timecard';
  return isSigned ? [[button(text, 'app-btn-primary-light', 'openSigned', !hasDocument)]] : [];
}

/** The facility's own report: without one there is nothing to finalize. */
function report({ hasDocument }: FooterState): Row {
  if (!hasDocument) {
    return [button('Upload Timecard', 'app-btn-primary-dark', 'upload')];
  }
  return [
    button('Upload More', 'app-btn-primary-outline', 'upload'),
    button('Finalize & Submit', 'app-btn-primary-dark', 'finalize'),
  ];
}

function finalize({ isFinishable, isIncomplete }: FooterState): FooterButton {
  const isDisabled = !isFinishable || isIncomplete;
  return button('Finalize & Submit', 'app-btn-primary-dark', 'finalize', isDisabled);
}

function uploads({ hasDocument }: FooterState): FooterButton {
  return hasDocument
    ? button('View/Upload Timecard', 'app-btn-primary-light', 'showUploads')
    : button('Upload Timecard', 'app-btn-primary-light', 'upload');
}

const supervisor = (isDisabled: boolean): FooterButton => ({
  ...button('Supervisor', 'app-btn-primary-dark-with-image', 'askSupervisor', isDisabled),
  icon: ICON_SIGNATURE,
});
