import {
  HttpClient,
  HttpEventType,
  provideHttpClient,
  withInterceptors,
} from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { firstValueFrom } from 'rxjs';
import { LastTap } from '../device/last-tap';
import { FeedbackService } from '../feedback/feedback.service';
import { Loaders } from '../feedback/loaders';
import { OverlayService } from '../feedback/overlay.service';
import { GlobalService } from '../global.service';
import { AuthService } from '../session/auth.service';
import { SessionStore } from '../session/session-store';
import { environment } from '../settings/environment';
import { noAnswer, platformError } from './failures';
import { follow, stopWaiting } from './followed';
import { ErrorHandleMode, errorHandler, quietOffline } from './http-params';
import { HttpRequestInterceptor } from './http-request.interceptor';

const profile = `${environment.baseConst}/candidates/17/profile`;
const jobs = `${environment.baseConst}/candidates/17/jobs`;
const unlinkAddress = `${environment.baseConst}/candidates/17/fcm-registration/update`;
const tokens = (name: string) => ({
  access_token: name,
  refresh_token: `refresh ${name}`,
  tokenVerifier: 'verifier',
  applicationTypeId: 'CANDIDATE',
});
const expired = { errorCode: 'TOKEN_EXPIRED' };
const refused = { status: 401, statusText: 'Refused' };

