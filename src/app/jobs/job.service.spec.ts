import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { AppsflyersAnalyticsService } from '@app/core/analytics/appsflyers-analytics.service';
import { FeedbackService } from '@app/core/feedback/feedback.service';
import { OverlayService } from '@app/core/feedback/overlay.service';
import type { JobRecord } from '@app/core/jobs/job-record';
import { firstValueFrom } from 'rxjs';
import { FavouriteJobs } from './favourite-jobs';
import { JobService } from './job.service';
import { JobApplicationCalls } from './job-application-calls';
import { JobCalls } from './job-calls';
import type { JobChange } from './job-changes';
import { JobFilterCalls } from './job-filter-calls';

const turn = () => new Promise((resolve) => setTimeout(resolve));

describe(JobService.name, () => {
  let jobs: JobService;
  let server: HttpTestingController;
  const alerts: string[] = [];
  const events: string[] = [];
  const toasts: (string | undefined)[] = [];

  beforeEach(() => {
    localStorage.clear();
    localStorage.setItem('org', '{"id":5}');
    localStorage.setItem('ACCESS_TOKEN', 'token');
    localStorage.setItem('userInfo', '{"candidateId":17}');
    alerts.length = 0;
    events.length = 0;
    toasts.length = 0;
    const analytics = { logEvent: (name: string) => events.push(name) };
    const feedback = {
      presentErrorToast: ({ msg }: { msg?: string }) => {
        toasts.push(msg);
        return Promise.resolve();
      },
      tell: ({ message }: { message: string }) => {
        alerts.push(message);
        return Promise.resolve();
      },
    };
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideHttpClientTesting(),
        provideRouter([{ path: '**', children: [] }]),
        { provide: AppsflyersAnalyticsService, useValue: analytics },
        { provide: FeedbackService, useValue: feedback },
        { provide: OverlayService, useValue: { closeAllOpenModals: () => Promise.resolve() } },
      ],
    });
    jobs = TestBed.inject(JobService);
    server = TestBed.inject(HttpTestingController);
  });

  /** The only call to a path that ends like this, once it has been sent. */
  async function call(ending: string) {
    await turn();
    return server.expectOne(({ url }) => url.endsWith(ending));
  }

  const favour = (job: JobRecord) => TestBed.inject(FavouriteJobs).toggle(job);

  async function answerPreference(): Promise<void> {
    const searchRequest = '{"jobTypes":[{"value":"TRAVEL","label":"Travel"}]}';
    (await call('/jobs/preferences')).flush({ searchRequest, schedulerJson: '{}' });
  }

  it('applies with the stored answers, then sends the standard pay package and the time off', async () => {
    const details = {
      timeOffRequests: ['12/24/2025', '12/26/2025'],
      timeToContact: { value: 'MORNING', label: 'Morning' },
      specialRequests: '',
    };
    localStorage.setItem('jobRequestDetails', JSON.stringify(details));
    const applied = jobs.applyJob(9);
    const application = await call('/jobs/apply');
    expect(application.request.body).toMatchObject({
      jobIds: [9],
      bestTimeToContact: 'MORNING',
      specialRequest: null,
      timeOff: '["12/24/2025","12/26/2025"]',
    });
    application.flush(null);
    const dealSheetPayPackageDetailsDTO = { dealSheetHousingTypeId: 'NONE', benefitIds: [3, 4, 5] };
    (await call('/job/9/master/custompaypackage')).flush({ dealSheetPayPackageDetailsDTO });
    expect((await call('/timeoffs/candidatemobile')).request.body).toEqual([
      { startDate: '2025-12-24', endDate: '2025-12-24' },
      { startDate: '2025-12-26', endDate: '2025-12-26' },
    ]);
    expect((await call('/jobs/9/mobile/dealsheet/create')).request.body).toEqual({
      dealSheetHousingTypeId: 'NONE',
      benefitIds: [3, 4, 5],
      dealSheetTravelAllowanceTypeId: null,
      totalAmount: null,
      customize: 3,
    });
    await answerPreference();
    (await call('/jobs/suggested')).flush([]);
    expect(await applied).toBe('confirmed');
    expect(alerts).toHaveLength(1);
    expect(events).toEqual(['application_submitted']);
  });

  it.each([
    ['fail', { status: 500, statusText: 'Down' }],
    ['come empty', { status: 200, statusText: 'OK' }],
  ])('confirms an application also when the suggestions %s', async (_, reply) => {
    const applied = jobs.applyJob(9);
    (await call('/jobs/apply')).flush({ message: 'Welcome!' });
    await answerPreference();
    (await call('/jobs/suggested')).flush(null, reply);
    expect(await applied).toBe('confirmed');
    expect(alerts).toEqual(['Welcome!']);
  });

  it.each([
    ['PHYS_ADV_PRACTICE', 'Locums'],
    ['NURSING', 'Local'],
  ])('calls local jobs of the career %s %s', async (career, label) => {
    const choices = firstValueFrom(TestBed.inject(JobFilterCalls).onSelectOffer([career]));
    (await call('/filter/professions/specialties')).flush({
      jobTypes: [{ value: 'LOCAL', label: 'Local' }],
    });
    expect((await choices).jobTypes).toEqual([{ value: 'LOCAL', label }]);
  });

  it('opens suggestions in place of the confirmation', async () => {
    const applied = jobs.applyJob(9);
    (await call('/jobs/apply')).flush({});
    await answerPreference();
    (await call('/jobs/suggested')).flush([{ jobId: 10 }]);
    expect(await applied).toBe('suggestions');
    expect(alerts).toEqual([]);
    expect(TestBed.inject(Router).url).toBe('/user/job/suggestion');
    expect(jobs.suggestedJobsList).toEqual([{ jobId: 10 }]);
  });

  it('forgets the picked jobs after a failed application: the next person must not apply for them', async () => {
    localStorage.setItem('selectedJobIds', '[4,5]');
    jobs.suggestedJobsList = [{ jobId: 4 }];
    const applied = jobs.applySelectedJobs();
    const application = await call('/jobs/apply');
    expect(application.request.body).toMatchObject({ jobIds: [4, 5] });
    application.flush({ errorMessage: 'Closed.' }, { status: 409, statusText: 'Refused' });
    expect(await applied).toBe(false);
    expect(toasts).toEqual(['Closed.']);
    expect(jobs.suggestedJobsList).toEqual([{ jobId: 4 }]);
    expect([...alerts, ...events]).toEqual([]);
    expect(localStorage.getItem('selectedJobIds')).toBe('[]');
  });

  it('never sends an application again whose answer was lost', async () => {
    const lost = { status: 502, statusText: 'Bad Gateway' };
    const first = jobs.applyJob(4);
    (await call('/jobs/apply')).flush(null, lost);
    (await call('/jobs/4')).flush(null, lost);
    expect(await first).toBe('failed');
    expect(toasts).toHaveLength(1);

    const second = jobs.applyJob(4);
    (await call('/jobs/4')).flush({ jobId: 4, applied: true });
    await answerPreference();
    (await call('/jobs/suggested')).flush([]);
    expect(await second).toBe('confirmed');
    server.expectNone(({ url }) => url.endsWith('/jobs/apply'));
    expect([alerts.length, events.length]).toEqual([1, 1]);
  });

  it('marks a job once its application turns out to have arrived', async () => {
    const lost = { status: 502, statusText: 'Bad Gateway' };
    jobs.suggestedJobsList = [{ jobId: 4 }, { jobId: 5 }];
    const applied = jobs.applyJob(4);
    (await call('/jobs/apply')).flush(null, lost);
    (await call('/jobs/4')).flush(null, lost);
    expect(await applied).toBe('failed');
    void jobs.rest.resume();
    (await call('/jobs/4')).flush({ jobId: 4, applied: true });
    await turn();
    expect(jobs.suggestedJobsList).toEqual([{ jobId: 4, applied: true }, { jobId: 5 }]);
  });

  it('takes the success of one application for no news of another', async () => {
    const lost = { status: 502, statusText: 'Bad Gateway' };
    jobs.suggestedJobsList = [{ jobId: 4 }, { jobId: 5 }];
    void jobs.applyJob(4);
    (await call('/jobs/apply')).flush(null, lost);
    (await call('/jobs/4')).flush(null, lost);
    await turn();
    void jobs.applyJob(5);
    (await call('/jobs/apply')).flush({});
    await turn();
    expect(jobs.suggestedJobsList).toEqual([{ jobId: 4 }, { jobId: 5, applied: true }]);
  });

  it.each<[string, () => unknown, string, JobChange]>([
    ['an application', () => jobs.applyJob(4), '/jobs/apply', { applied: true }],
    [
      'a withdrawal',
      () => TestBed.inject(JobApplicationCalls).withdraw([4]),
      '/jobs/retract',
      { applied: false },
    ],
    ['a new favourite', () => favour({ jobId: 4 }), '/favourite/4', { favourite: true }],
    [
      'a former favourite',
      () => favour({ jobId: 4, favourite: true }),
      '/favourite/4',
      { favourite: false },
    ],
  ])('shows %s wherever the job is listed, once it is taken', async (_, act, path, change) => {
    const before = { jobId: 4, applied: !change.applied, favourite: !change.favourite };
    jobs.suggestedJobsList = [before, { jobId: 5 }];
    void act();
    const request = await call(path);
    expect(jobs.suggestedJobsList).toEqual([before, { jobId: 5 }]);
    request.flush('Success');
    await turn();
    expect(jobs.suggestedJobsList).toEqual([{ ...before, ...change }, { jobId: 5 }]);
  });

  it.each([
    { perDiemScreens: true, keepPerDiem: false, labels: ['Travel', 'Per Diem', 'Staff'] },
    { perDiemScreens: false, keepPerDiem: false, labels: ['Travel', 'Staff'] },
    { perDiemScreens: false, keepPerDiem: true, labels: ['Travel', 'Per Diem', 'Staff'] },
  ])('offers $labels ($perDiemScreens, $keepPerDiem)', async ({ labels, ...given }) => {
    const mobilePermissions = given.perDiemScreens ? ['ENABLE_PRN_SCREENS'] : [];
    localStorage.setItem('agencyConfiguration', JSON.stringify({ mobilePermissions }));
    const jobTypes = [
      { value: 'PERM', label: 'Permanent', sortOrder: 3 },
      { value: 'PERDIEM', label: 'PRN', sortOrder: 2 },
      { value: 'TRAVEL', label: 'Travel', sortOrder: 1 },
    ];
    const seen: string[][] = [];
    const ask = () =>
      TestBed.inject(JobFilterCalls)
        .getJobPreferenceFilters(given)
        .subscribe(({ sortedJobTypes }) => seen.push(sortedJobTypes.map((each) => each.label)));
    ask();
    // The second caller shares the first one's request.
    ask();
    (await call('shiftTypesWithWeekends=true')).flush({ jobTypes, sortedJobTypes: jobTypes });
    expect(seen).toEqual([labels, labels]);
  });

  it('knows of a job what was changed while its details were on their way', async () => {
    const details = firstValueFrom(TestBed.inject(JobCalls).getJobDetailsById(7));
    const marked = favour({ jobId: 7 });
    (await call('/favourite/7')).flush('');
    await marked;
    (await call('/jobs/7')).flush({ jobId: 7, favourite: false });
    expect(await details).toEqual({ jobId: 7, favourite: true });
  });
});
