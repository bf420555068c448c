import type { SchedulerShift } from '../../schedule-records';
import { dotsOf, isShown, titleOf } from './my-shift-rules';

const shift = (candOrderStatusCode: string, shiftDate?: string, clientRequested = 'No') =>
  ({ candOrderStatusCode, shiftDate, clientRequested }) as SchedulerShift;

const when = { today: '2026-03-31', daysAgo: () => '2026-03-01' };

it.each([
  { row: shift('SCHEDULED', '2026-03-31'), shown: true },
  { row: shift('SCHEDULED', '2026-03-30'), shown: false },
  { row: shift('CANCELLED', '2026-03-30'), shown: false },
  { row: shift('COMPLETED', '2025-12-01'), shown: true },
  { row: shift('CLIENT_CONFIRMED', '2026-03-01'), shown: true },
  { row: shift('CLIENT_CONFIRMED', '2026-02-28'), shown: false },
  { row: shift('CONFIRMED'), shown: false },
])('a $row.candOrderStatusCode shift of $row.shiftDate is listed: $shown', ({ row, shown }) => {
  expect(isShown(row, when)).toBe(shown);
});

it('a day has one point for each way in which its shifts stand', () => {
  const shifts = [
    shift('SCHEDULED', '', 'No'),
    shift('SCHEDULED', '', 'Yes'),
    shift('COMPLETED'),
    shift('CONFIRMED'),
  ];
  expect(dotsOf(shifts).map(({ name }) => name)).toEqual(['Offered', 'Requested', 'Confirmed']);
});

it.each([
  [{ jobType: 'Travel', clientName: 'Lakeside' }, 'Travel Assignment: Lakeside'],
  [{ jobType: null, clientName: 'Lakeside' }, 'Assignment: Lakeside'],
  [{ jobType: 'Travel' }, 'Travel Assignment'],
])('an assignment of which the platform tells %o is named', (row, title) => {
  expect(titleOf(row)).toBe(title);
});
