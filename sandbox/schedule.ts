/*
 * Answers what a candidate's calendar and the page for picking up shifts ask for, and stores
 * stated availability and saved filters. Shifts come from the shared `world.shifts`, split into
 * the candidate's own orders and the open ones they could take; an order with a place for the
 * candidate is never in the second group. The handlers narrow these by date and shape them through
 * `listed`, so that views agree on a shift's basic fields. Availability is a map on the candidate
 * from day to statement, and the handlers at the end change it in place, which the calendar routes
 * then read.
 */
import type { AvailabilityEvent } from '../src/app/core/per-diem/per-diem-codes.ts';
import type {
  AvailabilityPeriod,
  AvailabilitySummaryDay,
  DayAvailability,
  SchedulePeriod,
  SchedulerDayListing,
  SchedulerPlottingDay,
  SchedulerSearchRequest,
  SchedulerShift,
} from '../src/app/perdiem/schedule-records.ts';
import type {
  OpenShiftDayCount,
  OpenShiftPreferences,
  SavedSearchCriteria,
} from '../src/app/perdiem/shift-records.ts';
import { unavailable } from './data/availability.ts';
import type { Candidate } from './data/candidates.ts';
import { jobTypes, labelOf } from './data/masters.ts';
import { shiftPayOf, shiftTypeOf, shiftTypesOf } from './data/open-shifts.ts';
import type { ShiftOrder } from './data/shifts.ts';
import { type Call, inWords, nothing, require, type Routes } from './service.ts';
import { listed } from './shift-orders.ts';

const service = '/mobile-prn-service/v1';
const availabilities = `${service}/candidateavailability`;

type Search = Call<SchedulerSearchRequest>;
type OpenShiftFilter = Pick<SchedulerSearchRequest, 'clientIds' | 'shiftTypeIds'>;

/**
 * Both ends belong to the range, and a range of one day means that day alone. An empty range
 * becomes '' to '', which no real date fits.
 */
const within = (day: string, [first = '', last = first]: readonly string[]) =>
  first <= day && day <= last;

/** What is the candidate's, but for requests and offers that came to nothing. */
function ownOrders({ world, candidate }: Call): ShiftOrder[] {
  // A closed order stays only if the candidate's own status is one of the three settled ones:
  // closed with CONFIRMED is kept, closed with SCHEDULED is dropped. An order that is not closed
  // needs no more than a place for the candidate.
  return world.shifts.filter((order) => {
    const own = order.candidates.get(candidate.id);
    const isSettled = ['CONFIRMED', 'COMPLETED', 'CANCELLED'].includes(own?.status ?? '');
    return own && (order.status !== 'CLOSED' || isSettled);
  });
}

/** At facilities where the candidate is cleared, and in the candidate's own profession. */
function openOrders({ world, candidate, body }: Call<OpenShiftFilter>): ShiftOrder[] {
  // Until the candidate's file is complete there are no open shifts for them, whatever the filter
  // says.
  if (!candidate.prnSteps.fileCompleted) return [];
  // An empty filter list lets every order through; otherwise one matching id is enough. Both sides
  // are turned into text, so that 2 and '2' count as equal.
  const chosen = (list: readonly unknown[], ...ids: readonly number[]) =>
    list.length === 0 || ids.some((id) => list.map(String).includes(String(id)));
  // Leaving out orders on which the candidate already has a place keeps a shift from showing up
  // twice where own and open orders are joined. A candidate without `professionIds` gets none.
  return world.shifts.filter(
    (order) =>
      order.status === 'OPEN' &&
      candidate.generalInformation.professionIds?.includes(order.professionId) &&
      !order.candidates.has(candidate.id) &&
      candidate.preferredFacilities.includes(order.facility.clientId) &&
      chosen(body.clientIds, order.facility.clientId) &&
      chosen(body.shiftTypeIds, ...shiftTypesOf(order)),
  );
}

/**
 * Null means that nothing was stated for the day, which differs from being unavailable. Shift
 * types win over unavailability: with at least one the day is AVAILABLE and `allDay` is false,
 * even if hours are blocked too. With none, a single unavailability without a start time makes it
 * UNAVAILABLE for the whole day.
 */
function availabilityOn(day: string, { availability }: Candidate): DayAvailability | null {
  const stated = availability.get(day);
  if (!stated) return null;
  const { shiftTypes, unavailability } = stated;
  const isFree = shiftTypes.length > 0;
  return {
    date: day,
    shiftTypes,
    unavailability: unavailability.length > 0 ? unavailability : null,
    unavailabilityId: unavailability[0]?.unavailabilityId ?? null,
    allDay: !isFree && unavailability.some((each) => !each.startTime),
    code: isFree ? 'AVAILABLE' : 'UNAVAILABLE',
  };
}

