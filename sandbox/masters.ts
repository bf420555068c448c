/*
 * Answers the requests for the lists behind forms and job filters. The replies are put together
 * from the fixed lists in data/masters.ts, three of them around the shared part in common. Two
 * depend on the request body: choicesOf narrows professions, specialties and job types to the
 * chosen careers, and the state filter looks through the world's jobs.
 */
import {
  ContractLengthOptions,
  HospitalSizeOptions,
  ScheduledHoursOptions,
} from '../src/app/core/options.ts';
import * as lists from './data/masters.ts';
import { matching } from './job-search.ts';
import type { Call, Routes } from './service.ts';

/**
 * Without a leading slash or a version, because the routes put it behind v1, v2, v3 and v5.
 */
const organization = 'insecure/organizations/:organization';
const v1 = `/orviamobile-api/v1/${organization}`;

const common = {
  offerings: lists.offerings,
  jobTypes: lists.jobTypes,
  orgStates: lists.states,
  candidateJobAlertSchedulerFrequencies: lists.alertFrequencies,
};

/** Not every career has every type of job. */
export function jobTypesOf(offeringIds: readonly string[]): typeof lists.jobTypes {
  const offered: Readonly<Record<string, readonly string[]>> = {
    NURSING: ['TRAVEL', 'PERDIEM', 'LOCAL', 'PERM'],
    ALLIED: ['TRAVEL', 'LOCAL', 'PERM'],
    ADVANCE_PRACTICE: ['TRAVEL', 'LOCAL', 'PERM'],
    PHYS_ADV_PRACTICE: ['LOCAL', 'PERM'],
    NONCLINICAL: ['PERM'],
  };
  // An unknown career adds nothing. NURSING with ALLIED gives seven values, some of them twice;
  // filtering the master list by them names each type once and keeps that list's order.
  const values = offeringIds.flatMap((each) => offered[each] ?? []);
  return lists.jobTypes.filter((each) => values.includes(each.value));
}

/**
 * Goes from careers to professions and from those to specialties, so a specialty appears only with
 * its profession. No careers give three empty lists, while the states stay complete.
 */
function choicesOf({ body }: Call<{ readonly offeringIds: readonly string[] }>) {
  const professions = lists.professions.filter((each) =>
    body.offeringIds.includes(each.offeringId),
  );
  const ids = professions.map((each) => each.value);
  return {
    professions,
    specialties: lists.specialties.filter((each) => ids.includes(each.professionId)),
    jobTypes: jobTypesOf(body.offeringIds),
    orgStates: lists.states,
  };
}

/** The lists that people choose from. */
export const masterRoutes: Routes = {
  // Each offering carries its own job types here, so NONCLINICAL has PERM at most, while
  // sortedJobTypes holds them all. Query values are text: only the exact word "true" brings the
  // shift types with weekends.
  [`GET /orviamobile-api/v2/${organization}/master/jobs/preference/filter`]: ({ query }) => ({
    ...common,
    offerings: lists.offerings.map((each) => ({
      ...each,
      jobTypeIds: jobTypesOf([each.value]).map(({ value }) => value),
    })),
    sortedJobTypes: lists.jobTypes,
    prnClientStates: lists.states.filter((each) => each.associatePRN),
    shifts: lists.shifts,
    shiftTypes:
      query.shiftTypesWithWeekends === 'true' ? lists.shiftTypesWithWeekends : lists.shiftTypes,
    settings: lists.settings,
    charting: lists.charting,
    traumaLevel: lists.traumaLevels,
    scheduledHours: ScheduledHoursOptions,
    contractLength: ContractLengthOptions,
    hospitalSize: HospitalSizeOptions,
    carouselMessage: 'Featured jobs are picked by our recruiters for their pay and their teams.',
    mobileRealTimeState: true,
    notifyMeOnMessage: 'We will tell you as soon as a new job matches.',
    notifyMeOffMessage: 'You may miss new jobs that match. Switch off anyway?',
  }),
  [`GET ${v1}/master/jobs/search/filter`]: () => ({
    ...common,
    professions: lists.professions,
    specialties: lists.specialties,
  }),
  [`GET /orviamobile-api/v3/${organization}/master/register/filter`]: () => ({
    ...common,
    professions: lists.professions,
    specialties: lists.specialties,
    referralSources: lists.referralSources,
  }),
  [`GET /orviamobile-api/v5/${organization}/master/unregistered/filter`]: () => ({
    professions: lists.professions,
    specialties: lists.specialties,
  }),
  [`POST ${v1}/filter/professions/specialties`]: choicesOf,

  // Many jobs share a state; the Set names each once, in the order of the first job found there.
  [`POST ${v1}/master/state/filter`]: ({ world, body }: Call<object>) => [
    ...new Set(matching(world.jobs, body).map((each) => each.stateId)),
  ],
  // Takes no notice of the body: the answer is the same for any filter.
  [`POST ${v1}/prn/master/state/filter`]: () =>
    lists.states.filter((each) => each.associatePRN).map((each) => each.value),
};
