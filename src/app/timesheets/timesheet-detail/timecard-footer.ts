import { ICON_SIGNATURE } from '@app/core/app-icons';
import type { ButtonKind } from '@app/ui/custom-buttons/button-kinds';
import type { TimecardFlow, TimecardMode } from './timecard-flow';
import { TimecardSegment, MobileTimesheetPolicyCode as Policy } from '../timecard-records';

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
