import type { PrnSubmittalStatusRecord } from '@app/perdiem/shift-records';

/** What a notification about a per-diem shift leads to, as the shift stands by now. */
export type ShiftStep =
  | 'nothing'
  /** It is no longer available. */
  | 'refuse'
  /** The same, and then the candidate's schedule. */
  | 'refuse, then schedule'
  /** It is no longer available; there are others. */
  | 'open shifts'
  /** The candidate has it, or has asked for it. */
  | 'already yours'
  | 'booked shift'
  | 'offer'
  | 'schedule'
  /** The notification speaks of no certain shift: a search for some. */
  | 'search';

const PENDING = [
  'CLIENT_PRN_SHIFT_REQUEST',
  'CLIENT_CONFIRMED',
  'SCHEDULED',
  'CANDIDATE_CONFIRMED',
];

/** What the notification itself decides; none where it takes a look at how the shift stands. */
export function stepWithoutLook(status: string, isPast: boolean): ShiftStep | undefined {
  if (status === 'SHIFT_STARTING') return undefined;
  // A night shift goes on after midnight.
  if (status === 'CONFIRMED') return isPast ? undefined : 'booked shift';
  if (isPast) {
    if (status === 'CLIENT_CONFIRMED') return 'nothing';
    return status === 'SCHEDULED' ? 'open shifts' : 'refuse';
  }
  return PENDING.includes(status) ? undefined : 'search';
}

/** `now` is missing when the platform couldn't say. */
export function stepByLook(status: string, now: PrnSubmittalStatusRecord | undefined): ShiftStep {
  const { orderStatus, submittalStatus: own = '', clientRequested } = now ?? {};
  if (status === 'SHIFT_STARTING') return !now || own === 'CANCELLED' ? 'refuse' : 'booked shift';
  if (status === 'CONFIRMED') return own === 'CONFIRMED' ? 'booked shift' : 'refuse';
  const hasAsked = status === 'SCHEDULED';
  if (orderStatus === 'CLOSED') {
    if (!hasAsked) return 'refuse';
    return own === 'CONFIRMED' ? 'already yours' : 'open shifts';
  }
  if (hasAsked && ['WITHDRAWN', 'UNSCHEDULED'].includes(own)) return 'open shifts';
  if (!now) return 'refuse';
  switch (`${own} ${orderStatus}`) {
    case 'CLIENT_CONFIRMED CONFIRMATION_PENDING':
      return 'offer';
    case 'CANDIDATE_CONFIRMED CONFIRMATION_PENDING':
      return 'already yours';
    case 'SCHEDULED SCHEDULED':
      if (clientRequested === 'Yes') return 'offer';
      if (clientRequested === 'No') return 'schedule';
  }
  return own === 'CONFIRMED' ? 'already yours' : 'refuse, then schedule';
}
