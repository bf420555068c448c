/*
 * Carries a per-diem shift from request or offer to booking, and back to open. State lives in two
 * places that must change together: the order's own `status` and the candidate's entry in
 * `order.candidates`. An action first checks its required fields, then finds the order, then tests
 * the state, and writes last, so that a refusal changes nothing. A request leads from OPEN to
 * CONFIRMATION_PENDING and a confirmed offer to SCHEDULED, while declining, withdrawing and
 * cancelling lead back to OPEN.
 */
import type {
  PrnConfirmTemplateRequest,
  ShiftCancelRequest,
  ShiftOfferDecision,
  ShiftRequestBody,
  ShiftWithdrawRequest,
} from '../src/app/perdiem/shift-records.ts';
import type { ShiftOrder } from './data/shifts.ts';
import { type Call, inWords, Refusal, require, type Routes } from './service.ts';
import { bookedShift, confirmationOf, orderAt, orderOf, templateOf } from './shift-orders.ts';

const service = '/mobile-prn-service/v1';

/**
 * One error object serves every throw, so its stack trace points here and not to the action that
 * refused.
 */
const gone = new Refusal(409, 'shift.not.available', 'This shift is no longer available.');

/** An offer or request that still waits for an answer, or the refusal that anybody else gets. */
function pending(order: ShiftOrder, { candidate }: Call): void {
  // A candidate without a place on the order gets '' here, which is not a pending status, and so
  // the same refusal.
  const status = order.candidates.get(candidate.id)?.status ?? '';
  const isPending = ['CANDIDATE_CONFIRMED', 'CLIENT_CONFIRMED', 'SCHEDULED'].includes(status);
  if (order.status === 'CLOSED' || !isPending) throw gone;
}

const ownOrder = (call: Call<{ orderCandidateId: number | null }>) =>
  orderAt(call.world, call.candidate, call.body.orderCandidateId);

/** What a candidate does with per-diem shifts: ask, answer, withdraw, cancel. */
export const shiftActionRoutes: Routes = inWords({
  [`POST ${service}/candidate/:candidate/orders/search/openshifts/status/count`]: ({
    world,
    candidate,
    body,
  }: Call<{ searchDateRange: string[] }>) => {
    const [day = ''] = body.searchDateRange;
    // Orders without a place for the candidate yield undefined, which neither count below
    // includes.
    const statuses = world.shifts
      .filter((each) => each.shiftDate === day && each.status !== 'CLOSED')
      .map((each) => each.candidates.get(candidate.id)?.status);
    return [
      {
        orderDate: day,
        pending: statuses.filter((each) => each === 'SCHEDULED').length,
        requested: statuses.filter((each) => each === 'CANDIDATE_CONFIRMED').length,
      },
    ];
  },

  [`GET ${service}/prn/shift/:order/confirmation/details`]: (call) => confirmationOf(orderOf(call)),

  [`POST ${service}/candidate/:candidate/prnconfirmtemplate`]: (
    call: Call<PrnConfirmTemplateRequest>,
  ) => {
    require(call.body, 'offeringId', 'orderId');
    // `orderOf` reads the order from the path, but here its number comes in the body, so the
    // params are replaced for that one lookup.
    const params = { order: String(call.body.orderId) };
    return templateOf(orderOf({ ...call, params }), call.candidate);
  },

  'POST /mobile-prn-service/v2/candidate/:candidate/order/:order/requestshift': (
    call: Call<ShiftRequestBody>,
  ) => {
    require(call.body, 'date', 'initials', 'fullName', 'bodyData');
    const order = orderOf(call);
    // Since the request itself moves the order on from OPEN, a second request for the same shift
    // is refused here.
    if (order.status !== 'OPEN') throw gone;
    order.status = 'CONFIRMATION_PENDING';
    const own = { status: 'CANDIDATE_CONFIRMED', clientRequested: false };
    order.candidates.set(call.candidate.id, own);
  },

  [`POST ${service}/prn/shift/confirm`]: (call: Call<ShiftOfferDecision>) => {
    require(call.body, 'date', 'initials', 'fullName', 'hourlyPay', 'shiftId');
    const order = ownOrder(call);
    pending(order, call);
    // SCHEDULED on the order means booked, while as a candidate's status it still waits for an
    // answer. The candidate's status for a booking is CONFIRMED.
    order.status = 'SCHEDULED';
    order.candidates.set(call.candidate.id, { status: 'CONFIRMED', clientRequested: true });
    return true;
  },

  [`POST ${service}/prn/shift/decline`]: (call: Call<ShiftOfferDecision>) => {
    require(call.body, 'reason');
    const order = ownOrder(call);
    pending(order, call);
    // The place is deleted rather than marked, so the reopened shift can be offered to this
    // candidate again.
    order.candidates.delete(call.candidate.id);
    order.status = 'OPEN';
  },

  [`POST ${service}/prn/shift/withdraw`]: (call: Call<ShiftWithdrawRequest>) => {
    require(call.body, 'reason', 'dateTime');
    const order = ownOrder(call);
    pending(order, call);
    order.candidates.delete(call.candidate.id);
    order.status = 'OPEN';
  },

  [`POST ${service}/prn/shift/cancelOrWithdraw`]: (call: Call<ShiftCancelRequest>) => {
    require(call.body, 'reason', 'details');
    const order = ownOrder(call);
    // Only a confirmed booking can be cancelled. Unlike a withdrawal it keeps the place, as
    // CANCELLED: the shift reopens, but stays among the candidate's own orders and is not listed
    // to them as open.
    if (order.candidates.get(call.candidate.id)?.status !== 'CONFIRMED') throw gone;
    order.candidates.set(call.candidate.id, { status: 'CANCELLED', clientRequested: false });
    order.status = 'OPEN';
  },

  [`DELETE ${service}/prn/shift/ordercandidate/:place/delete`]: ({ world, candidate, params }) => {
    // Only the candidate's place goes; the status of the order stays as it is.
    orderAt(world, candidate, params.place).candidates.delete(candidate.id);
  },

  [`GET ${service}/candidate/:candidate/orders/:order/ordercandidatedetails`]: bookedShift,

  // Nobody waits for these three.
  [`POST ${service}/prn/shift/cancel/attempt/orders/:order/notifications`]: () => undefined,
  'POST /client-mobile-service/v1/ordercandidates/order/:order/autobackfill': () => undefined,
  'POST /prn-deal-sheet-service/v1/agencies/:agency/candidates/:candidate/prn/dealsheet/order/:order/createdealsheet':
    () => undefined,
});
