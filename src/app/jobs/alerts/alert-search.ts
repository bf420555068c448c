import { getPreferanceDTO, parsePreference } from '@app/core/preference/job-preference-convert';
import { JobType } from '@app/core/options';
import type { SearchPreference } from '@app/search/criteria-rules';
import type { JobAlertPreference } from '@app/search/job-alert-records';

const travel = { value: JobType.Travel, label: 'Travel', isChecked: true };
const perDiem = { value: JobType.PerDiem, label: 'Per Diem', isChecked: true };

/** What an alert looks for. Older ones hold no job type, and those for per diem sometimes another one. */
export function searchOf({
  searchRequest,
  prnPreference,
}: Pick<JobAlertPreference, 'searchRequest' | 'prnPreference'>): SearchPreference {
  const stored = parsePreference(searchRequest);
  // Made of the search of another alert, it may still name that one.
  const record: SearchPreference =
    Object.keys(stored).length > 0 ? { ...stored, selectedAlert: undefined } : getPreferanceDTO();
  if (prnPreference) return { ...record, jobTypes: [perDiem] };
  return record.jobTypes?.length ? record : { ...record, jobTypes: [travel] };
}
