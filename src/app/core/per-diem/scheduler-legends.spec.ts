import {
  SchedulerShiftStatuses,
  SchedulerShiftStatusesShort,
  shiftStatusRow,
} from './scheduler-legends';

it.each([
  ['SCHEDULED', 'Yes', 'Offered', 'Review Offer', 'View Offer'],
  ['SCHEDULED', 'No', 'Requested', 'Withdraw Shift', 'Withdraw'],
  ['CANCELLED', 'No', 'Cancelled', undefined, 'Remove'],
  ['OPEN', 'No', undefined, undefined, undefined],
])('shows a %s shift, offered by the facility: %s, as %s', (code, offered, label, long, short) => {
  const shift = { candOrderStatusCode: code, clientRequested: offered };
  const row = shiftStatusRow(shift, SchedulerShiftStatuses);
  expect(row?.label).toBe(label);
  expect(row?.buttonLabel).toBe(long);
  expect(shiftStatusRow(shift, SchedulerShiftStatusesShort)?.buttonLabel).toBe(short);
});
