import { labelOf, professions, specialties } from './data/masters.ts';
import type { Routes } from './service.ts';
import { orderOf } from './shift-orders.ts';

const service = '/mobile-prn-service/v1';

/** The per-diem service: a candidate's steps, and how matters stand with a shift. */
export const perDiemRoutes: Routes = {
  [`GET ${service}/candidate/:candidate/dashboard/steps`]: ({ candidate }) => candidate.prnSteps,

  [`GET ${service}/candidate/:candidate/orders/:order/prnSubmittalStatus`]: (call) => {
    const { status, candidates } = orderOf(call);
    const own = candidates.get(call.candidate.id);
    return {
      orderStatus: status,
      submittalStatus: own?.status ?? null,
      clientRequested: own?.clientRequested ? 'Yes' : 'No',
    };
  },

  [`GET ${service}/prn/shift/order/:order/message`]: (call) => {
    const { shiftDate, shift, professionId, specialtyId, facility } = orderOf(call);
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