/**
 * Overlap is enough, so an assignment from 2024-03-01 to 2024-05-31 is found for the range
 * 2024-05-30 to 2024-06-02.
 */
const assignmentsWithin = (
  { assignments }: Candidate,
  [first = '', last = first]: readonly string[],
) => assignments.filter((each) => each.startDate <= last && first <= each.endDate);

/**
 * Without a `searchDateRange` the range is empty and no dated shift is found.
 */
const openWithin = (call: Call<OpenShiftPreferences>) =>
  openOrders(call).filter((each) => within(each.shiftDate, call.body.searchDateRange ?? []));

/** Open shifts as the page for picking them up lists them, with the filter that it keeps. */
const pickUpRoutes: Routes = {
  [`POST ${service}/candidate/:candidate/orders/search/openshifts/count`]: (
    call: Call<OpenShiftPreferences>,
  ): OpenShiftDayCount[] => {
    // The map keeps days in the order in which they first turn up among the shifts; they are not
    // sorted by date.
    const days = new Map<string, ShiftOrder[]>();
    for (const order of openWithin(call)) {
      days.set(order.shiftDate, [...(days.get(order.shiftDate) ?? []), order]);
    }
    return [...days].map(([orderDate, orders]) => {
      // Shifts of type 2 go into the 8 hour count and all others into the 12 hour count: five
      // orders with two of type 2 give 2 and 3.
      const mids = orders.filter((each) => shiftTypeOf(each) === 2).length;
      const [count8Hrs, count12Hrs] = [mids, orders.length - mids];
      return { orderDate, count8Hrs, count10Hrs: 0, count12Hrs, countOthers: 0 };
    });
  },

  [`POST ${service}/candidate/:candidate/orders/openshift/search`]: (
    call: Call<OpenShiftPreferences>,
  ) => {
    const orders = openWithin(call);
    const { start = 0, maxRowsToFetch = 20 } = call.body.paginationSortingDto ?? {};
    const records = orders.slice(start, start + maxRowsToFetch).map((order) => {
      const shift = listed(order, call.candidate);
      return {
        ...shift,
        facilityName: shift.clientName,
        payRate: shift.rate,
        estimatedPay: shiftPayOf(order),
        shift: shift.shiftName,
      };
    });
    // `count` is the total before paging, and `nextStart` is not capped by it. With 45 orders, a
    // start of 40 and 20 rows, five records come back with a `nextStart` of 60.
    return { count: orders.length, nextStart: start + maxRowsToFetch, records };
  },

  [`GET ${service}/filters/searchcriteria/savedfilter/:code`]: ({ candidate, params }) =>
    candidate.savedFilters.get(params.code ?? '') ?? nothing(),
  [`POST ${service}/filters/searchcriteria/:code`]: ({
    candidate,
    params,
    body,
  }: Call<SavedSearchCriteria>) => {
    require(body, 'searchName', 'filter');
    const rows = candidate.savedFilters.get(params.code ?? '') ?? [];
    // An id from the body is kept; without one the first filter under a code gets 4401, the second
    // 4402.
    const saved = { ...body, id: body.id ?? 4401 + rows.length };
    // A known id replaces its row in place, an unknown one is added at the end.
    const isNew = rows.every((each) => each.id !== saved.id);
    const others = rows.map((each) => (each.id === saved.id ? saved : each));
    candidate.savedFilters.set(params.code ?? '', isNew ? [...rows, saved] : others);
    return saved;
  },
};

