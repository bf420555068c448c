import { computed, inject, Service, signal } from '@angular/core';
import { AppsflyersAnalyticsService } from '@app/core/analytics/appsflyers-analytics.service';
import { breathe } from '@app/core/breathe';
import { GlobalService } from '@app/core/global.service';
import type { JobRecord } from '@app/core/jobs/job-record';
import { type JobType, SortField } from '@app/core/options';
import type { JobPreferenceRecord } from '@app/core/preference/job-preference';
import { JobPreferenceService } from '@app/core/preference/job-preference.service';
import { SessionStore } from '@app/core/session/session-store';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { type Page, PAGE_SIZE, PagedList } from '@app/ui/list/paged-list';
import { firstValueFrom, map, type Observable, of, tap } from 'rxjs';
import { JobCalls } from '../job-calls';
import { JobChanges } from '../job-changes';
import { type ClientImageSettings, type JobCounts, JobListSegment } from '../job-replies';
import { JobSearchCalls } from '../job-search-calls';
import { PickedJobs } from './picked-jobs';
import { availableJobs, jobCount, type SegmentOrder, segmentWithJobs } from './segment-rules';

/** What the agency's statistics call the selections of its board. */
const viewEvents: Partial<Record<JobListSegment, string>> = {
  [JobListSegment.HIGHEST_PAYING]: 'job_search_highest_paying_viewed',
  [JobListSegment.HOT_JOB]: 'job_search_hot_jobs_viewed',
  [JobListSegment.FEATURED]: 'job_search_featured_jobs_viewed',
};

/** The board asks for each of its selections in a way of its own. */
const boardLists = {
  [JobListSegment.HIGHEST_PAYING]: 'searchHighestPaidJobs',
  [JobListSegment.FEATURED]: 'searchFeaturedJobs',
  [JobListSegment.HOT_JOB]: 'searchHotJobs',
  [JobListSegment.EXCLUSIVE]: 'searchHotJobs',
} as const;

/** Under which it is kept whether cards have pictures. */
const IMAGES = 'facilityPictures';
/** Under which it is kept that the last search had no featured jobs. */
const NONE_FEATURED = 'noneFeatured';

export interface JobListSearch {
  readonly preference: JobPreferenceRecord;
  /** None: those of the preference. */
  readonly jobType: JobType | undefined;
  readonly sortField: SortField;
  /** Lists the matches of this job alert. */
  readonly alertPreferenceId?: number | undefined;
}

/** The jobs of one segment with their number, and the featured ones above them. */
@Service({ autoProvided: false })
export class JobList {
  private readonly analytics = inject(AppsflyersAnalyticsService);
  private readonly global = inject(GlobalService);
  private readonly jobs = inject(JobSearchCalls);
  private readonly jobCalls = inject(JobCalls);
  private readonly picked = inject(PickedJobs);
  private readonly preferences = inject(JobPreferenceService);
  private readonly session = inject(SessionStore);
  private readonly storage = inject(LocalStorageService);

  readonly segment = signal<JobListSegment>(JobListSegment.HIGHEST_PAYING);
  private readonly pages: Readonly<Record<JobListSegment, PagedList<JobRecord>>> = {
    [JobListSegment.HIGHEST_PAYING]: new PagedList(),
    [JobListSegment.HOT_JOB]: new PagedList(),
    [JobListSegment.FEATURED]: new PagedList(),
    [JobListSegment.EXCLUSIVE]: new PagedList(),
  };
  /** Of the segment that is shown. */
  readonly page = computed(() => this.pages[this.segment()]);
  readonly counts = signal<JobCounts | undefined>(undefined);
  /** None while they load. */
  readonly featured = signal<readonly JobRecord[] | undefined>(undefined);
  /** There are some, or they load and there were some the last time: without any, their room would pull up the list. */
  readonly hasFeatured = computed(() => {
    const featured = this.featured();
    return featured ? featured.length > 0 : !this.wasNoneFeatured();
  });
  private readonly wasNoneFeatured = signal(!!this.storage.getItem(NONE_FEATURED));
  /** As they were the last time, until they come: the jobs may be faster, and a picture would push them down. */
  readonly images = signal(this.storage.getRecord<Partial<ClientImageSettings>>(IMAGES) ?? {});
  private readonly matches = signal<number | undefined>(undefined);
  /** Jobs that have openings, in all pages; none until they are counted. */
  readonly available = computed(() => {
    const counts = this.counts();
    return this.matches() ?? (counts && availableJobs(counts, this.segment()));
  });

  private counting?: Promise<JobCounts>;
  private order?: SegmentOrder | undefined;
  private latest?: JobListSearch | undefined;

  constructor() {
    inject(JobChanges).follow((newest) => {
      this.updateAll(newest);
      this.featured.update((jobs) => jobs?.map(newest));
    });
  }

  /** The next count decides which segment is opened. */
  openFirstWithJobs(order: SegmentOrder): void {
    this.order = order;
    this.segment.set(order.primary);
  }

  /** Counts and featured jobs serve every segment and order: only another search asks for them again. */
  clear(): void {
    this.clearPages();
    this.counting = undefined;
    this.counts.set(undefined);
    this.featured.set(undefined);
  }

  /** What a person chose stays, whatever the counts say. */
  open(segment: JobListSegment): void {
    this.order = undefined;
    this.segment.set(segment);
  }

  reportView(): void {
    const event = viewEvents[this.segment()];
    if (event) void this.analytics.logEvent(event);
  }

  load(search: JobListSearch): void {
    this.clearPages();
    this.show(search);
  }

