import { labelOf, professions, specialties } from './data/masters.ts';
import type { ShiftOrder } from './data/shifts.ts';
import { type Call, Refusal, type Routes, found } from './service.ts';

const service = '/mobile-prn-service/v1';

const order = ({ world, params }: Call): ShiftOrder =>
  found(
    world.shifts.find((each) => String(each.orderId) === params.order),
    'shift',
  );

/** The per-diem service: a candidate's steps, and how matters stand with a shift. */
export const perDiemRoutes: Routes = {
  [`GET ${service}/candidate/:candidate/dashboard/steps`]: ({ candidate }) => candidate.prnSteps,

  [`GET ${service}/candidate/:candidate/orders/:order/prnSubmittalStatus`]: (call) => {
    const { status, candidates } = order(call);
    const own = candidates.get(call.candidate.id);
    return {
      orderStatus: status,
      submittalStatus: own?.status ?? null,
      clientRequested: own?.clientRequested ? 'Yes' : 'No',
    };
  },

  [`GET ${service}/candidate/:candidate/orders/:order/ordercandidatedetails`]: (call) => {
    const { candidates, facility, ...shift } = order(call);
    if (shift.offeringId !== call.candidate.offeringId) {
      throw new Refusal(409, 'no.matching.specialty', 'Your specialty does not match this shift.');
    }
    return {
      ...facility,
      ...shift,
      candOrderStatusCode: candidates.get(call.candidate.id)?.status ?? null,
    };
  },

  [`GET ${service}/prn/shift/order/:order/message`]: (call) => {
    const { shiftDate, shift, professionId, specialtyId, facility } = order(call);
    return {
      shiftDate,
      shift,
      profession: labelOf(professions, professionId),
      specialty: labelOf(specialties, specialtyId),
      client: facility.clientName,
    };
  },

  [`GET ${service}/mobileprn/master/candidates/:candidate/preferred/clients/filter`]: ({
    world,
    candidate,
  }) =>
    world.facilities
      .filter((each) => candidate.preferredFacilities.includes(each.clientId))
      .map((each) => ({ value: each.clientId, label: each.clientName })),
};
