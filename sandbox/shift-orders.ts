/*
 * Finds shift orders and turns them into the records that the shift routes send. An order is found
 * either by its own number or by the number of the candidate's place on it, and both lookups end
 * in a 404 when nothing fits. `listed` builds the common view of a shift, and the details of a
 * booked shift extend that view with facility, compliance and fixed texts. Nothing here changes an
 * order, so these functions can be called in any order.
 */
import type {
  PrnConfirmTemplate,
  PrnShiftDetail,
  ShiftConfirmationDetails,
} from '../src/app/perdiem/shift-records.ts';
import { compliancePercent, filesOf } from './compliance.ts';
import type { Candidate } from './data/candidates.ts';
import { websiteOf } from './data/facilities.ts';
import {
  charting,
  labelOf,
  professions,
  shifts,
  specialties,
  traumaLevels,
} from './data/masters.ts';
import { hourlyRateOf, shiftTypeOf } from './data/open-shifts.ts';
import type { ShiftOrder } from './data/shifts.ts';
import { type Call, found, Refusal } from './service.ts';
import type { World } from './world.ts';

/**
 * A status without an entry here has no text, and `listed` then sends null for it.
 */
const statusTexts: Readonly<Record<string, string>> = {
  CANDIDATE_CONFIRMED: 'Candidate Confirmed',
  CLIENT_CONFIRMED: 'Client Confirmed',
  SCHEDULED: 'Scheduled',
  CONFIRMED: 'Confirmed',
  COMPLETED: 'Completed',
  CANCELLED: 'Cancelled',
};

/** The order that the path names. */
export const orderOf = ({ world, params }: Call): ShiftOrder =>
  found(
    world.shifts.find((each) => String(each.orderId) === params.order),
    'shift',
  );

/** A candidate's place on an order has a number of its own; without a place there is none. */
function placeOn(order: ShiftOrder, { id }: Candidate): number | null {
  // Built from both ids, so it needs no storage: order 123 and candidate 7 give 1230007. It stays
  // unique only while candidate ids are below 10,000.
  return order.candidates.has(id) ? order.orderId * 10_000 + id : null;
}

/** The order on which the candidate holds this place. */
export function orderAt(world: World, candidate: Candidate, orderCandidateId: unknown): ShiftOrder {
  // The number arrives as text from a path and as a number or null from a body, so it is converted
  // before comparing. Empty values match nothing. Since the place is worked out for this
  // candidate, somebody else's number is not found either.
  const own = world.shifts.find(
    (each) => placeOn(each, candidate) === Number(orderCandidateId) && Boolean(orderCandidateId),
  );
  return found(own, 'shift of yours');
}

/** Every list of shifts tells this of one. */
export function listed(order: ShiftOrder, candidate: Candidate) {
  // An open shift has no entry for the candidate; its status fields are then null and
  // `clientRequested` is 'No'.
  const own = order.candidates.get(candidate.id);
  return {
    orderId: order.orderId,
    orderCandidateId: placeOn(order, candidate),
    shiftId: order.orderId + 50_000,
    clientId: order.facility.clientId,
    clientName: order.facility.clientName,
    state: order.facility.state,
    profession: labelOf(professions, order.professionId),
    specialty: labelOf(specialties, order.specialtyId),
    rate: rateOf(order),
    diffRate: shiftTypeOf(order) === 3 ? 6 : null,
    shiftName: order.shift,
    shiftType: labelOf(shifts, shiftTypeOf(order)),
    shiftDate: order.shiftDate,
    orderStatusCode: order.status,
    candOrderStatusCode: own?.status ?? null,
    candOrderStatus: own ? (statusTexts[own.status] ?? null) : null,
    clientRequested: own?.clientRequested ? 'Yes' : 'No',
  };
}

/**
 * An order without a rate is sent as 0. `listed` can use this constant although it stands above,
 * because it is read only when the function runs.
 */
const rateOf = (order: ShiftOrder) => (order.hasNoRate ? 0 : hourlyRateOf(order));

/**
 * `payRateId` is derived from the order's number, so the same order gives the same id on every
 * call: order 12 gives 90012.
 */
export function confirmationOf(order: ShiftOrder): ShiftConfirmationDetails {
  return {
    offeringId: order.offeringId,
    subOfferingId: null,
    hourlyPay: rateOf(order),
    payRateId: order.orderId + 90_000,
    clientName: order.facility.clientName,
    clientCity: order.facility.city,
    profession: labelOf(professions, order.professionId),
    specialty: labelOf(specialties, order.specialtyId),
  };
}

