import { isProvider } from '@app/core/calculations';
import {
  ContractLengthOptions,
  HospitalSizeOptions,
  JobType,
  ScheduledHoursOptions,
} from '@app/core/options';
import { adjustJobTypes } from '@app/core/profile/master-data-rules';
import type { SelectOption } from '@app/core/select-option';

type Options = readonly SelectOption[];

export interface StateOption extends SelectOption {
  /** "TX" */
  readonly code?: string;
  /** The agency has per-diem work there. */
  readonly associatePRN?: boolean;
}

/** The same for everybody, whatever the platform lists. */
export const fixedLists = {
  scheduledHours: ScheduledHoursOptions,
  contractLength: ContractLengthOptions,
  hospitalSize: HospitalSizeOptions,
};

interface CareerOption extends SelectOption {
  /** Without any, nobody is searched for in this career. */
  readonly jobTypeIds?: readonly string[] | null;
}

/** Everything that a job preference can be made of. */
export interface JobPreferenceFilters {
  readonly offerings: readonly CareerOption[];
  readonly jobTypes?: Options;
  /** The same as tabs, in their order. */
  readonly sortedJobTypes: Options;
  readonly orgStates?: readonly StateOption[];
  /** The states with per-diem work. */
  readonly prnAssociateStates?: readonly StateOption[];
  readonly prnClientStates?: Options;
  readonly shifts?: Options;
  readonly shiftTypes?: Options;
  readonly settings?: Options;
  readonly charting?: Options;
  readonly traumaLevel?: Options;
  readonly scheduledHours?: Options;
  readonly contractLength?: Options;
  readonly hospitalSize?: Options;
  readonly candidateJobAlertSchedulerFrequencies?: readonly AlertFrequencyOption[];
  readonly carouselMessage?: string;
  /** The home screen offers only states with matching jobs. */
  readonly mobileRealTimeState?: boolean;
  readonly notifyMeOnMessage?: string;
  readonly notifyMeOffMessage?: string;
}

export interface AlertFrequencyOption extends SelectOption {
  /** "DAILY" and others. */
  readonly code: string;
}

/** What the registration offers for choice. */
export interface RegistrationFilters {
  readonly offerings?: Options;
  readonly professions?: Options;
  readonly specialties?: Options;
  readonly jobTypes?: Options;
  readonly orgStates?: readonly StateOption[];
  readonly prnAssociateStates?: readonly StateOption[];
  readonly referralSources?: Options;
  readonly candidateJobAlertSchedulerFrequencies?: readonly AlertFrequencyOption[];
}

export interface JobSearchFilters {
  readonly jobTypes?: Options;
  readonly professions?: Options;
  /** Each with its `professionId`. */
  readonly specialties?: Options;
}

/** The choices that belong to a career. */
export interface OfferingFilters {
  readonly professions?: Options;
  /** Each with its `professionId`. */
  readonly specialties?: Options;
  readonly jobTypes: Options;
  /** Only of careers that have states of their own. */
  readonly orgStates?: readonly StateOption[];
}

/** Names staff jobs as candidates know them, and drops per diem where it isn't offered. */
export function withStaff(jobTypes: Options | undefined, perDiem: boolean): Options | undefined {
  return jobTypes && adjustJobTypes(jobTypes, perDiem);
}

export function withPerDiem(jobTypes: Options | undefined): Options | undefined {
  return jobTypes?.map((each) =>
    each.value === JobType.PerDiem ? { ...each, label: 'Per Diem' } : each,
  );
}

/** Providers know local jobs as locums. */
export function withLocums(
  jobTypes: Options | undefined,
  career: SelectOption['value'] | undefined,
): Options | undefined {
  if (!isProvider(career)) return jobTypes;
  return jobTypes?.map((each) =>
    each.value === JobType.Local ? { ...each, label: 'Locums' } : each,
  );
}

export function inOrder<Option extends SelectOption>(
  options: readonly Option[] = [],
): readonly Option[] {
  return [...options].sort((one, other) => (one.sortOrder ?? 0) - (other.sortOrder ?? 0));
}

export function toPreferenceFilters(
  reply: Partial<JobPreferenceFilters>,
  perDiem: boolean,
): JobPreferenceFilters {
  const { jobTypes, sortedJobTypes, offerings } = reply;
  const tabs = jobTypes ? withStaff(withPerDiem(sortedJobTypes), perDiem) : sortedJobTypes;
  return {
    ...withPerDiemStates(reply),
    jobTypes: withStaff(withPerDiem(jobTypes), perDiem),
    sortedJobTypes: inOrder(tabs),
    offerings: inOrder(offerings),
  };
}

export function withPerDiemStates<T extends { readonly orgStates?: readonly StateOption[] }>(
  reply: T,
): T & { readonly prnAssociateStates?: readonly StateOption[] } {
  return {
    ...reply,
    prnAssociateStates: reply.orgStates?.filter((each) => each.associatePRN),
  };
}
