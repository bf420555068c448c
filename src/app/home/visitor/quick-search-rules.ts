import { isProvider } from '@app/core/calculations';
import { JobType } from '@app/core/options';
import type { HomePreference, JobPreferenceRecord } from '@app/core/preference/job-preference';
import { type SelectOption, tickedOne } from '@app/core/select-option';
import { resetAllFiltersOnOfferings, type SearchPreference } from '@app/search/criteria-rules';
import { withStates } from '@app/search/location-rules';
import { ConditionalLabelChangePipe } from '@app/ui/pipes/conditional-label-change.pipe';

type Options = readonly SelectOption[];

const labels = new ConditionalLabelChangePipe();

/** What a quick search is made of, under the keys of the preference record. */
export type QuickSearchField = 'offerings' | 'professions' | 'specialties' | 'orgStates';

/** Another career has other professions, specialties and states. */
export function withCareer({ value, label }: SelectOption): HomePreference {
  return {
    offeringId: value,
    offeringLabel: label,
    professions: [],
    specialties: [],
    orgStates: [],
    jobType: null,
  };
}

/** What is still to be chosen, in words; nothing when the search can begin. */
export function missingChoice(choice: HomePreference, perDiemScreens: boolean): string | undefined {
  const has = (field: 'professions' | 'specialties' | 'orgStates') =>
    (choice[field]?.length ?? 0) > 0;
  if (!choice.offeringId) return 'Choose a career field to begin.';
  const needsAll = perDiemScreens && choice.jobType === JobType.PerDiem;
  const isComplete = needsAll
    ? has('specialties') && has('orgStates')
    : has('specialties') || has('orgStates');
  if (has('professions') && isComplete) return undefined;
  const [profession, specialty] = ['profession', 'specialty'].map((field) =>
    labels.transform(field, String(choice.offeringId)),
  );
  return `Choose a ${profession}, and a ${specialty} ${needsAll ? 'and' : 'or'} a state.`;
}

/** The type of job that a career is mostly searched for: only its states are offered. */
export function jobTypeForStates({ offeringId, jobType }: HomePreference): JobType {
  if (jobType === JobType.PerDiem) return jobType;
  return isProvider(offeringId) || offeringId === 'NONCLINICAL' ? JobType.Staff : JobType.Travel;
}

/** The saved preference with the quick search in it; every other criterion stays that fits its career and states. */
export function toPreference(
  saved: JobPreferenceRecord,
  choice: HomePreference,
  careers: Options,
  jobTypes: Options,
): SearchPreference {
  const isSameCareer = saved.offerings?.[0]?.value === choice.offeringId;
  const fitting = isSameCareer ? saved : resetAllFiltersOnOfferings(saved);
  return {
    ...withStates(fitting, choice.orgStates ?? []),
    professions: choice.professions ?? [],
    specialties: choice.specialties ?? [],
    jobTypes: tickedOne(jobTypes, choice.jobType),
    shifts: fitting.shifts ?? [],
    shiftTypes: fitting.shiftTypes ?? [],
    jobStartDate: fitting.jobStartDate ?? null,
    selectedOffering: choice.offeringId ?? null,
    offerings: tickedOne(careers, choice.offeringId),
    clientNames: [],
    clients: [],
  };
}
