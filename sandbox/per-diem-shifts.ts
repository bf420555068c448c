import type { SortingDto } from '../src/app/core/preference/job-preference.ts';
import type {
  ClientShiftSearchRequest,
  ClientShiftSummary,
  DeviceShiftPreference,
} from '../src/app/search/facility-records.ts';
import { filesOf } from './compliance.ts';
import type { Candidate } from './data/candidates.ts';
import {
  alertFrequencies,
  charting,
  jobTypes,
  labelOf,
  offerings,
  professions,
  shifts,
  specialties,
  states,
} from './data/masters.ts';
import { hourlyRateOf, shiftPayOf, shiftTypeOf } from './data/open-shifts.ts';
import type { ShiftOrder } from './data/shifts.ts';
import { distance, type Town } from './data/towns.ts';
import { homeOf, meets, townOf } from './job-search.ts';
import { type Call, nothing, type Routes } from './service.ts';
import type { World } from './world.ts';

const visitors = 'insecure/organizations/:organization';
const service = '/mobile-prn-service';

type Search = Call<ClientShiftSearchRequest>;

/** The place that is searched around; a candidate's home where the search names none. */
function middleOf({ body }: Search, candidate?: Candidate): Town | undefined {
  if (body.zipCodeDataId != null) return townOf(body.zipCodeDataId);
  return candidate && homeOf(candidate);
}

function matchingOrders({ world, body }: Search, middle: Town | undefined): ShiftOrder[] {
  return world.shifts.filter(
    (order) =>
      order.status === 'OPEN' &&
      meets(body.offeringIds, order.offeringId) &&
      meets(body.professionIds, order.professionId) &&
      meets(body.specialtyIds, order.specialtyId) &&
      meets(body.orgStateIds, order.facility.stateId) &&
      meets(body.shiftIds, shiftTypeOf(order)) &&
      meets(body.chartingIds, order.facility.chartingId) &&
      meets(body.clientNames, order.facility.clientName) &&
      (!body.shiftDate || order.shiftDate === body.shiftDate) &&
      (!body.cityName || order.facility.city === body.cityName) &&
      (!body.radius || !middle || distance(middle, order.facility) <= Number(body.radius)),
  );
}

/** Each specialty of a facility has a file of its own. */
export const hasApplied = (
  call: Pick<Call, 'world' | 'candidate'>,
  { clientId, specialtyId }: Pick<ClientShiftSummary, 'clientId' | 'specialtyId'>,
): boolean =>
  filesOf(call).some(
    ({ facility }) => facility?.clientId === clientId && facility.specialtyId === specialtyId,
  );

/** One row for each facility and specialty with open shifts. */
function summaries(call: Search, candidate?: Candidate): ClientShiftSummary[] {
  const middle = middleOf(call, candidate);
  const orders = Map.groupBy(
    matchingOrders(call, middle),
    (each) => `${each.facility.clientId} ${each.specialtyId}`,
  );
  return [...orders.values()].map((group) => {
    const offer = offerOf(group);
    return {
      ...offer,
      ...(call.body.otherJobTypesRequired ? otherJobTypes(call.world, offer) : {}),
      distance: middle ? distance(middle, offer) : null,
      displayMobileCompliance:
        candidate !== undefined && hasApplied({ world: call.world, candidate }, offer),
      favoriteClient: candidate?.favouriteFacilities.has(offer.clientId) ?? false,
    };
  });
}

/** What a facility offers in one specialty. */
export function offerOf(orders: readonly ShiftOrder[]) {
  const [{ facility, professionId, specialtyId, offeringId }] = orders as [ShiftOrder];
  const rates = orders.map(hourlyRateOf);
  const pay = orders.map(shiftPayOf);
  const [minRate, maxRate] = [Math.min(...rates), Math.max(...rates)];
  const types = [...new Set(orders.map(shiftTypeOf))].sort();
  return {
    clientId: facility.clientId,
    clientName: facility.clientName,
    hasClientImage: facility.hasClientImage,
    city: facility.city,
    state: facility.state,
    stateCode: facility.stateCode,
    latitude: facility.latitude,
    longitude: facility.longitude,
    professionId,
    profession: labelOf(professions, professionId),
    specialtyId,
    specialty: labelOf(specialties, specialtyId),
    minRate,
    maxRate,
    minShiftPay: Math.min(...pay),
    maxShiftPay: Math.max(...pay),
    regularPayRateRange: minRate === maxRate ? `$${minRate}` : `$${minRate} - $${maxRate}`,
    offeringId,
    jobTypeId: 'PERDIEM',
    shiftTypeNames: types.map((each) => labelOf(shifts, each)).join(', '),
    noOfShifts: orders.length,
  };
}

