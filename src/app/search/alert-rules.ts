import type { CandidateJobPreferenceDTO } from '@app/core/preference/job-preference';
import { setSchedulerJsonInRequest } from '@app/core/preference/job-preference-convert';
import { JobType } from '@app/core/options';
import type { SelectOption } from '@app/core/select-option';
import { ConditionalLabelChangePipe } from '@app/ui/pipes/conditional-label-change.pipe';
import type { AlertFrequencyOption } from './job-filters';
import { type SearchPreference, asSaved, forJobType, usualJobType } from './criteria-rules';
import type { JobAlertRequest } from './job-alert-records';
import type { AlertFrequencyChoice } from './notification-frequency-modal.component';

const labels = new ConditionalLabelChangePipe();

/** What a search lacks, in the words of its career: an alert without it would announce everything. */
export function missingForAlert(search: SearchPreference): string | undefined {
  const { offerings, professions, specialties } = search;
  if (!offerings?.length) return 'career field';
  if (specialties?.length) return undefined;
  return labels.transform(professions?.length ? 'specialty' : 'profession', offerings[0]?.label);
}

export function alertJobType({ offerings, jobTypes }: SearchPreference): SelectOption['value'] {
  return jobTypes?.[0]?.value ?? usualJobType({ offerings: offerings ?? null });
}

/** The request for an alert on what is searched for; the search itself stays as it is. */
export function toAlert(
  preference: SearchPreference,
  choice: Pick<AlertFrequencyChoice, 'alertName' | 'frequencyId' | 'selectedJobType'>,
  frequencies: readonly AlertFrequencyOption[] = [],
): JobAlertRequest {
  const { alertName, frequencyId, selectedJobType } = choice;
  const search = asSaved(selectedJobType ? forJobType(preference, selectedJobType) : preference);
  const prnPreference = search.jobTypes?.[0]?.value === JobType.PerDiem;
  const record = {
    ...search,
    notificationTitle: alertName,
    prnPreference,
    shiftDate: prnPreference ? search.jobStartDate : null,
    candidateJobAlertSchedulerFrequencies: frequencies.filter(
      ({ value }) => String(value) === String(frequencyId),
    ),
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
