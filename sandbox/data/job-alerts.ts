/*
 * Builds saved job alerts from short wishes, so that the samples list only what sets them apart.
 * Each wish is resolved against the master lists and written twice: as a JSON text with whole
 * ticked entries, and as an object with bare ids, labels and state codes. Both come from the same
 * filtered lists, so a change to one form usually needs its counterpart in the other. The exported
 * functions build new alerts at each call.
 */
import type { CandidateJobPreferenceDTO } from '../../src/app/core/preference/job-preference.ts';
import type { JobAlertPreference } from '../../src/app/search/job-alert-records.ts';
import {
  alertFrequencies,
  type Entry,
  jobTypes,
  professions,
  specialties,
  states,
} from './masters.ts';

interface Wish {
  readonly id: number;
  readonly name: string;
  readonly active?: boolean;
  readonly matching?: boolean;
  readonly frequency: string;
  readonly jobTypeIds?: readonly string[];
  readonly specialtyIds: readonly number[];
  /**
   * Two-letter codes, unlike the other choices, which are given by value.
   */
  readonly states?: readonly string[];
  readonly facilities?: readonly Entry[];
  readonly weeklyPay?: number;
}

/**
 * The result follows the order of the list, not of the values, and a value that the list lacks is
 * dropped. Entries are copied, so the shared master lists never get a tick of their own.
 */
const ticked = <Item extends Entry<string | number>>(
  list: readonly Item[],
  values: readonly (string | number)[],
) =>
  list.filter(({ value }) => values.includes(value)).map((each) => ({ ...each, isChecked: true }));

/** A nurse's alert, in both forms that the platform keeps. */
function alertOf(wish: Wish): JobAlertPreference {
  // Pay defaults to null because JSON keeps a null but leaves out an undefined field.
  const { jobTypeIds = [], states: codes = [], facilities = [], weeklyPay = null } = wish;
  const frequency = alertFrequencies.find(({ code }) => code === wish.frequency);
  const orgStates = states.filter(({ code }) => codes.includes(code));
  const chosen = specialties.filter(({ value }) => wish.specialtyIds.includes(value));
  // A wish names no professions: they follow from its specialties, and the set keeps two
  // specialties of one profession from listing it twice.
  const professionIds = [...new Set(chosen.map(({ professionId }) => professionId))];
  const clientNames = facilities.map(({ label }) => label);
  const record = {
    offerings: [{ value: 'NURSING', label: 'Nursing', isChecked: true }],
    professions: ticked(professions, professionIds),
    specialties: ticked(specialties, wish.specialtyIds),
    orgStates: orgStates.map((each) => ({ ...each, isChecked: true })),
    jobTypes: ticked(jobTypes, jobTypeIds),
    weeklyPay,
    clients: facilities,
    clientNames,
  };
  const ids: Partial<CandidateJobPreferenceDTO> = {
    offeringIds: ['NURSING'],
    professionIds,
    specialtyIds: wish.specialtyIds,
    orgStateIds: orgStates.map(({ value }) => value),
    jobTypeIds,
    weeklyPay,
    clientNames,
  };
  return {
    preferenceId: wish.id,
    alertName: wish.name,
    active: wish.active ?? true,
    matching: wish.matching ?? false,
    frequencyId: frequency?.value ?? 0,
    frequencyCode: wish.frequency,
    prnPreference: jobTypeIds.includes('PERDIEM'),
    searchRequest: JSON.stringify(record),
    candidateJobPreferenceDTO: {
      ...ids,
      jobTypes: record.jobTypes.map(({ label }) => label),
      orgStateCode: orgStates.map(({ code }) => code),
    },
  };
}

/** One that has news, one that is paused, and an old one that never named a type of job. */
export const travelAlerts = (): JobAlertPreference[] => [
  alertOf({
    id: 701,
    name: 'ICU in the South',
    matching: true,
    frequency: 'DAILY',
    jobTypeIds: ['TRAVEL'],
    specialtyIds: [13],
    states: ['TX', 'FL', 'GA', 'NC'],
    weeklyPay: 2200,
  }),
  alertOf({
    id: 702,
    name: 'Settling down',
    active: false,
    frequency: 'WEEKLY',
    jobTypeIds: ['PERM'],
    specialtyIds: [12, 13],
    states: ['TX'],
  }),
  alertOf({
    id: 703,
    name: 'Telemetry',
    frequency: 'REAL_TIME ',
    specialtyIds: [12],
  }),
];

export const perDiemAlerts = (): JobAlertPreference[] => [
  alertOf({
    id: 704,
    name: 'Shifts around Chicago',
    matching: true,
    frequency: 'HOURLY',
    jobTypeIds: ['PERDIEM'],
    specialtyIds: [11],
    states: ['IL', 'WI'],
  }),
];