function otherJobTypes({ jobs }: World, offer: ReturnType<typeof offerOf>) {
  const has = (jobTypeId: string) =>
    jobs.some(
      (each) =>
        each.clientId === offer.clientId &&
        each.specialtyId === offer.specialtyId &&
        each.jobTypeId === jobTypeId,
    );
  return {
    travelJobPresent: has('TRAVEL'),
    localJobPresent: has('LOCAL'),
    staffJobPresent: has('PERM'),
    // Per diem is what the list shows already.
    prnJobPresent: false,
  };
}

function page(rows: readonly ClientShiftSummary[], paging: SortingDto): ClientShiftSummary[] {
  const { start, maxRowsToFetch, sortField, sortOrder } = paging;
  const compare = (a: ClientShiftSummary, b: ClientShiftSummary) => {
    if (sortField === 'allFacilities') return a.clientName.localeCompare(b.clientName);
    if (sortField === 'distance') return (a.distance ?? 0) - (b.distance ?? 0);
    return (a.maxRate ?? 0) - (b.maxRate ?? 0);
  };
  return rows.toSorted((a, b) => sortOrder * compare(a, b)).slice(start, start + maxRowsToFetch);
}

const attached = ({ candidate }: Call) =>
  [...candidate.shiftPreferences.values()].at(-1) ?? nothing();

/** Facilities with open shifts, and what a candidate or a device looks for among them. */
export const perDiemShiftRoutes: Routes = {
  [`POST ${service}/v2/candidate/:candidate/clientshifts`]: (call: Search) =>
    page(summaries(call, call.candidate), call.body.paginationSortingDto),
  [`POST ${service}/v2/candidate/:candidate/clientshifts/count`]: (call: Search) => ({
    prnCount: summaries(call, call.candidate).length,
  }),
  [`POST ${service}/v2/${visitors}/shifts`]: (call: Search) =>
    page(summaries(call), call.body.paginationSortingDto),
  [`POST ${service}/v2/${visitors}/shifts/count`]: (call: Search) => ({
    prnCount: summaries(call).length,
  }),

  [`GET ${service}/v1/${visitors}/master/shifts/preference/filter`]: () => ({
    offerings: offerings.map((each) => ({
      ...each,
      jobTypeIds: ['NURSING', 'ALLIED'].includes(each.value) ? ['PERDIEM'] : [],
    })),
    professions,
    specialties,
    prnClientStates: states.filter((each) => each.associatePRN),
    jobTypes,
    shifts,
    charting,
    candidateJobAlertSchedulerFrequencies: alertFrequencies,
  }),

  [`GET ${service}/v1/candidate/:candidate/shift/preferences`]: attached,
  [`GET ${service}/v1/candidate/:candidate/devices/:device/shift/preferences`]: ({
    candidate,
    params,
  }) => candidate.shiftPreferences.get(params.device ?? '') ?? nothing(),
  [`PATCH ${service}/v1/candidate/:candidate/devices/:device/shift/preferences`]: (call) => {
    const preference = attached(call);
    if (preference instanceof Response) return preference;
    call.candidate.shiftPreferences.set(call.params.device ?? '', preference);
    return preference;
  },
  [`POST ${service}/v1/candidate/:candidate/devices/:device/shift/preferences`]: ({
    candidate,
    params,
    body,
  }: Call<DeviceShiftPreference>) => {
    candidate.shiftPreferences.set(params.device ?? '', body);
    return body;
  },
  [`GET ${service}/v1/${visitors}/devices/:device/shift/preferences`]: ({ world, params }) =>
    world.device(params.device ?? '').shiftPreference ?? nothing(),
  [`POST ${service}/v1/${visitors}/devices/:device/shift/preferences`]: ({
    world,
    params,
    body,
  }: Call<DeviceShiftPreference>) => {
    world.device(params.device ?? '').shiftPreference = body;
    return body;
  },
};
