import { type FooterState, footerOf } from './timecard-footer';

const usual: FooterState = {
  flow: { policy: null, manualEntry: true, upload: true },
  segment: 'missing',
  mode: 'VIEW',
  view: 'MANUAL',
  isApproveAndSign: false,
  isIncomplete: false,
  isFinishable: true,
  hasDocument: false,
};
const under = (policy: FooterState['flow']['policy']) => ({
  flow: { policy, manualEntry: true, upload: true },
});

/** Rows are parted by "/"; what can't be tapped stands in brackets. */
const shown = (state: Partial<FooterState>) =>
  footerOf({ ...usual, ...state })
    .map((row) => row.map(({ text, isDisabled }) => (isDisabled ? `(${text})` : text)).join(', '))
    .join(' / ');

const unsigned = under('UNSIGNED_AGENCY_TS');
const digital = under('AGENCY_TS_DIGITAL_SIGN');
const manual = under('AGENCY_TS_MANUAL_SIGN');
const report = under('UPLOAD_HOSPITAL_REPORT_VMS_TS');

describe(footerOf.name, () => {
  it.each<[string, Partial<FooterState>]>([
    ['Save Progress', { mode: 'INPUT' }],
    ['Upload Timecard / Edit, Finalize & Submit', {}],
    ['View/Upload Timecard / Edit, Finalize & Submit', { hasDocument: true }],
    ['Upload Timecard / Edit, (Finalize & Submit)', { isFinishable: false }],
    ['Back, Upload More', { view: 'UPLOAD' }],
    ['Save Progress', { ...unsigned, mode: 'INPUT' }],
    ['Edit, Finalize & Submit', unsigned],
    ['Edit, (Finalize & Submit)', { ...unsigned, isIncomplete: true }],
    ['Edit, Supervisor', digital],
    ['Edit, (Supervisor)', { ...digital, isIncomplete: true }],
    ['Approve & Sign', { ...digital, isApproveAndSign: true }],
    ['Edit, Print, (Upload)', { ...manual, isIncomplete: true }],
    ['Upload Timecard', { ...report, mode: 'INPUT' }],
    ['Upload More, Finalize & Submit', { ...report, hasDocument: true }],
    ['(View Signed Timecard)', { ...digital, segment: 'pending' }],
    ['View Signed Timecard', { ...manual, segment: 'approved', hasDocument: true }],
    ['View Uploads', { segment: 'approved', hasDocument: true }],
    ['Back', { segment: 'approved', view: 'UPLOAD' }],
    ['', { ...unsigned, segment: 'pending' }],
    ['', { ...report, segment: 'approved' }],
  ])('shows "%s" for %o', (buttons, state) => {
    expect(shown(state)).toBe(buttons);
  });
});
