import { isProvider } from '@app/core/calculations';
import type {
  SubmittalListChoice,
  SubmittalNavigation,
  SubmittalPushNotificationData,
} from '@app/core/hand-over';
import { JobType } from '@app/core/options';
import type { ApplicationTab } from '../submittal.service';
import type { ApplicationJobTypeOption } from '../submittal-records';
import { applicationStatuses, type SubmittalStatus } from '../submittal-rules';

export interface ListChoice {
  readonly tab: ApplicationTab;
  /** None for all applications. */
  readonly filter: SubmittalStatus | null;
}

/** What decides which applications are shown first. */
export interface Arrival {
  /** As the platform sent them: the first is the candidate's main job type. */
  readonly options: readonly ApplicationJobTypeOption[];
  readonly offeringId: string | undefined;
  /** What another screen has asked for. */
  readonly navigation?: SubmittalNavigation | undefined;
  /** Tab and filter that were left for the profile or the open shifts. */
  readonly leftChoice?: SubmittalListChoice | undefined;
}

export function firstChoice({ options, offeringId, navigation, leftChoice }: Arrival): ListChoice {
  const isStaff = isProvider(offeringId) || offeringId === 'NONCLINICAL';
  const mainType = isStaff ? JobType.Staff : (options[0]?.value ?? JobType.Travel);
  const choice = (value: string, filter: string | null = null, name?: string): ListChoice => {
    // Another screen may call the job type otherwise.
    const isTab = options.some((each) => each.value === value && each.label === name);
    const label = isTab ? name : labelOf(value, options, offeringId);
    return { tab: { value, label }, filter: filter as SubmittalStatus | null };
  };
  if (navigation?.profileProgressBar && leftChoice) {
    return choice(leftChoice.jobTypeSelected, leftChoice.filterSelected, leftChoice.label);
  }
  if (navigation?.routeFrom === 'offered') {
    // Per-diem work knows no offers.
    const usual = mainType === JobType.PerDiem ? JobType.Travel : mainType;
    return choice(navigation.jobTypeId || usual, 'offered', navigation.label);
  }
  if (navigation?.routeFrom === 'approved') return choice(JobType.PerDiem, 'cleared');
  return choice(mainType);
}

/** Local and locums jobs share a code: without a label the candidate's career tells which are meant. */
export function labelOf(
  value: string,
  options: readonly ApplicationJobTypeOption[],
  offeringId: string | undefined,
): string | undefined {
  const fitting = options.filter((each) => each.value === value);
  if (value !== JobType.Local) return fitting[0]?.label;
  const label = isProvider(offeringId) ? 'Locums' : 'Local';
  return (fitting.find((each) => each.label === label) ?? fitting[0])?.label ?? label;
}

/** The list that holds the application of a notification; none when it names no job type. */
export function pushedChoice(push: SubmittalPushNotificationData): ListChoice | undefined {
  const { jobTypeId: value } = push;
  return value ? { tab: { value }, filter: filterOf(push) } : undefined;
}

/** Where the application stands; an offer that can't be reviewed here, where it stood before. */
export function filterOf({ status }: SubmittalPushNotificationData): SubmittalStatus {
  const { offeredStatuses, interviewedStatuses } = applicationStatuses;
  const { submissionStatusCode = '', previousStatusCode, displayInMobile } = status ?? {};
  const isOffered = offeredStatuses.includes(submissionStatusCode);
  if (isOffered && displayInMobile) return 'offered';
  const code = isOffered ? (previousStatusCode ?? '') : submissionStatusCode;
  return interviewedStatuses.includes(code) ? 'interviewed' : 'submitted';
}
