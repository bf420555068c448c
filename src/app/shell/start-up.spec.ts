/*
 * Drives the start of the app on a fake clock, with the phone, push and toasts replaced by doubles
 * and HTTP answered by hand. Doubles write their calls into one shared list, and each look empties
 * it, so an expectation covers just what came since the one before. The first test follows one
 * start from 0 to 5060 ms, and its steps build on each other. The second varies the answer about
 * the organization.
 */
import { provideHttpClient } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { LaunchScreen } from '@app/core/device/launch-screen';
import { type PushListeners, PushMessages } from '@app/core/device/push-messages';
import { FeedbackService } from '@app/core/feedback/feedback.service';
import { OverlayControllers } from '@app/core/feedback/overlay-controllers';
import { AuthService } from '@app/core/session/auth.service';
import { AppVersionService } from '@app/core/settings/app-version.service';
import { PlatformInfo } from '@app/core/settings/platform-info';
import { BadgeCheck } from './badge-check';
import { Landing } from './landing';
import { NotificationService } from './notification.service';
import { StartUp } from './start-up';

const organization = { id: 5, code: 'CMH' };

describe(StartUp.name, () => {
  let events: string[];
  let tap: PushListeners['tapped'];
  let server: HttpTestingController;
  let startUp: StartUp;

  // Records the call at once, before its promise resolves, so the list keeps the order of the
  // calls. The vi.fn doubles can be called without leaving a trace in it.
  const note =
    <T>(event: string, result?: T) =>
    () => {
      events.push(event);
      return Promise.resolve(result);
    };

  beforeEach(() => {
    vi.useFakeTimers();
    events = [];
    localStorage.clear();
    localStorage.setItem('ACCESS_TOKEN', 'token');
    // The candidate id makes the owner of the device known; without it no push token would be
    // linked.
    localStorage.setItem('userInfo', '{"candidateId":17}');
    // There is no isIos here, so the version label takes the Android version.
    const phone = {
      platform: 'android',
      isDesktop: () => false,
      isPlatformCheckForShareUrl: () => false,
      getAppInfo: () => Promise.resolve({ appBuild: '1', appVersion: '3.10' }),
      getDeviceId: () => Promise.resolve('phone'),
    };
    const push = {
      start: (listeners: PushListeners) => {
        tap = listeners.tapped;
        return Promise.resolve();
      },
    };
    const notifications = {
      monitorNotificationPermission: vi.fn(),
      onNotify: note('tap followed'),
    };
    const auth = { linkFcmAndDeviceId: note('push token linked'), tellSignOut: vi.fn() };
    const feedback = {
      presentToast: note('toast'),
      presentErrorToast: note('error toast'),
    };
    TestBed.configureTestingModule({
      providers: [
        provideHttpClient(),
        provideHttpClientTesting(),
        provideRouter([]),
        { provide: PlatformInfo, useValue: phone },
        { provide: PushMessages, useValue: push },
        { provide: FeedbackService, useValue: feedback },
        { provide: NotificationService, useValue: notifications },
        { provide: LaunchScreen, useValue: { hide: note('launch screen hidden') } },
        { provide: AuthService, useValue: auth },
        { provide: BadgeCheck, useValue: { clear: vi.fn(), check: note('badge checked') } },
        { provide: AppVersionService, useValue: { checkAppVersion: note('version checked') } },
        {
          provide: Landing,
          useValue: { begin: vi.fn(), checkCampaignAvailablility: note('landed') },
        },
        {
          provide: OverlayControllers,
          useValue: { alerts: () => Promise.resolve(), preload: () => Promise.resolve() },
        },
      ],
    });
    server = TestBed.inject(HttpTestingController);
    startUp = TestBed.inject(StartUp);
  });
  afterEach(() => vi.useRealTimers());

  // The async form also lets promises settle between timers, which is why passing 0 ms is enough
  // after an answer.
  const passed = (milliseconds: number) => vi.advanceTimersByTimeAsync(milliseconds);
  // A match takes the request off the open list, so a second look doesn't find it again.
  const asked = (path: string) => server.match(({ url }) => url.includes(path));
  /** What has happened since the last look. */
  const news = () => events.splice(0);

  it('brings a phone up in its order, with a tapped notification held until the splash ends', async () => {
    startUp.start();
    await passed(399);
    expect(news()).toEqual([]);
    await passed(1);
    expect(news()).toEqual(['launch screen hidden']);
    tap({ id: '1', data: {} });

    await passed(599);
    expect(asked('/organizations/KTP')).toEqual([]);
    await passed(1);
    expect(news()).toEqual(['push token linked', 'badge checked']);
    asked('/organizations/KTP')[0]?.flush(organization);
    await passed(0);
    // The organization alone isn't enough: the start waits, up to 6000 ms, for the permissions and
    // the configuration as well.
    expect(startUp.loadApp()).toBe(false);
    // A failure here must not hold the app back: the label checked below is set after both calls.
    asked('/permissions')[0]?.flush(null, { status: 500, statusText: 'Down' });
    asked('/configurations')[0]?.flush({ androidDisplayVersion: '3.10.2' });
    await passed(0);
    expect(startUp.loadApp()).toBe(true);
    expect(startUp.versionLabel()).toBe('Version 3.10.2');
    expect(news()).toEqual(['landed']);

    // The splash lasts 4960 ms, 124 ticks of 40, and 1000 have passed: this stops one short of its
    // end.
    await passed(4960 - 1000 - 1);
    expect(news()).toEqual([]);
    await passed(1);
    await vi.dynamicImportSettled();
    expect(news()).toEqual(['version checked']);
    await passed(100);
    expect(news()).toEqual(['tap followed']);
  });

  it.each([
    { known: true, status: 500, told: ['landed'] },
    { known: false, status: 500, told: ['error toast'] },
    { known: false, status: 200, told: ['toast'] },
    { known: false, status: 200, reply: { id: null }, told: ['toast'] },
  ])('shows the shell without an answer about the agency; known: $known', async (row) => {
    // A stored id is what counts as known; then a failed answer is passed over and the start goes
    // on to the landing.
    if (row.known) localStorage.setItem('org', JSON.stringify(organization));
    startUp.start();
    await passed(1000);
    news();
    const { reply = null, status } = row;
    asked('/organizations/KTP')[0]?.flush(reply, { status, statusText: '-' });
    await passed(0);
    // Without a known organization neither is asked for, and the loop has nothing to do.
    for (const call of [...asked('/permissions'), ...asked('/configurations')]) call.flush(null);
    await passed(0);
    // A failed answer hides the launch screen a second time, which isn't the point here.
    expect(news().filter((event) => event !== 'launch screen hidden')).toEqual(row.told);
    expect(startUp.loadApp()).toBe(true);
  });
});
