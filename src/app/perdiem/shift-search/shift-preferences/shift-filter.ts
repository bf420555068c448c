import { JobType } from '@app/core/options';
import type { CandidateJobPreferenceDTO, OptionList } from '@app/core/preference/job-preference';
import { setSchedulerJsonInRequest } from '@app/core/preference/job-preference-convert';
import type { CityZipOption, SelectOption } from '@app/core/select-option';
import { anywhere, type SearchPreference } from '@app/search/criteria-rules';
import type { JobAlertRequest } from '@app/search/job-alert-records';
import { withStates } from '@app/search/location-rules';

/** What somebody looks for in per-diem work. Fields that other screens add travel along. */
export interface ShiftFilterPreference extends SearchPreference {
  /** The alert that was last made of it, and how often that tells of matches. */
  readonly notificationTitle?: string;
  readonly candidateJobAlertSchedulerFrequencies?: OptionList;
}

/** What a reset saves. */
export const emptyFilter: ShiftFilterPreference = {
  offerings: [],
  professions: [],
  specialties: [],
  orgStates: [],
  jobTypes: [],
  shifts: [],
  scheduledHours: [],
  contractLength: [],
  hospitalSize: null,
  traumaLevel: [],
  charting: [],
  shiftDate: null,
  weeklyPay: null,
  relocation: null,
  signOn: null,
  cityName: null,
  zipCodeDataId: null,
  firstTimeTraveler: false,
  clientNames: [],
};

/** Another career has other lists: nothing of the old criteria holds for it. */
export function withCareer(
  filter: ShiftFilterPreference,
  offerings: readonly SelectOption[],
): ShiftFilterPreference {
  const isSame = filter.offerings?.[0]?.value === offerings[0]?.value;
  return isSame ? filter : { ...emptyFilter, offerings };
}

/** A filter is either for states or for facilities. */
export function inStates(
  filter: ShiftFilterPreference,
  orgStates: readonly SelectOption[],
): ShiftFilterPreference {
  const none = orgStates.length > 0 ? { clients: [], clientNames: [] } : {};
  return { ...withStates(filter, orgStates), ...none };
}

export function withFacilities(
  filter: ShiftFilterPreference,
  chosen: Pick<ShiftFilterPreference, 'clients' | 'clientNames'>,
): ShiftFilterPreference {
  return {
    ...filter,
    ...chosen,
    ...(chosen.clients?.length && { ...anywhere, orgStates: [] }),
  };
}

/** Without a distance only the city itself is meant. */
export function asSaved(
  filter: ShiftFilterPreference,
  city: CityZipOption | undefined,
): ShiftFilterPreference {
  return { ...filter, cityName: filter.radius ? null : (city?.city ?? filter.cityName ?? null) };
}

/** The same wish in the list of jobs, where candidates find per-diem work. */
export function toJobSearch({
  shiftDate = null,
  ...filter
}: ShiftFilterPreference): SearchPreference {
  const jobTypes = [{ value: JobType.PerDiem, label: 'Per Diem', isChecked: true }];
  return { ...filter, jobTypes, jobStartDate: shiftDate };
}

const saysNothing: readonly string[] = [
  'notificationTitle',
  'alertName',
  'candidateJobAlertSchedulerFrequencies',
  'frequencyId',
  'addressData',
  'active',
  'prnPreference',
  'offerings',
];

/** A career alone would announce everything. */
export function isEmptyFilter(filter: ShiftFilterPreference): boolean {
  return !Object.entries(filter).some(
    ([key, value]: [string, unknown]) =>
      !saysNothing.includes(key) &&
      (value === true || ((typeof value === 'string' || Array.isArray(value)) && value.length > 0)),
  );
}

/** The request for an alert on the filter, which is for per-diem work by itself. */
export function toShiftAlert(
  filter: ShiftFilterPreference,
  { alertName, frequencyId }: Pick<JobAlertRequest, 'alertName' | 'frequencyId'>,
): JobAlertRequest {
  const request = { searchRequest: JSON.stringify(filter) };
  const { schedulerJson } = setSchedulerJsonInRequest(request, { alertForm: true });
  const criteria = JSON.parse(schedulerJson) as CandidateJobPreferenceDTO;
  return {
    alertName,
    active: true,
    prnPreference: true,
    frequencyId,
    candidateJobPreferenceDTO: { ...criteria, jobTypeIds: [] },
    searchRequest: request.searchRequest,
  };
}
