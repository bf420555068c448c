import { HttpClient } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { formatDate } from '@app/core/calculations';
import type { JobRecord } from '@app/core/jobs/job-record';
import { JobType, SortField } from '@app/core/options';
import type {
  JobPreferenceRecord,
  JobPreferenceSaveRequest,
  JobSearchRequest,
} from '@app/core/preference/job-preference';
import { JobPreferenceService } from '@app/core/preference/job-preference.service';
import { countablePreference, idLists } from '@app/core/preference/job-preference-convert';
import { ApiPaths } from '@app/core/requests/api-paths';
import { quietOffline } from '@app/core/requests/http-params';
import { recordOf } from '@app/core/requests/rows-of';
import type { SelectOption } from '@app/core/select-option';
import { sessionState } from '@app/core/session/session-bound';
import { SessionStore } from '@app/core/session/session-store';
import { environment } from '@app/core/settings/environment';
import { defer, map, type Observable, of, switchMap } from 'rxjs';
import { jobsOf } from './job-calls';
import { type JobCounts, JobListSegment } from './job-replies';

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
function atSameFacility({ professionId, specialtyId, clientId }: FacilityPost) {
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

interface JobSearchQuery extends JobListQuery {
  /** Lists the other job types that this job's card offers at its facility. */
  readonly otherTypesOf?: FacilityPost;
  /** Jobs that differ only in their number are listed once. */
  readonly consolidate?: boolean;
}

interface JobCountQuery extends Omit<JobSearchQuery, 'start' | 'maxRows'> {
  readonly onlyCount?: boolean;
  /** Who has saved no job type, or per diem, gets the number of travel jobs for nurses. */
  readonly freshNursingPreference?: boolean;
}

const segmentLists: Readonly<Record<JobListSegment, string | undefined>> = {
  [JobListSegment.HIGHEST_PAYING]: 'highestpaid',
  [JobListSegment.FEATURED]: 'featured',
  [JobListSegment.HOT_JOB]: 'hotjob',
  // The job pages show hot jobs under this name.
  [JobListSegment.EXCLUSIVE]: undefined,
};

/** Lists and counts of jobs by the saved preference, for the candidate or for a visitor. */
@Service()
export class JobSearchCalls {
  private readonly http = inject(HttpClient);
  private readonly paths = inject(ApiPaths);
  private readonly preferences = inject(JobPreferenceService);
  private readonly session = inject(SessionStore);

  private readonly known = sessionState<
    | { readonly stored: JobPreferenceSaveRequest; readonly record: Promise<JobPreferenceRecord> }
    | undefined
  >(() => undefined);

  getJobCounts(query: JobCountQuery = {}): Observable<JobCounts> {
    return this.post<JobCounts | null>(['jobs', 'count'], query, (preference) =>
      getBodyWithPreferences(preference, query),
    ).pipe(map(recordOf));
  }

  getConsolidatedJobsCounts(query: JobCountQuery = {}): Observable<JobCounts> {
    const { otherTypesOf, onlyCount, freshNursingPreference } = query;
    const params = onlyCount ? { onlyCount } : undefined;
    return this.post<JobCounts | null>(
      ['jobs', 'consolidatedJobs', 'count'],
      query,
      (preference) => ({
        ...getBodyWithPreferences(countablePreference(preference, freshNursingPreference), {
          ...query,
          maxRows: 20,
        }),
        ...(otherTypesOf && atSameFacility(otherTypesOf)),
      }),
      params,
    ).pipe(map(recordOf));
  }

  /** A page of a segment. It may hold fewer rows than asked for: jobs without openings are left out. */
  searchJobs(segment: JobListSegment, query: JobSearchQuery = {}): Observable<JobRecord[]> {
    const { otherTypesOf } = query;
    const list = otherTypesOf ? 'highestpaid' : segmentLists[segment];
    if (!list) throw new Error(`There is no list of "${segment}" jobs.`);
    return this.search(list, query, {
      otherJobTypesRequired: !otherTypesOf,
      ...(otherTypesOf && atSameFacility(otherTypesOf)),
    });
  }

  searchHighestPaidJobs(query: JobSearchQuery = {}): Observable<JobRecord[]> {
    return this.search('highestpaid', { ...query, alertPreferenceId: null, jobType: null });
  }

  searchFeaturedJobs(query: JobSearchQuery = {}): Observable<JobRecord[]> {
    return this.search('featured', query, { featured: true, otherJobTypesRequired: false });
  }

  searchHotJobs(query: JobSearchQuery = {}): Observable<JobRecord[]> {
    return this.search('hotjob', { ...query, alertPreferenceId: null, jobType: null });
  }

  /** The saved preference, converted once for all calls that follow until it changes. */
  async savedPreference(): Promise<JobPreferenceRecord> {
    const stored = await this.preferences.getPreferences();
    if (!stored) return this.preferences.globelPreferencesImpl();
    const known = this.known();
    if (known?.stored === stored) return known.record;
    const record = this.preferences.globelPreferencesImpl(stored);
    this.known.set({ stored, record });
    record.catch(() => this.known.set(undefined));
    return record;
  }

  private search(
    list: string,
    query: JobSearchQuery,
    more: Partial<JobSearchRequest> = {},
  ): Observable<JobRecord[]> {
    const { maxRows = 20, consolidate = true } = query;
    return this.post<readonly JobRecord[] | null>(['jobs', list], query, (preference) => ({
      ...getBodyWithPreferences(preference, { ...query, maxRows }),
      consolidateJobs: consolidate,
      ...more,
    })).pipe(map((jobs) => withOpenings(jobsOf(jobs))));
  }

  private post<Reply>(
    segments: readonly string[],
    query: JobListQuery,
    body: (preference: JobPreferenceRecord) => JobSearchRequest,
    params?: Record<string, boolean>,
  ): Observable<Reply> {
    const known = query.preference;
    return defer(() => (known ? of(known) : this.savedPreference())).pipe(
      switchMap((preference) =>
        this.http.post<Reply>(
          this.listAddress(segments),
          { ...body(preference), excludeJobs: true },
          { ...quietOffline, params },
        ),
      ),
    );
  }

  /** Hot jobs are served by a newer version of the platform than all other lists. */
  private listAddress(segments: readonly string[]): string {
    const { baseConst, baseConst_v3 } = environment;
    const isHot = segments.includes('hotjob');
    if (this.session.isUserLoggedIn()) {
      return this.paths.candidate(isHot ? baseConst_v3 : baseConst, ...segments);
    }
    return isHot
      ? this.paths.organization(baseConst_v3, ...segments)
      : this.paths.agencyWide(...segments);
  }
}
