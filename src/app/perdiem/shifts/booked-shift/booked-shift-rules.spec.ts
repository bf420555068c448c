import type { PrnShiftDetail } from '../../shift-records';
import { canBeCancelled, cancellationRoad, facilityDetailAddress } from './booked-shift-rules';

const shift = {
  candOrderStatusCode: 'CONFIRMED',
  shiftDate: '2026-03-08',
  shiftStartTime: '07:00:00',
  allowShiftCancellationForCandidate: true,
  candidatePRNShiftMinCancellationHrs: 24,
  reasons: [{ label: 'Illness' }],
} as unknown as PrnShiftDetail;

it.each<[string, Partial<PrnShiftDetail>, Date, boolean]>([
  ['booked and still to come', {}, new Date(2026, 2, 8, 6, 59), true],
  ['beginning just now', {}, new Date(2026, 2, 8, 7, 0), false],
  ['given as short as can be', { shiftStartTime: '7:00' }, new Date(2026, 2, 7), true],
  ['on a day written otherwise', { shiftDate: '03/08/2026' }, new Date(2026, 2, 7), true],
  ['without a time', { shiftStartTime: undefined }, new Date(2026, 2, 7), false],
  ['worked', { candOrderStatusCode: 'COMPLETED' }, new Date(2026, 2, 7), false],
  ['cancelled', { candOrderStatusCode: 'CANCELLED' }, new Date(2026, 2, 7), false],
])('knows whether a shift can be cancelled that is %s', (_, changes, now, expected) => {
  expect(canBeCancelled({ ...shift, ...changes }, now)).toBe(expected);
});

it.each<[string, Partial<PrnShiftDetail>, number, string]>([
  ['24:30 before', {}, 24.5, 'in time'],
  ['24:00 before', {}, 24, 'in time'],
  ['23:59 before', {}, 24 - 1 / 60, 'too late'],
  ['weeks before, without a notice', { candidatePRNShiftMinCancellationHrs: 0 }, 500, 'agency'],
  ['weeks before, without reasons', { reasons: [] }, 500, 'agency'],
  ['where the app may not', { allowShiftCancellationForCandidate: false }, 500, 'agency'],
])('knows the road of a cancellation %s', (_, changes, hoursBefore, road) => {
  // Hours that pass, not those of the clock: it changes in the night before this shift in the States.
  const now = new Date(new Date(2026, 2, 8, 7).getTime() - hoursBefore * 3_600_000);
  expect(cancellationRoad({ ...shift, ...changes }, now)).toBe(road);
});

it('leaves out what an address lacks', () => {
  const place = { address1: null, address2: 'Suite 4', city: 'Austin', state: '', zipcode: null };
  expect(facilityDetailAddress({ ...shift, ...place })).toBe('Suite 4, Austin');
  expect(facilityDetailAddress(shift)).toBe('');
});