/** A candidate's schedule and the days on which they can work. */
export const scheduleRoutes: Routes = inWords({
  ...pickUpRoutes,
  [`POST ${service}/candidate/:candidate/scheduler/plotting`]: (
    call: Search,
  ): SchedulerPlottingDay[] => {
    const { candidate, body } = call;
    const orders = [...ownOrders(call), ...(body.openShift ? openOrders(call) : [])]
      .filter((each) => within(each.shiftDate, body.searchDateRange))
      .map((each) => ({ ...listed(each, candidate), status: each.status }));
    // Days with stated availability but no shift. Days with a shift are left out because the
    // shift's own entry already carries the availability.
    const silent = [...candidate.availability.keys()].filter(
      (day) => within(day, body.searchDateRange) && !orders.some((each) => each.shiftDate === day),
    );
    // Three kinds of entry share one list and are told apart by their fields: a `jobId` marks an
    // assignment, an `orderId` a shift, and neither a day with availability alone.
    return [
      ...assignmentsWithin(candidate, body.searchDateRange).map((each) => ({
        startDate: each.startDate,
        endDate: each.endDate,
        jobId: each.jobId,
        jobTypeId: each.jobTypeId,
        clientName: each.clientName,
      })),
      ...orders.map((each) => ({
        startDate: each.shiftDate,
        endDate: each.shiftDate,
        orderId: each.orderId,
        statusCode: each.candOrderStatusCode ?? each.status,
        clientRequested: each.clientRequested,
        availability: availabilityOn(each.shiftDate, candidate),
      })),
      ...silent.map((day) => ({
        startDate: day,
        endDate: day,
        availability: availabilityOn(day, candidate),
      })),
    ];
  },

  [`POST ${service}/candidate/:candidate/scheduler/listing`]: (
    call: Search,
  ): SchedulerDayListing => {
    const { candidate, body } = call;
    // This view is about one day, so a later end of the range is ignored.
    const [day = ''] = body.searchDateRange;
    const ofDay = (order: ShiftOrder) => order.shiftDate === day;
    return {
      assignments: assignmentsWithin(candidate, [day]),
      availability: availabilityOn(day, candidate),
      myShifts: ownOrders(call)
        .filter(ofDay)
        .map((each) => listed(each, candidate) as SchedulerShift),
      openShifts: (body.openShift ? openOrders(call) : []).filter(ofDay).map((each) => ({
        ...listed(each, candidate),
        startDate: each.shiftDate,
        estimatedPay: shiftPayOf(each),
      })),
    };
  },

  // All of them: the app leaves out what came to nothing.
  [`POST ${service}/prn/shift/schedular/list`]: ({
    world,
    candidate,
    body,
  }: Call<SchedulePeriod>) => [
    ...world.shifts
      .filter((each) => each.candidates.has(candidate.id))
      .filter((each) => within(each.shiftDate, [body.orderFromDate, body.orderToDate]))
      .map((each) => listed(each, candidate)),
    ...(body.jobData
      ? assignmentsWithin(candidate, [body.orderFromDate, body.orderToDate])
      : []
    ).map((each) => ({
      jobData: true,
      jobId: each.jobId,
      jobType: labelOf(jobTypes, each.jobTypeId),
      clientName: each.clientName,
      start: each.startDate,
      end: each.endDate,
    })),
  ],

  // `allDay` follows the same rule as in `availabilityOn`; change both together, or the summary
  // and the calendar will disagree about a day.
  [`POST ${availabilities}/candidate/calendar-availabilities/summary`]: ({
    candidate,
    body,
  }: Call<AvailabilityPeriod>): AvailabilitySummaryDay[] =>
    [...candidate.availability]
      .filter(([day]) => within(day, [body.startFrom, body.endTo]))
      .map(([date, { shiftTypes, unavailability }]) => ({
        date,
        shiftTypes,
        unavailability,
        allDay: shiftTypes.length === 0 && unavailability.some((each) => !each.startTime),
      })),

  [`POST ${availabilities}/createcandidateavailabilityUnavailability`]: ({
    candidate,
    body,
  }: Call<AvailabilityEvent[]>) => {
    // Events are checked and stored one by one, so those before a refused event stay stored. For
    // two events on the same day the later one counts.
    for (const event of body) {
      require(event, 'code', 'selectedDate', 'candidateId');
      const { selectedDate, shiftTypeIds } = event;
      const isFree = event.code === 'AVAILABLE';
      // The new statement replaces the day's old one as a whole, so a day called AVAILABLE loses
      // its unavailability. Any other code counts as unavailable.
      const stated = isFree
        ? { shiftTypes: shiftTypeIds.map(String), unavailability: [] }
        : unavailable();
      candidate.availability.set(selectedDate ?? '', stated);
    }
    return true;
  },

  [`DELETE ${availabilities}/date/shift-types/candidate-availabilities`]: ({
    candidate,
    body,
  }: Call<{ shiftTypes: string[]; selectedDate: string }>) => {
    const stated = candidate.availability.get(body.selectedDate);
    if (!stated) return;
    const given = body.shiftTypes.map(String);
    const shiftTypes = stated.shiftTypes.filter((each) => !given.includes(each));
    // A day with nothing left must lose its entry, because an empty one would be read as
    // UNAVAILABLE instead of as not stated.
    if (shiftTypes.length + stated.unavailability.length === 0) {
      candidate.availability.delete(body.selectedDate);
    } else candidate.availability.set(body.selectedDate, { ...stated, shiftTypes });
  },

  [`POST ${availabilities}/remove`]: ({ candidate, body }: Call<number[]>) => {
    // The map is changed while it is walked. That works because setting an existing key keeps its
    // position and deleting the current one does not disturb the rest.
    for (const [day, stated] of candidate.availability) {
      const unavailability = stated.unavailability.filter(
        (each) => !body.includes(each.unavailabilityId),
      );
      if (stated.shiftTypes.length + unavailability.length > 0) {
        candidate.availability.set(day, { ...stated, unavailability });
      } else candidate.availability.delete(day);
    }
  },
});
