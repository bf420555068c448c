import { environment } from '@app/core/settings/environment';
import type {
  JobPreferenceRecord,
  JobPreferenceSaveRequest,
  JobSearchRequest,
} from '@app/core/preference/job-preference';
import { countablePreference } from '@app/core/preference/job-preference-convert';
import type { JobRecord } from '@app/core/jobs/job-record';
import { reading } from '@app/core/requests/http-params';
import { recordOf } from '@app/core/requests/rows-of';
import { type Observable, defer, map, of, switchMap } from 'rxjs';
import { jobsOf } from './job-calls';
import { JobFilterCalls } from './job-filter-calls';
import { type JobCounts, JobListSegment } from '../job-replies';
import {
  type FacilityPost,
  type JobListQuery,
  atSameFacility,
  getBodyWithPreferences,
  withOpenings,
} from './job-search-body';

export interface JobSearchQuery extends JobListQuery {
  /** Lists the other job types that this job's card offers at its facility. */
  readonly otherTypesOf?: FacilityPost;
  /** Jobs that differ only in their number are listed once. */
  readonly consolidate?: boolean;
}

export interface JobCountQuery extends Omit<JobSearchQuery, 'start' | 'maxRows'> {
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
export abstract class JobSearchCalls extends JobFilterCalls {
  private known?: {
    readonly stored: JobPreferenceSaveRequest;
    readonly record: Promise<JobPreferenceRecord>;
  };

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
  protected async savedPreference(): Promise<JobPreferenceRecord> {
    const stored = await this.preferences.getPreferences();
    if (!stored) return this.preferences.globelPreferencesImpl();
    if (this.known?.stored !== stored) {
      const record = this.preferences.globelPreferencesImpl(stored);
      this.known = { stored, record };
      record.catch(() => (this.known = undefined));
    }
    return this.known.record;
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
          { ...reading, params },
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
