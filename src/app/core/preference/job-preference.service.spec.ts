import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { stopWaiting } from '../requests/followed';
import type { JobPreferenceSaveRequest } from './job-preference';
import { JobPreferenceService } from './job-preference.service';
import { getPreferanceDTO } from './job-preference-convert';

const option = (value: number) => ({ value, label: `${value}` });

describe(JobPreferenceService.name, () => {
  let preferences: JobPreferenceService;
  let server: HttpTestingController;

  beforeEach(() => {
    localStorage.clear();
    localStorage.setItem('org', '{"id":5}');
    localStorage.setItem('notificationStatus', 'true');
    TestBed.configureTestingModule({
      providers: [provideHttpClient(), provideHttpClientTesting()],
    });
    preferences = TestBed.inject(JobPreferenceService);
    server = TestBed.inject(HttpTestingController);
  });

  function signIn(): void {
    localStorage.setItem('ACCESS_TOKEN', 'token');
    localStorage.setItem('userInfo', '{"candidateId":17}');
  }

  const save = (request: JobPreferenceSaveRequest) => {
    preferences.saveJobPreferance(request).subscribe({ error: () => undefined });
    return server.expectOne({ method: 'POST' });
  };
  const sentBody = (request: JobPreferenceSaveRequest) =>
    save(request).request.body as JobPreferenceSaveRequest;

  it('lets only a visitor’s device be notified of matches', () => {
    expect(sentBody({ notify: false }).notify).toBe(true);
    expect(sentBody({})).not.toHaveProperty('notify');
    signIn();
    const call = save({ notify: true });
    expect(call.request.url).toMatch(/\/v3\/candidates\/17\/preference$/);
    expect((call.request.body as JobPreferenceSaveRequest).notify).toBe(false);
  });

  it('keeps a customised pay package until a save that carried it has succeeded', () => {
    const customPayPackageDTO = { totalAmount: 300 };
    preferences.setJobPayPackage(customPayPackageDTO);
    save({}).flush(null, { status: 500, statusText: 'Down' });
    const repeated = save({});
    expect(repeated.request.body).toEqual({ customPayPackageDTO });
    repeated.flush('Success');
    expect(preferences.getJobPayPackage()).toBeUndefined();
  });

  it('bears whatever another version has left in place of a visitor’s favorites', () => {
    localStorage.setItem('favJobs', '{"jobId":9}');
    expect(preferences.extractFavJobIds()).toEqual([]);
  });

  it('asks once for the preference, reads what is being saved, and asks again after that', async () => {
    signIn();
    const both = Promise.all([preferences.getPreferences(), preferences.getPreferences()]);
    server.expectOne({ method: 'GET' }).flush({ searchRequest: '{}' });
    expect((await both)[1]).toEqual({ searchRequest: '{}' });
    await preferences.getPreferences();
    server.expectNone({ method: 'GET' });

    const saving = save({ searchRequest: '{"weeklyPay":2500}' });
    expect(await preferences.getPreferences()).toEqual({ searchRequest: '{"weeklyPay":2500}' });
    saving.flush('Success');
    const next = preferences.getPreferences();
    server.expectOne({ method: 'GET' }).flush(null);
    expect(await next).toBeNull();
  });

  it('hands the latest search to the next sign-in, but for what a new person begins with', () => {
    const mirrored = () => localStorage.getItem('localJobPref');
    save({ searchRequest: '{"orgStates":[]}' }).flush('Success');
    expect(mirrored()).toBe('{"orgStates":[]}');
    preferences.saveJobPreferance({ searchRequest: '{}' }, { isChosen: false }).subscribe();
    server.expectOne({ method: 'POST' }).flush(null);
    expect(mirrored()).toBe('{"orgStates":[]}');
  });

  it('begins a search anew in the career that the candidate changes to, and leaves others alone', async () => {
    signIn();
    const change = (searched: string) => {
      preferences.forgetPreferences();
      const changed = preferences.changeCareer('NURSING', 'ALLIED');
      const search = { offerings: [{ value: searched, label: '' }], orgStates: [option(44)] };
      server.expectOne({ method: 'GET' }).flush({ searchRequest: JSON.stringify(search) });
      return changed;
    };
    await change('NONCLINICAL');
    server.expectNone({ method: 'POST' });
    const changed = change('NURSING');
    const save = await vi.waitFor(() => server.expectOne({ method: 'POST' }));
    save.flush('Success');
    await changed;
    const { searchRequest } = save.request.body as JobPreferenceSaveRequest;
    expect(JSON.parse(searchRequest ?? '')).toMatchObject({
      offerings: [{ value: 'ALLIED' }],
      orgStates: [],
    });
  });

  it('knows nothing yet of who has just signed in', async () => {
    // A new visitor has no preference.
    await preferences.getPreferences();
    const known: unknown[] = [];
    const read = () => preferences.readSearch().subscribe((search) => known.push(search));
    read();
    expect(known).toEqual([getPreferanceDTO()]);
    signIn();
    read();
    expect(known).toHaveLength(1);
  });

  it('asks again after a failure', async () => {
    signIn();
    const failed = preferences.getPreferences();
    server.expectOne({ method: 'GET' }).flush(null, { status: 500, statusText: 'Down' });
    await expect(failed).rejects.toThrow();
    const next = preferences.getPreferences();
    server.expectOne({ method: 'GET' }).flush({});
    expect(await next).toEqual({});
  });

  it('asks again after a call that the person has given up', () => {
    signIn();
    void preferences.getPreferences();
    stopWaiting();
    void preferences.getPreferences();
    expect(server.match({ method: 'GET' })).toHaveLength(2);
  });

  it('drops nursing choices that are no longer offered', async () => {
    const record = preferences.globelPreferencesImpl({
      searchRequest: JSON.stringify({ professions: [option(1), option(2)] }),
      schedulerJson: '{"offeringIds":["NURSING"]}',
    });
    await Promise.resolve();
    const call = server.expectOne({ method: 'POST' });
    expect(call.request.url).toMatch(/\/organizations\/5\/filter\/professions\/specialties$/);
    call.flush({ professions: [option(2)], specialties: [], jobTypes: [] });
    expect((await record).professions).toEqual([option(2)]);
  });
});