describe(HttpRequestInterceptor.name, () => {
  const loaders = { dismissLoader: vi.fn() };
  const feedback = {
    noInternetConnectionAlert: vi.fn(),
    presentToast: vi.fn(),
  };
  let server: HttpTestingController;
  let session: SessionStore;

  beforeEach(() => {
    vi.resetAllMocks();
    localStorage.clear();
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(
          withInterceptors([
            (request, next) => TestBed.inject(HttpRequestInterceptor).intercept(request, next),
          ]),
        ),
        provideHttpClientTesting(),
        provideRouter([{ path: '**', children: [] }]),
        { provide: FeedbackService, useValue: feedback },
        { provide: Loaders, useValue: loaders },
        { provide: OverlayService, useValue: { closeAllOpenModals: () => Promise.resolve(true) } },
      ],
    });
    server = TestBed.inject(HttpTestingController);
    session = TestBed.inject(SessionStore);
    signIn('old');
  });

  function signIn(token: string): void {
    session.storeTokenDetails(tokens(token));
    session.setUserInfo({ candidateId: 17 });
  }

  /** Sends a call; what became of it stands in the list. */
  function get(address: string, options = {}) {
    const outcome: unknown[] = [];
    const call = TestBed.inject(HttpClient)
      .get(address, options)
      .subscribe({ next: (reply) => outcome.push(reply), error: () => outcome.push('failed') });
    return { outcome, leave: () => call.unsubscribe() };
  }
  const at = (address: string) => server.expectOne((request) => request.url === address);
  const answerExpired = (address: string) => at(address).flush(expired, refused);
  const tokenOf = (address: string) => {
    const call = at(address);
    return { call, token: call.request.headers.get('Authorization') };
  };

  it('cuts off a save that nobody waits for any more, also while its session is renewed', async () => {
    const http = TestBed.inject(HttpClient);
    const failures: unknown[] = [];
    const save = (address: string) =>
      void follow(() => firstValueFrom(http.put(address, {}))).catch((error: unknown) =>
        failures.push(error),
      );
    // What the app sends by itself goes on.
    http.put(unlinkAddress, {}).subscribe();
    save(profile);
    save(jobs);
    const [background, change] = [at(unlinkAddress), at(profile)];
    answerExpired(jobs);
    const renewal = at(environment.apiOauthUrl);
    stopWaiting();
    renewal.flush(tokens('new'));
    expect([background.cancelled, change.cancelled]).toEqual([false, true]);
    server.expectNone(({ url }) => url === jobs);
    expect(session.getAccessToken()).toBe('new');
    await vi.waitFor(() => expect(failures).toEqual([noAnswer, noAnswer]));
  });

  it.each([
    { responseType: 'text', body: '<HTML><title>Request Rejected</title>', isAnswer: false },
    { responseType: 'text', body: '\n<!DOCTYPE html><html>', isAnswer: false },
    { responseType: 'text', body: '<!-- blocked.html --><html>', isAnswer: false },
    { responseType: 'text', body: 'Success', isAnswer: true },
    { responseType: 'blob', body: new Blob([], { type: 'text/html' }), isAnswer: false },
    { responseType: 'blob', body: new Blob([], { type: 'application/pdf' }), isAnswer: true },
  ] as const)('takes $body for an answer: $isAnswer', ({ responseType, body, isAnswer }) => {
    const outcome: unknown[] = [];
    TestBed.inject(HttpClient)
      .request('POST', profile, { responseType })
      .subscribe({
        next: (reply) => outcome.push(reply),
        error: (error: unknown) => outcome.push(error),
      });
    at(profile).flush(body);
    expect(outcome).toEqual([isAnswer ? body : noAnswer]);
  });

  it('says what helps where a proxy finds a file too large', () => {
    const failed = vi.fn();
    TestBed.inject(HttpClient)
      .post(profile, new FormData(), { responseType: 'text' })
      .subscribe({ error: failed });
    at(profile).flush('<html>413', { status: 413, statusText: '-' });
    const words = platformError(failed.mock.lastCall?.[0]).errorMessage;
    expect(words).toContain('choose a smaller file');
  });

  it('asks once for a new token, with which every waiting call goes on', () => {
    const calls = [get(profile), get(jobs)];
    answerExpired(profile);
    answerExpired(jobs);
    at(environment.apiOauthUrl).flush(tokens('new'));
    for (const address of [profile, jobs]) {
      const { call, token } = tokenOf(address);
      expect(token).toBe('Bearer new');
      call.flush(address);
    }
    expect(calls.map(({ outcome }) => outcome)).toEqual([[profile], [jobs]]);
    expect(session.getRefreshToken()).toBe('refresh new');
    // Nobody may take what is still being saved for done.
    expect(loaders.dismissLoader).not.toHaveBeenCalled();
  });

  it.each([
    { what: 'a download', responseType: 'blob', packed: (text: string) => new Blob([text]) },
    {
      what: 'a call whose reply nobody reads',
      responseType: 'text',
      packed: (text: string) => text,
    },
  ] as const)('reads the failure of $what like any other', async ({ responseType, packed }) => {
    const failures: unknown[] = [];
    TestBed.inject(HttpClient)
      .request('GET', profile, { responseType })
      .subscribe({ error: (error: unknown) => failures.push(platformError(error).errorMessage) });
    const fail = (body: object, status: number) =>
      at(profile).flush(packed(JSON.stringify(body)), { status, statusText: '-' });
    fail(expired, 401);
    (await vi.waitFor(() => at(environment.apiOauthUrl))).flush(tokens('new'));
    fail({ errorMessage: 'This document has been withdrawn.' }, 409);
    await vi.waitFor(() => expect(failures).toEqual(['This document has been withdrawn.']));
  });

  it('keeps the new token also when the page that needed it has been left', () => {
    const call = get(profile);
    answerExpired(profile);
    call.leave();
    at(environment.apiOauthUrl).flush(tokens('new'));
    expect(session.getAccessToken()).toBe('new');
  });

  it('takes the token that another tab has got meanwhile', () => {
    const { outcome } = get(profile);
    session.storeTokenDetails(tokens('new'));
    answerExpired(profile);
    const { call, token } = tokenOf(profile);
    expect(token).toBe('Bearer new');
    call.flush('Maya');
    expect(outcome).toEqual(['Maya']);
    server.expectNone(environment.apiOauthUrl);
  });

  it.each([
    { reply: 'an empty reply', body: null, status: 200, staysSignedIn: false, toasts: 1 },
    { reply: 'a refusal', body: expired, status: 401, staysSignedIn: false, toasts: 1 },
    { reply: 'maintenance', body: {}, status: 503, staysSignedIn: true, toasts: 1 },
    { reply: 'a lost gateway', body: {}, status: 502, staysSignedIn: true, toasts: 1 },
    {
      reply: 'the page of some Wi-Fi',
      body: '<html>',
      status: 403,
      staysSignedIn: true,
      toasts: 1,
    },
    { reply: 'no answer', body: null, status: 0, staysSignedIn: true, toasts: 0 },
  ])('after $reply to a refresh stays signed in: $staysSignedIn', async (row) => {
    const signOut = vi.spyOn(TestBed.inject(AuthService), 'endSession');
    const calls = [get(profile, { params: errorHandler(ErrorHandleMode.TOAST) }), get(jobs)];
    answerExpired(profile);
    answerExpired(jobs);
    const refresh = at(environment.apiOauthUrl);
    if (row.status === 0) refresh.error(new ProgressEvent('error'));
    else refresh.flush(row.body, { status: row.status, statusText: '-' });
    await vi.waitFor(() => expect(session.isUserLoggedIn()).toBe(row.staysSignedIn));
    // Who was signed out hears that alone.
    const heard = row.staysSignedIn ? ['failed'] : [];
    await vi.waitFor(() => expect(calls.map(({ outcome }) => outcome)).toEqual([heard, heard]));
    expect(signOut).toHaveBeenCalledTimes(row.staysSignedIn ? 0 : 1);
    await vi.waitFor(() => expect(feedback.presentToast).toHaveBeenCalledTimes(row.toasts));
  });

  it.each([
    { status: 500, staysSignedIn: true, toasts: 1 },
    { status: 401, staysSignedIn: false, toasts: 1 },
  ])('treats a repeated call that fails with $status like any other', async (row) => {
    const { outcome } = get(profile, { params: errorHandler(ErrorHandleMode.TOAST) });
    answerExpired(profile);
    at(environment.apiOauthUrl).flush(tokens('new'));
    at(profile).flush({ errorMessage: 'No.' }, { status: row.status, statusText: '-' });
    expect(outcome).toEqual(row.staysSignedIn ? ['failed'] : []);
    expect(session.isUserLoggedIn()).toBe(row.staysSignedIn);
    await vi.waitFor(() => expect(feedback.presentToast).toHaveBeenCalledTimes(row.toasts));
  });

  it('lets no late reply of an ended session touch the next one', async () => {
    const calls = [get(profile), get(jobs, { params: errorHandler(ErrorHandleMode.TOAST) })];
    answerExpired(profile);
    TestBed.inject(AuthService).logOut();
    const unlink = await vi.waitFor(() => at(unlinkAddress));
    signIn('next');
    at(environment.apiOauthUrl).flush(tokens('new'));
    at(jobs).flush({ errorCode: 'invalid_token' }, refused);
    unlink.flush({ errorCode: 'invalid_token' }, refused);
    expect(session.getAccessToken()).toBe('next');
    expect(calls.map(({ outcome }) => outcome)).toEqual([[], []]);
    expect(feedback.presentToast).not.toHaveBeenCalled();
  });

  it.each([
    { address: profile, sent: { Authorization: 'Bearer old' } },
    { address: `${environment.baseUrl}5/contactus`, sent: {} },
    {
      address: `${environment.apiMobilePRNService_v1}/insecure/shifts`,
      sent: { credential: environment.orviaPRNAuthKey },
    },
    { address: 'https://elsewhere.test/api/insecure/mobile-prn-service', sent: {} },
    { address: './assets/i18n/en.json', sent: {} },
  ])('sends to $address only what belongs there', ({ address, sent }) => {
    get(address);
    const { headers } = at(address).request;
    const names = ['Authorization', 'credential'].filter((name) => headers.has(name));
    expect(Object.fromEntries(names.map((name) => [name, headers.get(name)]))).toEqual(sent);
  });

  it.each([
    { mode: ErrorHandleMode.TOAST, status: 500, toasts: 1 },
    { mode: ErrorHandleMode.UNKNOWN, status: 400, toasts: 1 },
    { mode: ErrorHandleMode.TOAST, status: 502, toasts: 1, body: null },
    { mode: ErrorHandleMode.SKIP, status: 500, toasts: 0 },
    { mode: ErrorHandleMode.TOAST, status: 401, toasts: 0 },
    { mode: undefined, status: 500, toasts: 0 },
  ])('shows a failure with $status in mode $mode as $toasts toasts', (row) => {
    get(profile, row.mode === undefined ? {} : { params: errorHandler(row.mode) });
    const call = at(profile);
    expect(call.request.params.keys()).toEqual(['platform', 'version', 'cacheBuster']);
    const { body = { errorMessage: 'No.' } } = row;
    call.flush(body, { status: row.status, statusText: '-' });
    expect(feedback.presentToast).toHaveBeenCalledTimes(row.toasts);
  });

  it.each([
    { what: 'a list', method: 'GET', options: {}, notices: 0 },
    { what: 'a search', method: 'POST', options: quietOffline, notices: 0 },
    { what: 'a save', method: 'POST', options: {}, notices: 1 },
    { what: 'a download', method: 'GET', options: { responseType: 'blob' }, notices: 1 },
  ] as const)('tells a lost network $notices times to who has tapped for $what', (row) => {
    TestBed.inject(LastTap);
    document.dispatchEvent(new Event('click'));
    TestBed.inject(HttpClient)
      .request(row.method, profile, row.options)
      .subscribe({ error: () => undefined });
    at(profile).error(new ProgressEvent('error'));
    expect(feedback.noInternetConnectionAlert).toHaveBeenCalledTimes(row.notices);
  });

  it('covers nothing that somebody taps for because the phone can’t be linked meanwhile', async () => {
    TestBed.inject(LastTap);
    document.dispatchEvent(new Event('click'));
    const link = TestBed.inject(AuthService).linkUnlinkFcmId();
    (await vi.waitFor(() => at(unlinkAddress))).error(new ProgressEvent('error'));
    await link;
    expect(feedback.noInternetConnectionAlert).not.toHaveBeenCalled();
  });

  it('tells a platform that is down from one of its services', async () => {
    localStorage.setItem('org', '{"id":5}');
    const global = TestBed.inject(GlobalService);
    const fail = async (configurationStatus: number) => {
      const { outcome } = get(profile);
      at(profile).flush(null, { status: 503, statusText: '-' });
      const vital = await vi.waitFor(() =>
        server.expectOne(({ url }) => url.includes('/5/configurations?')),
      );
      vital.flush({}, { status: configurationStatus, statusText: '-' });
      await vi.waitFor(() => expect(outcome).toEqual(['failed']));
      return global.appMaintenanceInprogress;
    };
    expect(await fail(200)).toBe(false);
    get(jobs);
    const sentBefore = at(jobs);
    expect(await fail(503)).toBe(true);
    sentBefore.flush([]);
    expect(global.appMaintenanceInprogress).toBe(true);
    get(jobs);
    at(jobs).flush(null, { status: 404, statusText: '-' });
    expect(global.appMaintenanceInprogress).toBe(false);
  });

  it('ends a call that stands still, but no upload that goes on', () => {
    vi.useFakeTimers();
    const calls = [get(jobs), get(profile)];
    vi.advanceTimersByTime(29_000);
    at(profile).event({ type: HttpEventType.UploadProgress, loaded: 1 });
    vi.advanceTimersByTime(29_000);
    expect(calls.map(({ outcome }) => outcome)).toEqual([['failed'], []]);
    vi.useRealTimers();
  });
});
