/*
 * Finds jobs for a search and cuts the result into pages. Callers run matching first, which keeps
 * the jobs that meet all criteria, and then page, which sorts and slices; counting needs only the
 * first step. Towns supply the coordinates, both for the search radius and for the distance from a
 * candidate's home.
 */
import type { JobSearchRequest } from '../src/app/core/preference/job-preference.ts';
import type { Candidate } from './data/candidates.ts';
import type { Job } from './data/jobs.ts';
import { distance, type Town, towns } from './data/towns.ts';
import { Refusal } from './service.ts';

export const townOf = (zipcodeDataId: number | null | undefined) =>
  towns.find((each) => each.zipcodeDataId === zipcodeDataId);

/**
 * Undefined when no zip is stored or the id is not among the towns; page then leaves the order
 * alone when asked for the closest jobs.
 */
export const homeOf = (candidate: Candidate): Town | undefined =>
  townOf(candidate.generalInformation.candidateContactDetails?.zipcodeId);

/** Jobs that a search finds, all pages of them; criteria that it leaves empty don't count. */
export function matching(jobs: readonly Job[], search: Partial<JobSearchRequest>): Job[] {
  return jobs.filter(
    (job) => meetsLists(job, search) && meetsWishes(job, search) && liesThere(job, search),
  );
}

/** One page of what a search finds, in its order; only who has a home can have the closest jobs first. */
export function page(
  jobs: readonly Job[],
  { sortingDto }: Partial<JobSearchRequest>,
  home?: Town,
): Job[] {
  // Without a row limit the page runs to the end of the list.
  const { start = 0, maxRowsToFetch = jobs.length, sortField } = sortingDto ?? {};
  const orders: Readonly<Record<string, (one: Job, other: Job) => number>> = {
    billRate: (one, other) => other.weekly - one.weekly,
    distance: (one, other) => (home ? distance(home, one) - distance(home, other) : 0),
    postedDate: (one, other) => other.postedDate.localeCompare(one.postedDate),
  };
  if (sortField && !(sortField in orders)) {
    throw new Refusal(400, 'sort.unknown', `Jobs can’t be sorted by ${sortField}.`);
  }
  // Without a sort field the comparator is undefined; plain objects then compare as equal strings
  // and keep their order, which the ranking by likeness relies on. Sorting a copy spares the
  // caller's array.
  const sorted = [...jobs].sort(orders[sortField ?? '']);
  return sorted.slice(start, start + maxRowsToFetch);
}

export const meets = (wanted: readonly unknown[] | null | undefined, value: unknown) =>
  !wanted?.length || wanted.includes(value);

/**
 * Within a list one hit is enough, but every list that is filled must have one.
 */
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
  // The size is a pair of bounds, both inclusive; a missing one leaves that side open.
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
  // A radius that is no number parses to NaN, fails the comparison and leaves the city name to
  // decide. With a usable radius and a known middle the city name is ignored. As distance rounds
  // to whole miles, a job 25.4 miles away still lies within 25.
  const radius = Number.parseFloat(String(search.radius ?? ''));
  const middle = townOf(search.zipCodeDataId);
  if (radius > 0 && middle) return distance(middle, job) <= radius;
  return !search.cityName || job.city.toLowerCase() === search.cityName.trim().toLowerCase();
}
