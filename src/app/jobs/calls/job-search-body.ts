import { formatDate } from '@app/core/calculations';
import type { JobPreferenceRecord, JobSearchRequest } from '@app/core/preference/job-preference';
import { idLists } from '@app/core/preference/job-preference-convert';
import type { JobRecord } from '@app/core/jobs/job-record';
import { JobType, SortField } from '@app/core/options';
import type { SelectOption } from '@app/core/select-option';

/** Which rows of a job list are wanted. */
export interface JobListQuery {
  /** What is searched for; by default the saved preference. */
  readonly preference?: JobPreferenceRecord;
  /** Index of the first row. */
  readonly start?: number;
  readonly maxRows?: number;
  readonly sortField?: SortField | null;
  /** Lists the matches of this job alert. */
  readonly alertPreferenceId?: number | string | null;
  /** Takes the place of the preference's job types; empty for none. */
  readonly jobType?: SelectOption['value'] | null;
}

/** The body of every job search, count and suggestion. */
export function getBodyWithPreferences(
  preference: JobPreferenceRecord | undefined,
  query: JobListQuery = {},
): JobSearchRequest {
  const { start = 0, maxRows = 0, sortField = SortField.HighestPay } = query;
  return {
    ...(preference && criteria(preference, query)),
    sortingDto: { start, maxRowsToFetch: maxRows, sortField, sortOrder: 1 },
    candidateJobAlertPreferenceId: query.alertPreferenceId,
  };
}

function criteria(preference: JobPreferenceRecord, { jobType }: JobListQuery) {
  const lists = idLists(preference);
  const jobTypeIds = jobType ? [jobType] : lists.jobTypeIds;
  const wantsStaff = jobTypeIds.includes(JobType.Staff);
  const savedForStaff = lists.jobTypeIds.length === 1 && lists.jobTypeIds[0] === JobType.Staff;
  return {
    ...lists,
    jobTypeIds,
    jobStartDate: formatDate(preference.jobStartDate),
    weeklyPay: savedForStaff ? null : preference.weeklyPay,
    relocation: wantsStaff && preference.relocation,
    signOn: wantsStaff && preference.signOn,
    cityName: preference.radius ? null : preference.cityName,
    firstTimeTraveler: preference.firstTimeTraveler,
    radius: preference.radius,
    zipCodeDataId: preference.zipCodeDataId,
    clientNames: preference.clientNames ?? [],
    jobSegmentId: '' as const,
  };
}

/** What a job, or a facility with shifts, looks for and where. */
export type FacilityPost = Pick<JobRecord, 'clientId' | 'professionId' | 'specialtyId'>;

/** The criteria that find the other job types which a job card offers at its facility. */
export function atSameFacility({ professionId, specialtyId, clientId }: FacilityPost) {
  return {
    professionIds: professionId === undefined ? [] : [professionId],
    specialtyIds: specialtyId === undefined ? [] : [specialtyId],
    clientIds: [clientId],
    clientNames: [],
    hotJob: false,
    featured: false,
  };
}

/** Jobs whose openings are counted and all taken are not shown. */
export function withOpenings(jobs: readonly JobRecord[]): JobRecord[] {
  return jobs.filter(({ availableOpenings }) => (availableOpenings ?? 1) > 0);
}
