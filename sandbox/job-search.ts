import type { JobSearchRequest } from '../src/app/core/job-preference.ts';
import { type Place, facility, places } from './data/facilities.ts';
import type { Job } from './data/jobs.ts';

type Spot = Pick<Place, 'latitude' | 'longitude'>;

/** The sample people live in Milwaukee, next to the hospital. */
const home: Spot = facility(501);

/** Jobs that a search finds, all pages of them; criteria that it leaves empty don't count. */
export function matching(jobs: readonly Job[], search: Partial<JobSearchRequest>): Job[] {
  return jobs.filter(
    (job) => meetsLists(job, search) && meetsWishes(job, search) && liesThere(job, search),
  );
}

/** One page of what a search finds, in its order. */
export function page(jobs: readonly Job[], { sortingDto }: Partial<JobSearchRequest>): Job[] {
  const { start = 0, maxRowsToFetch = jobs.length, sortField } = sortingDto ?? {};
  const sorted = [...jobs].sort(orders[sortField ?? ''] ?? (() => 0));
  return sorted.slice(start, start + maxRowsToFetch);
}

export const milesFromHome = (job: Spot): number => Math.round(miles(home, job));

const orders: Readonly<Record<string, (one: Job, other: Job) => number>> = {
  billRate: (one, other) => other.weekly - one.weekly,
  distance: (one, other) => miles(home, one) - miles(home, other),
  postedDate: (one, other) => other.postedDate.localeCompare(one.postedDate),
};

export const meets = (wanted: readonly unknown[] | null | undefined, value: unknown) =>
  !wanted?.length || wanted.includes(value);

function meetsLists(job: Job, search: Partial<JobSearchRequest>): boolean {
  return (
    meets(search.offeringIds, job.offeringId) &&
    meets(search.professionIds, job.professionId) &&
    meets(search.specialtyIds, job.specialtyId) &&
    meets(search.jobTypeIds, job.jobTypeId) &&
    meets(search.orgStateIds, job.stateId) &&
    meets(search.shiftIds, job.shiftTypeId) &&
    meets(search.shiftTypeIds, job.shiftTypeId) &&
    meets(search.settingIds, job.settingId) &&
    meets(search.contractLengthIds, job.contractWeeks) &&
    meets(search.scheduledHoursIds, job.scheduledHrsPerWeek) &&
    meets(search.traumaLevelIds, job.traumaLevelId) &&
    meets(search.chartingIds, job.chartingId) &&
    meets(search.clientIds, job.clientId) &&
    meets(search.clientNames, job.clientName)
  );
}

function meetsWishes(job: Job, search: Partial<JobSearchRequest>): boolean {
  const [smallest, largest] = search.hospitalSize ?? [];
  const beds = job.facilityDetails.facilityBeds;
  return (
    job.startDate >= (search.jobStartDate ?? '') &&
    job.weekly >= (search.weeklyPay ?? 0) &&
    beds >= (smallest ?? 0) &&
    beds <= (largest ?? Infinity) &&
    (!search.firstTimeTraveler || job.firstTimeTraveler) &&
    (!search.relocation || Boolean(job.relocationPackage)) &&
    (!search.signOn || Boolean(job.signOnBonusDetails))
  );
}

function liesThere(job: Job, search: Partial<JobSearchRequest>): boolean {
  const radius = Number.parseFloat(String(search.radius ?? ''));
  if (radius > 0) {
    const centre = places.find((each) => each.zipcodeDataId === search.zipCodeDataId) ?? home;
    return miles(centre, job) <= radius;
  }
  return !search.cityName || job.city.toLowerCase() === search.cityName.trim().toLowerCase();
}

/** The distance as the crow flies. */
function miles(from: Spot, to: Spot): number {
  const radians = (degrees: number) => (degrees * Math.PI) / 180;
  const [one, other] = [radians(from.latitude), radians(to.latitude)];
  const chord =
    Math.sin((other - one) / 2) ** 2 +
    Math.cos(one) * Math.cos(other) * Math.sin(radians(to.longitude - from.longitude) / 2) ** 2;
  return 2 * 3959 * Math.asin(Math.sqrt(chord));
}
