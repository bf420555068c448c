import { isSameId } from '@app/core/same-id';
import type { RegistrationRequest } from '@app/core/api/account-records';
import { JobType } from '@app/core/options';
import type { SelectOption } from '@app/core/select-option';
import type { JobAlertRequest } from '@app/search/job-alert-records';
import type { RegistrationFilters } from '@app/search/job-filters';
import type { CareerInfo } from './registration';

const ALERT_NAME = 'Default Search';
const order: readonly unknown[] = [JobType.Travel, JobType.PerDiem, JobType.Local, JobType.Staff];

/** The job alert with which every new candidate begins: daily news of the first type of job chosen. */
export function toDefaultAlert(
  request: RegistrationRequest,
  career: CareerInfo,
  master: RegistrationFilters,
): JobAlertRequest | undefined {
  const frequency = master.candidateJobAlertSchedulerFrequencies?.find(
    ({ code }) => code === 'DAILY',
  );
  // An alert without a frequency is none that the platform takes.
  if (!frequency) return undefined;
  const leading = order.find((type) => career.jobTypes.some(({ value }) => value === type));
  const jobTypes = career.jobTypes.filter(({ value }) => value === leading);
  const home = (master.orgStates ?? []).filter(({ value }) => isSameId(value, request.stateId));
  const common = {
    alertName: ALERT_NAME,
    frequencyId: Number(frequency.value),
    active: true,
    prnPreference: leading === JobType.PerDiem,
  };
  return {
    ...common,
    candidateJobPreferenceDTO: toCriteria(request, career, jobTypes),
    searchRequest: JSON.stringify({
      ...toSearch(career, jobTypes),
      orgStates: ticked(home),
      candidateJobAlertSchedulerFrequencies: ticked([frequency]),
      ...common,
      selectedType: 'city',
    }),
  };
}

/** Only these fields: the request holds a password, and alerts are told to others. */
function toCriteria(
  { professionId, specialtyIds, stateId }: RegistrationRequest,
  { offerings }: CareerInfo,
  jobTypes: readonly SelectOption[],
): JobAlertRequest['candidateJobPreferenceDTO'] {
  return {
    professionIds: [professionId],
    specialtyIds,
    shiftIds: [],
    shiftTypeIds: [],
    offeringIds: offerings.map(({ value }) => value),
    jobTypeIds: jobTypes.map(({ value }) => value),
    orgStateIds: stateId === null ? [] : [stateId],
    startDate: null,
    jobDuration: [],
    scheduledHours: [],
    hospitalSize: [],
    traumaLevelIds: [],
    chartingIds: [],
    weeklyPay: null,
    relocation: true,
    signOn: null,
    cityName: null,
    zipCodeDataId: null,
    distanceZipcode: null,
    firstTimeTraveler: null,
    clientNames: [],
  };
}

function toSearch(career: CareerInfo, jobTypes: readonly SelectOption[]) {
  const { offerings, professions, specialties } = career;
  return {
    offerings,
    professions,
    specialties,
    jobTypes,
    addressData: [],
    shifts: [],
    scheduledHours: [],
    contractLength: [],
    hospitalSize: [],
    traumaLevel: [],
    charting: [],
    jobStartDate: null,
    weeklyPay: null,
    relocation: false,
    signOn: false,
    cityName: null,
    zipCodeDataId: null,
    firstTimeTraveler: false,
    radius: null,
    shiftTypes: [],
    clients: [],
    clientNames: [],
  };
}

const ticked = (options: readonly SelectOption[]) =>
  options.map((each) => ({ ...each, isChecked: true }));
