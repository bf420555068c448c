import { type ShiftStep, stepByLook, stepWithoutLook } from './shift-steps';

it.each<[string, boolean, ShiftStep | undefined]>([
  ['SHIFT_STARTING', true, undefined],
  ['SCHEDULED', true, 'open shifts'],
  ['CLIENT_CONFIRMED', true, 'nothing'],
  ['CONFIRMED', true, undefined],
  ['CONFIRMED', false, 'booked shift'],
  ['SCHEDULED', false, undefined],
  ['', false, 'search'],
])('%s, in the past: %s, leads to %s', (status, isPast, step) => {
  expect(stepWithoutLook(status, isPast)).toBe(step);
});

// How the candidate stands to the order, the order itself, and whether the facility asked.
type Now = readonly [string, string, ('Yes' | 'No')?];
it.each<[string, Now | undefined, ShiftStep]>([
  ['SHIFT_STARTING', ['CONFIRMED', 'SCHEDULED'], 'booked shift'],
  ['SHIFT_STARTING', ['CANCELLED', 'OPEN'], 'refuse'],
  ['SHIFT_STARTING', undefined, 'refuse'],
  ['CONFIRMED', ['CONFIRMED', 'CLOSED'], 'booked shift'],
  ['CONFIRMED', ['COMPLETED', 'CLOSED'], 'refuse'],
  ['SCHEDULED', ['CONFIRMED', 'CLOSED'], 'already yours'],
  ['SCHEDULED', ['SCHEDULED', 'CLOSED'], 'open shifts'],
  ['CLIENT_CONFIRMED', ['CONFIRMED', 'CLOSED'], 'refuse'],
  ['SCHEDULED', ['WITHDRAWN', 'OPEN'], 'open shifts'],
  ['CLIENT_CONFIRMED', ['WITHDRAWN', 'OPEN'], 'refuse, then schedule'],
  ['SCHEDULED', undefined, 'refuse'],
  ['CLIENT_CONFIRMED', ['CLIENT_CONFIRMED', 'CONFIRMATION_PENDING'], 'offer'],
  ['CLIENT_PRN_SHIFT_REQUEST', ['SCHEDULED', 'SCHEDULED', 'Yes'], 'offer'],
  ['SCHEDULED', ['SCHEDULED', 'SCHEDULED', 'No'], 'schedule'],
  ['CANDIDATE_CONFIRMED', ['CANDIDATE_CONFIRMED', 'CONFIRMATION_PENDING'], 'already yours'],
  ['CANDIDATE_CONFIRMED', ['CONFIRMED', 'SCHEDULED'], 'already yours'],
])('%s about a shift with %o leads to %s', (status, now, step) => {
  const [submittalStatus = '', orderStatus = '', clientRequested = 'No'] = now ?? [];
  expect(stepByLook(status, now && { submittalStatus, orderStatus, clientRequested })).toBe(step);
});
