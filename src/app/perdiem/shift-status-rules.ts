import { ShiftStatus } from '@app/core/per-diem/per-diem-codes';
import type { SchedulerShift } from './schedule-records';
import type { PrnSubmittalStatusRecord } from './shift-records';

/** Who waits for whom: the candidate has asked for a shift, or is offered one, or matters are settled. */
export type ShiftKind = 'request' | 'offer' | 'booked' | 'cancelled';

/**
 * What can be done with a shift. "booked": the facility has confirmed it since it was listed; "refuse": it has
 * changed otherwise, and nothing can.
 */
type ShiftAction = 'withdraw' | 'review' | 'remove' | 'booked' | 'refuse';

type ListedStatus = Pick<SchedulerShift, 'candOrderStatusCode'> &
  Partial<Pick<SchedulerShift, 'clientRequested'>>;

const kinds: Readonly<Partial<Record<string, ShiftKind>>> = {
  [ShiftStatus.CANDIDATE_CONFIRMED]: 'request',
  [ShiftStatus.CLIENT_CONFIRMED]: 'offer',
  [ShiftStatus.CONFIRMED]: 'booked',
  [ShiftStatus.COMPLETED]: 'booked',
  [ShiftStatus.CANCELLED]: 'cancelled',
};

/** None for a shift that is closed. */
export function shiftKind(shift: ListedStatus): ShiftKind | undefined {
  if (shift.candOrderStatusCode !== ShiftStatus.SCHEDULED) return kinds[shift.candOrderStatusCode];
  return shift.clientRequested === 'Yes' ? 'offer' : 'request';
}

/** What the candidate can still answer, by the platform's newest word; none when it is too late. */
export function openQuestion(now: PrnSubmittalStatusRecord): 'request' | 'offer' | undefined {
  const { orderStatus, submittalStatus, clientRequested } = now;
  if (orderStatus === 'CONFIRMATION_PENDING') {
    if (submittalStatus === ShiftStatus.CANDIDATE_CONFIRMED) return 'request';
    return submittalStatus === ShiftStatus.CLIENT_CONFIRMED ? 'offer' : undefined;
  }
  const isScheduled =
    orderStatus === ShiftStatus.SCHEDULED && submittalStatus === ShiftStatus.SCHEDULED;
  if (!isScheduled) return undefined;
  return clientRequested === 'Yes' ? 'offer' : 'request';
}

export const ALREADY_BOOKED = 'You are already scheduled for this shift.';

export const isBooked = ({ submittalStatus }: PrnSubmittalStatusRecord) =>
  submittalStatus === ShiftStatus.CONFIRMED;

/** The candidate has asked for the shift, or got it already. */
export function isRequested(now: PrnSubmittalStatusRecord): boolean {
  return isBooked(now) || openQuestion(now) === 'request';
}

/** Neither the request nor the offer stands any more, and nothing came of it. */
export function isGivenUp({ submittalStatus }: PrnSubmittalStatusRecord): boolean {
  return [undefined, 'cancelled'].includes(shiftKind({ candOrderStatusCode: submittalStatus }));
}

/** What becomes of a tap on a shift that is not settled, once the platform has said how it stands now. */
export function shiftActionRule(
  shift: ListedStatus,
  now: PrnSubmittalStatusRecord,
): ShiftAction | undefined {
  const kind = shiftKind(shift);
  if (now.submittalStatus === ShiftStatus.CANCELLED) return 'remove';
  if (kind !== 'request' && kind !== 'offer') return undefined;
  if (isBooked(now)) return 'booked';
  if (openQuestion(now) !== kind) return 'refuse';
  return kind === 'request' ? 'withdraw' : 'review';
}