  /** The list of the segment as far as it is there already, else from its beginning. */
  show(search: JobListSearch): void {
    const segment = this.segment();
    this.latest = search;
    this.picked.clear();
    // A registration that is given up leads back to it.
    this.storage.setItem('jobActiveSegment', segment);
    this.matches.set(undefined);
    const page = this.pages[segment];
    if (!page.rows()) void page.start((start) => this.fetch(segment, search, start));
    // Among jobs of all types they are a segment, not a selection above the list.
    const isSelected = search.jobType !== undefined && segment !== JobListSegment.FEATURED;
    if (isSelected && !this.featured()?.length) void this.getFeaturedJobs(search);
  }

  /** The jobs that a notification announced, in place of a search. */
  fetchMatchingJobs(notificationId: string): void {
    this.open(JobListSegment.HIGHEST_PAYING);
    this.latest = undefined;
    this.featured.set([]);
    this.matches.set(0);
    this.jobCalls
      .getMatchingJobsImageConfig()
      .subscribe({ next: (images) => this.showImages(images), error: () => undefined });
    const page = this.page();
    void page.start((start) =>
      this.jobCalls.getMatchingJobs(notificationId, { start, maxRowsToFetch: PAGE_SIZE }).pipe(
        tap(({ count }) => this.matches.set(count)),
        map(({ records, count }) => ({ rows: this.receive(records, page), total: count })),
      ),
    );
  }

  updateJob(jobId: number, change: Partial<JobRecord>): void {
    this.updateAll((job) => (job.jobId === jobId ? { ...job, ...change } : job));
  }

  private clearPages(): void {
    for (const page of Object.values(this.pages)) page.clear();
  }

  private updateAll(change: (job: JobRecord) => JobRecord): void {
    for (const page of Object.values(this.pages)) page.update(change);
  }

  private fetch(
    segment: JobListSegment,
    search: JobListSearch,
    start: number,
  ): Observable<Page<JobRecord>> {
    const who = this.session.isUserLoggedIn() ? 'registered' : 'unregistered';
    void this.analytics.logEvent(`job_filter_applied_${who}_user`);
    const counts = this.counts();
    if (counts && jobCount(counts, segment) === 0) return of({ rows: [], total: 0 });
    const total = this.count(search).then((counted) => jobCount(counted, segment));
    // When the page fails too, nobody asks for the number any more.
    total.catch(() => undefined);
    const query = { ...search, start, maxRows: PAGE_SIZE };
    const request =
      search.jobType === undefined
        ? this.jobs[boardLists[segment]]({ ...query, alertPreferenceId: undefined })
        : this.jobs.searchJobs(segment, query);
    return request.pipe(map((jobs) => ({ rows: this.receive(jobs, this.pages[segment]), total })));
  }

  private count(search: JobListSearch): Promise<JobCounts> {
    if (this.counting) return this.counting;
    // That count takes no type of job for travel; the board then lists all types.
    const request =
      search.jobType === undefined
        ? this.jobs.getJobCounts(search)
        : this.jobs.getConsolidatedJobsCounts(search);
    const counting = firstValueFrom(request);
    this.counting = counting;
    counting.then(
      (counts) => {
        if (this.counting === counting) this.take(counts, search);
      },
      () => {
        if (this.counting === counting) this.counting = undefined;
      },
    );
    return counting;
  }

  private showImages({ displayClientImage, hasDefaultImage }: Partial<ClientImageSettings>): void {
    const images = { displayClientImage, hasDefaultImage };
    this.storage.setRecord(IMAGES, images);
    this.images.set(images);
  }

  private take(counts: JobCounts, search: JobListSearch): void {
    const { hotJobMessage = '', nonHotJobMessage = '' } = counts;
    this.global.agencyJobConfig = { hotJobMessage, nonHotJobMessage };
    this.counts.set(counts);
    this.showImages(counts);
    const segment = this.order ? segmentWithJobs(counts, this.order) : this.segment();
    this.order = undefined;
    if (segment === this.segment()) return;
    this.segment.set(segment);
    this.load(search);
  }

  private async getFeaturedJobs(search: JobListSearch): Promise<void> {
    // Whatever the list is sorted by, the best paid ones are shown here.
    const query = { ...search, sortField: SortField.HighestPay, maxRows: 3 };
    const found = await firstValueFrom(this.jobs.searchFeaturedJobs(query)).catch(() => undefined);
    if (search !== this.latest) return;
    const jobs = found ?? [];
    if (found) this.expectFeatured(jobs.length > 0);
    // The first one fills the screen's width.
    this.featured.set(jobs.slice(0, 1));
    await breathe();
    // A tap that was heard meanwhile may list another segment: these stay above it.
    if (this.featured()?.length) this.featured.set(jobs);
  }

  private expectFeatured(areExpected: boolean): void {
    this.wasNoneFeatured.set(!areExpected);
    if (areExpected) this.storage.removeItem(NONE_FEATURED);
    else this.storage.setItem(NONE_FEATURED, 'true');
  }

  /** Jobs that are posted meanwhile push others to the next page: those are listed already. */
  private receive(jobs: readonly JobRecord[], page: PagedList<JobRecord>): readonly JobRecord[] {
    this.picked.tickExpected(jobs);
    const listed = new Set(page.rows()?.map(({ jobId }) => jobId));
    const added = jobs.filter(({ jobId }) => !listed.has(jobId));
    if (this.session.isUserLoggedIn()) return added;
    // The platform doesn't know the favourites of a visitor: they are kept on the device.
    const favourites = new Set(this.preferences.extractFavJobIds());
    return added.map((job) => ({ ...job, favourite: favourites.has(job.jobId) }));
  }
}
