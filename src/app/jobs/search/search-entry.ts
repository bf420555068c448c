import { JobType } from '@app/core/options';
import { hasJobsOf, type SearchPreference, usualJobType } from '@app/search/criteria-rules';

/** What the address asks of the list. */
export interface SearchEntry {
  readonly segment?: string | undefined;
  readonly jobType?: JobType | undefined;
  /** A per-diem preference isn't meant: travel and staff jobs are. */
  readonly isTravelStaff: boolean;
  /** Lists the jobs that this notification announced. */
  readonly notificationId?: string | undefined;
  /** A shared job, to be opened above the list. */
  readonly jobId?: string | undefined;
  readonly isRegistrationCancelled: boolean;
}

export function readEntry(address: string): SearchEntry {
  const query = new URLSearchParams(address.split('?')[1]);
  const value = (key: string) => query.get(key) || undefined;
  const isOn = (key: string) => value(key) === 'true';
  const notified = value('subcategory') ? value('jobTypeId') : undefined;
  const jobType = notified ?? (isOn('fromPerDiem') ? JobType.PerDiem : undefined);
  return {
    segment: value('segment'),
    jobType: Object.values(JobType).find((each) => each === jobType),
    isTravelStaff: isOn('fromTravelStaff'),
    notificationId: isOn('fromNotification') ? value('notificationId') : undefined,
    jobId: value('jobId'),
    isRegistrationCancelled: isOn('isRegistrationCancelled'),
  };
}

/** Whatever job is to be opened above it. */
export function isSameList(one: SearchEntry, other?: SearchEntry): boolean {
  const text = (entry?: SearchEntry) => JSON.stringify({ ...entry, jobId: undefined });
  return text(one) === text(other);
}

const byWeight = [JobType.Travel, JobType.PerDiem, JobType.Local, JobType.Staff];

/** `likely`: the types of job that are looked at or done, for a search that names none. */
export function firstJobType(
  preference: SearchPreference,
  entry: Partial<SearchEntry>,
  likely: readonly string[] = [],
): JobType {
  if (entry.jobType) return entry.jobType;
  const saved = preference.jobTypes?.[0]?.value as JobType | undefined;
  const found = byWeight.find((each) => likely.includes(each) && hasJobsOf(preference, each));
  const first = saved ?? found ?? usualJobType(preference);
  return first === JobType.PerDiem && entry.isTravelStaff ? JobType.Travel : first;
}
