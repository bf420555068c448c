import { isProvider } from '@app/core/calculations';
import type { CandidateJobPreferenceDTO } from '@app/core/preference/job-preference';
import { setSchedulerJsonInRequest } from '@app/core/preference/job-preference-convert';
import { JobType } from '@app/core/options';
import type { SelectOption } from '@app/core/select-option';
import type { JobAlertRequest } from '../alerts/job-alert-records';
import type { AlertFrequencyOption } from '../job-filters';
import type { AlertFrequencyChoice } from '../alerts/notification-frequency-modal.component';
import { type SearchPreference, anywhere, usualJobType } from '../list/criteria-rules';

/** An alert without career and specialty would announce everything. */
export function canBecomeAlert({ offerings, specialties }: SearchPreference): boolean {
  return !!offerings?.length && !!specialties?.length;
}

export function alertJobType({ offerings, jobTypes }: SearchPreference): SelectOption['value'] {
  return jobTypes?.[0]?.value ?? usualJobType({ offerings: offerings ?? null });
}

/** The request for an alert on what is searched for; the search itself stays as it is. */
export function toAlert(
  preference: SearchPreference,
  choice: AlertFrequencyChoice,
  frequencies: readonly AlertFrequencyOption[] = [],
): JobAlertRequest {
  const { alertName, frequencyId, selectedJobType } = choice;
  const prnPreference = selectedJobType?.value === JobType.PerDiem;
  const record = {
    ...preference,
    ...(selectedJobType && withoutForeign(preference, selectedJobType)),
    notificationTitle: alertName,
    prnPreference,
    candidateJobAlertSchedulerFrequencies: frequencies.filter(({ value }) => value === frequencyId),
  };
  const request = { searchRequest: JSON.stringify(record) };
  const { schedulerJson } = setSchedulerJsonInRequest(request, { alertForm: true });
  return {
    alertName,
    active: true,
    prnPreference,
    frequencyId,
    candidateJobPreferenceDTO: JSON.parse(schedulerJson) as CandidateJobPreferenceDTO,
    searchRequest: request.searchRequest,
  };
}

const noBonus = { relocation: false, signOn: false };
const noContract = { contractLength: [], weeklyPay: 0, firstTimeTraveler: false };

/** Without the criteria that jobs of this type don't have: nothing would ever match. */
function withoutForeign(preference: SearchPreference, jobType: SelectOption): SearchPreference {
  const jobTypes = [{ ...jobType, isChecked: true }];
  if (jobType.value === JobType.Staff) return { jobTypes, ...noContract };
  if (jobType.value === JobType.PerDiem) {
    const isOther = alertJobType(preference) !== JobType.PerDiem;
    const place = isOther ? { ...anywhere, orgStates: [] } : {};
    return { jobTypes, ...noBonus, ...noContract, scheduledHours: [], ...place };
  }
  const isLocums = jobType.value === JobType.Local && isProvider(preference.offerings?.[0]?.value);
  const locums = { contractLength: [], scheduledHours: [], jobStartDate: null };
  return { jobTypes, ...noBonus, ...(isLocums && locums) };
}
