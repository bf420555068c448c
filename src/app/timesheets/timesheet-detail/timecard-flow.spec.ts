import type { TimecardDetail } from '../timecard-records';
import {
  firstMode,
  flowOf,
  footerOf,
  type FooterState,
  isOpen,
  isSubmitted,
} from './timecard-flow';

const report = 'UPLOAD_HOSPITAL_REPORT_VMS_TS';
const unsigned = 'UNSIGNED_AGENCY_TS';
const manual = 'AGENCY_TS_MANUAL_SIGN';
const digital = 'AGENCY_TS_DIGITAL_SIGN';

describe('a timecard', () => {
  it.each([
    { code: manual, entry: false, upload: false, flow: { policy: manual, manualEntry: true } },
    { code: null, entry: false, upload: true, flow: { policy: report, manualEntry: false } },
    { code: null, entry: true, upload: false, flow: { policy: unsigned, manualEntry: true } },
    { code: null, entry: true, upload: true, flow: { policy: null, upload: true } },
    {
      code: null,
      entry: false,
      upload: false,
      flow: { policy: null, manualEntry: true, upload: true },
    },
    { code: 'NEW_CODE', entry: true, upload: false, flow: { policy: unsigned } },
  ])('with $code, entry $entry and upload $upload is completed as $flow', (row) => {
    expect(flowOf(row.code, { manualEntry: row.entry, upload: row.upload })).toMatchObject(
      row.flow,
    );
  });

  it.each([
    { policy: unsigned, segment: 'missing', hasEntries: false, status: null, mode: 'INPUT' },
    { policy: unsigned, segment: 'missing', hasEntries: true, status: 'SAVED', mode: 'VIEW' },
    { policy: unsigned, segment: 'missing', hasEntries: false, status: 'REJECTED', mode: 'VIEW' },
    { policy: null, segment: 'missing', hasEntries: false, status: 'REJECTED', mode: 'INPUT' },
    { policy: null, segment: 'pending', hasEntries: false, status: null, mode: 'VIEW' },
  ] as const)('opens in $mode: $policy, $segment, $status, entries $hasEntries', (row) => {
    const { policy, segment, hasEntries, status: payrollStatusId, mode } = row;
    expect(firstMode({ policy }, { segment, hasEntries, payrollStatusId })).toBe(mode);
  });

  it.each([
    { finalSubmitted: true, payrollStatusId: 'SUBMITTED', expected: true },
    { finalSubmitted: true, payrollStatusId: null, expected: true },
    { finalSubmitted: true, payrollStatusId: 'REJECTED', expected: false },
    { finalSubmitted: false, payrollStatusId: null, expected: false },
  ])('$payrollStatusId, final $finalSubmitted, is submitted: $expected', (row) => {
    expect(isSubmitted(row as unknown as TimecardDetail)).toBe(row.expected);
  });

  it.each([
    [{ billingStatusId: null, payrollStatusId: 'SAVED' }, true],
    [{ billingStatusId: 'BILLED', payrollStatusId: 'SAVED' }, false],
    [{ billingStatusId: 'MISSING', payrollStatusId: 'APPROVED' }, false],
  ])('of %o can be changed: %s', (status, open) => {
    const permissions = { manualEntry: true, upload: false };
    expect(isOpen(status as TimecardDetail, permissions)).toBe(open);
  });
});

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

describe('the buttons below a timecard', () => {
  it.each<[string, Partial<FooterState>]>([
    ['Save Progress', { mode: 'INPUT' }],
    ['Upload Timecard / Edit, Finalize & Submit', {}],
    ['View/Upload Timecard / Edit, Finalize & Submit', { hasDocument: true }],
    ['Upload Timecard / Edit, (Finalize & Submit)', { isFinishable: false }],
    ['Back, Upload More', { view: 'UPLOAD' }],
    ['Save Progress', { ...under(unsigned), mode: 'INPUT' }],
    ['Edit, Finalize & Submit', under(unsigned)],
    ['Edit, (Finalize & Submit)', { ...under(unsigned), isIncomplete: true }],
    ['Edit, Supervisor', under(digital)],
    ['Edit, (Supervisor)', { ...under(digital), isIncomplete: true }],
    ['Approve & Sign', { ...under(digital), isApproveAndSign: true }],
    ['Edit, Print, (Upload)', { ...under(manual), isIncomplete: true }],
    ['Upload Timecard', { ...under(report), mode: 'INPUT' }],
    ['Upload More, Finalize & Submit', { ...under(report), hasDocument: true }],
    ['(View Signed Timecard)', { ...under(digital), segment: 'pending' }],
    ['View Signed Timecard', { ...under(manual), segment: 'approved', hasDocument: true }],
    ['View Uploads', { segment: 'approved', hasDocument: true }],
    ['Back', { segment: 'approved', view: 'UPLOAD' }],
    ['', { ...under(unsigned), segment: 'pending' }],
    ['', { ...under(report), segment: 'approved' }],
  ])('shows "%s" for %o', (buttons, state) => {
    expect(shown(state)).toBe(buttons);
  });
});