export function templateOf(
  order: ShiftOrder,
  { firstName, lastName }: Candidate,
): PrnConfirmTemplate {
  const { clientName, city, state } = order.facility;
  const row = (name: string, value: string) =>
    `<tr style="vertical-align:top"><td style="padding:4px 12px 4px 0">${name}</td><td style="padding:4px 0"><b>${value}</b></td></tr>`;
  // Turns 2024-05-09 into 05/09/2024; text in another form would pass through unchanged.
  const date = order.shiftDate.replace(/(\d+)-(\d+)-(\d+)/, '$2/$3/$1');
  // The row for the rate is dropped when the order has none, so that the confirmation does not
  // promise $0.00.
  return {
    headerData: '<p>Per Diem Shift Confirmation</p>',
    bodyData: `<p>This confirms the shift below for <b>${firstName} ${lastName}</b>.</p>
      <table>${row('Facility', clientName)}${row('Place', `${city}, ${state}`)}${row('Date', date)}
      ${row('Shift', order.shift)}${row('Unit', labelOf(specialties, order.specialtyId))}
      ${order.hasNoRate ? '' : row('Rate', `$${rateOf(order).toFixed(2)}/HR`)}</table>
      <p>Please arrive 15 minutes early and bring your badge. The facility's notice for a cancellation applies.</p>`,
    footerData: '<p>Electronically signed</p>',
    documentNamingConvention: `Shift_${order.orderId}`,
  };
}

/**
 * Keyed by shift type; for a type that is not listed, the booked shift gets an empty start time.
 */
const startTimes: Readonly<Record<number, string>> = {
  1: '07:00:00',
  2: '15:00:00',
  3: '19:00:00',
};

/** How much of the candidate's file for a shift's facility and specialty is complete, 0 to 100. */
export function complianceFor(
  { facility: { clientId }, specialtyId }: ShiftOrder,
  call: Pick<Call, 'world' | 'candidate'>,
): number {
  // Facility and specialty must both match, since one facility can have files for several
  // specialties. Files without a facility are passed over.
  const file = filesOf(call).find(
    ({ facility }) => facility?.clientId === clientId && facility.specialtyId === specialtyId,
  );
  // No file for this pair counts as nothing complete, not as an error.
  return file ? compliancePercent(file) : 0;
}

/** A booked shift with everything that the candidate should know of the facility. */
export function bookedShift(call: Call): Omit<PrnShiftDetail, 'orderCandidateId'> {
  const order = orderOf(call);
  const { candidate } = call;
  const { facility } = order;
  // The offering must be the candidate's own, or the details are refused with a 409 even though
  // the order exists.
  if (order.offeringId !== candidate.offeringId) {
    throw new Refusal(409, 'no.matching.specialty', 'Your specialty does not match this shift.');
  }
  // Only lists name the id of the shift itself.
  const { candOrderStatusCode, ...shift } = { ...listed(order, candidate), shiftId: undefined };
  // The order of the spreads matters: fields of the shift win over those of the same name in the
  // facility, such as `clientName` and `state`, and the fields written out below win over both.
  // The hotline message and number are filled in only for an order with a `vmsId`.
  return {
    ...facility,
    ...shift,
    candOrderStatusCode: candOrderStatusCode ?? '',
    professionId: order.professionId,
    specialtyId: order.specialtyId,
    shiftStartTime: startTimes[shiftTypeOf(order)] ?? '',
    orderRate: rateOf(order),
    compliancePercent: complianceFor(order, call),
    clientPhone: facility.phone,
    webSite: websiteOf(facility),
    address1: facility.addressLine1,
    unitOfBeds: 24,
    patientRatio: '1:4',
    traumaLevel: labelOf(traumaLevels, facility.traumaLevelId),
    chartingSystemName: labelOf(charting, facility.chartingId),
    uniform: 'Navy blue scrubs',
    unitDescription: 'A calm unit with a dedicated charge nurse on every shift.',
    prnCancellationPolicy: 'Please cancel no later than 48 hours before the shift begins.',
    allowShiftCancellationForCandidate: true,
    candidatePRNShiftMinCancellationHrs: 48,
    reasons: ['Illness', 'Family emergency', 'Schedule conflict', 'Other'].map((label) => ({
      label,
    })),
    vmsId: order.vmsId ?? null,
    prnHotlineMessage: order.vmsId
      ? 'Your shift has been cancelled here. Please call the 24 hour hotline to tell the facility.'
      : null,
    prnHotlineNumber: order.vmsId ? '(555) 010-0199' : null,
    autoBackfillShift: true,
  };
}
