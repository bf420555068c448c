import type { PrnSubmittalStatusRecord } from './shift-records';
import { shiftActionRule, shiftKind } from './shift-status-rules';

const listed = (status: string) => {
  const [candOrderStatusCode = '', clientRequested] = status.split(' ');
  return { candOrderStatusCode, clientRequested: clientRequested as 'Yes' | 'No' };
};

it.each([
  ['CANDIDATE_CONFIRMED No', 'request'],
  ['CANDIDATE_CONFIRMED Yes', 'request'],
  ['CLIENT_CONFIRMED Yes', 'offer'],
  ['CLIENT_CONFIRMED No', 'offer'],
  ['SCHEDULED Yes', 'offer'],
  ['SCHEDULED No', 'request'],
  ['SCHEDULED', 'request'],
  ['CONFIRMED No', 'booked'],
  ['COMPLETED Yes', 'booked'],
  ['CANCELLED No', 'cancelled'],
  ['CLOSED No', undefined],
])('a shift listed as %s is: %s', (status, kind) => {
  expect(shiftKind(listed(status))).toBe(kind);
});

const request = 'CANDIDATE_CONFIRMED No';
const offer = 'CLIENT_CONFIRMED Yes';

it.each([
  [request, 'CONFIRMATION_PENDING CANDIDATE_CONFIRMED No', 'withdraw'],
  [request, 'CONFIRMATION_PENDING CLIENT_CONFIRMED Yes', 'refuse'],
  [request, 'SCHEDULED SCHEDULED No', 'withdraw'],
  [request, 'CLOSED CANDIDATE_CONFIRMED No', 'refuse'],
  [request, 'SCHEDULED CONFIRMED No', 'booked'],
  [offer, 'SCHEDULED CONFIRMED Yes', 'booked'],
  [request, 'OPEN CANCELLED No', 'remove'],
  ['SCHEDULED No', 'SCHEDULED SCHEDULED No', 'withdraw'],
  ['SCHEDULED No', 'SCHEDULED SCHEDULED Yes', 'refuse'],
  [offer, 'CONFIRMATION_PENDING CLIENT_CONFIRMED Yes', 'review'],
  [offer, 'CLOSED CLIENT_CONFIRMED Yes', 'refuse'],
  ['SCHEDULED Yes', 'SCHEDULED SCHEDULED Yes', 'review'],
  ['SCHEDULED Yes', 'SCHEDULED SCHEDULED No', 'refuse'],
  ['CANCELLED No', 'OPEN CANCELLED No', 'remove'],
  ['CANCELLED No', 'CONFIRMATION_PENDING CANDIDATE_CONFIRMED No', undefined],
])('a tap on %s, now %s, leads to: %s', (status, current, action) => {
  const [orderStatus, submittalStatus, clientRequested] = current.split(' ');
  const now = { orderStatus, submittalStatus, clientRequested } as PrnSubmittalStatusRecord;
  expect(shiftActionRule(listed(status), now)).toBe(action);
});
