import { ApplicationRef, inject, Injector, Service, signal } from '@angular/core';
import { NavigationStart, Router } from '@angular/router';
import { AppLifecycle } from '@app/core/device/app-lifecycle';
import { LaunchScreen } from '@app/core/device/launch-screen';
import { NativeStore } from '@app/core/device/native-store';
import { NetworkStatus } from '@app/core/device/network-status';
import { FeedbackService } from '@app/core/feedback/feedback.service';
import { Loaders } from '@app/core/feedback/loaders';
import { OverlayControllers } from '@app/core/feedback/overlay-controllers';
import { PageLayout } from '@app/core/feedback/page-layout';
import { ToastKeys } from '@app/core/feedback/toast-keys';
import { Toasts } from '@app/core/feedback/toasts';
import { GlobalService } from '@app/core/global.service';
import { idle, waitAtMost } from '@app/core/idle';
import { KeptFocus } from '@app/core/navigation/kept-focus';
import { PageHistory } from '@app/core/navigation/page-history';
import { JobPreferenceService } from '@app/core/preference/job-preference.service';
import { platformError } from '@app/core/requests/failures';
import { AuthService } from '@app/core/session/auth.service';
import { SessionStore } from '@app/core/session/session-store';
import { ConfigurationService } from '@app/core/settings/configuration.service';
import { PlatformInfo } from '@app/core/settings/platform-info';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { StorageKeys } from '@app/core/storage/storage-keys';
import { firstValueFrom } from 'rxjs';
import { BackButton } from './back-button';
import { BrowserTab } from './browser-tab';
import { Landing } from './landing';
import { NotificationService } from './notification.service';
import { PersonChange } from './person-change';
import { PushSetUp } from './push-set-up';
import { SplashFrames } from './splash-frames';

/** Milliseconds that a start waits for the platform before it goes on with what the device knows. */
const PATIENCE = 6000;
/** Milliseconds between two tries to learn the organization. */
const ASK_AGAIN = 10_000;
/** Milliseconds between two looks whether the phone's keychain is open. */
const LOOK_AGAIN = 1000;

/**
 * Why there is no screen to show: a first start without an answer, a file of the app that didn't arrive, or a phone
 * that doesn't tell who is signed in.
 */
type Standstill = 'unreachable' | 'incomplete' | 'locked';

/** Brings the app up, and up to date again each time the person comes back to it. */
@Service()
export class StartUp {
  private readonly injector = inject(Injector);
  private readonly auth = inject(AuthService);
  private readonly browserTab = inject(BrowserTab);
  private readonly configuration = inject(ConfigurationService);
  private readonly app = inject(AppLifecycle);
  private readonly application = inject(ApplicationRef);
  private readonly backButton = inject(BackButton);
  private readonly focus = inject(KeptFocus);
  private readonly launchScreen = inject(LaunchScreen);
  private readonly network = inject(NetworkStatus);
  private readonly push = inject(PushSetUp);
  private readonly feedback = inject(FeedbackService);
  private readonly loaders = inject(Loaders);
  private readonly toasts = inject(Toasts);
  private readonly global = inject(GlobalService);
  private readonly storage = inject(LocalStorageService);
  private readonly controllers = inject(OverlayControllers);
  private readonly layout = inject(PageLayout);
  private readonly pages = inject(PageHistory);
  private readonly preferences = inject(JobPreferenceService);
  private readonly platform = inject(PlatformInfo);
  private readonly session = inject(SessionStore);
  private readonly store = inject(NativeStore);
  private readonly landing = inject(Landing);
  private readonly notifications = inject(NotificationService);
  private readonly personChange = inject(PersonChange);
  private readonly splash = inject(SplashFrames);
  private readonly toastKeys = inject(ToastKeys);
  private readonly router = inject(Router);

  private agency = Promise.resolve();
  private wanted: string | undefined;
  private isRestarting = false;

  /** The shell may be shown: the agency's configuration is known, or lets wait for itself. */
  readonly loadApp = signal(false);
  readonly standstill = signal<Standstill | undefined>(undefined);
  /** The first screen has what it asked for: what may be needed next is fetched now. */
  readonly isSettled = signal(false);
  /** "Version …" at the foot of the side menu; none in a browser. */
  readonly versionLabel = signal<string | undefined>(undefined);

  start(): void {
    this.layout.setPageTitle();
    this.landing.begin();
    setTimeout(() => void this.launchScreen.hide(), 400);
    this.splash.play(() => this.endSplash());
    if (this.store.isLocked) void this.waitForKeychain();
    else this.begin();
  }

  private begin(): void {
    void this.network.watch((connected) => this.networkChanged(connected));
    void this.app.onResume(() => void this.resume());
    this.backButton.start();
    this.pages.watch();
    this.focus.watch();
    this.toastKeys.watch();
    this.router.events.subscribe((event) => {
      if (!(event instanceof NavigationStart)) return;
      this.preferences.forgetPreferences();
      this.toasts.dismissSeenToasts();
    });
    // What was said on a sheet says nothing on the page below, maybe to somebody else.
    document.addEventListener('ionModalWillDismiss', () => this.toasts.dismissSeenToasts());
    this.browserTab.watch();
    this.personChange.watch();
    void this.push.start();
    void this.prepareStore().then(() => {
      // A device that has been here before starts with what it knows, and hears of changes a moment later.
      if (this.isAgencyKnown && this.offers !== undefined) this.loadApp.set(true);
      // Behind the phone's splash there is time; a browser shows nothing until this has ended.
      const delay = this.platform.isPlatformCheckForShareUrl() ? 0 : 1000;
      setTimeout(() => void this.lookUpOrganization(), delay);
    });
  }

  /** The app begins anew as soon as it can learn who is signed in. */
  private async waitForKeychain(): Promise<void> {
    this.standstill.set('locked');
    let isOpen = false;
    while (!isOpen) {
      await new Promise((resolve) => setTimeout(resolve, LOOK_AGAIN));
      isOpen = await this.store.isOpen();
      if (!this.standstill()) return;
    }
    location.reload();
  }

  /** For who doesn't want to wait for the keychain. */
  logInAgain(): void {
    this.standstill.set(undefined);
    this.store.removeSecrets();
    this.begin();
    void this.router.navigateByUrl('/login');
  }

  /** The app begins anew, at the wanted address, as soon as the platform answers. */
  async strand(address?: string): Promise<void> {
    this.wanted ??= address;
    if (this.standstill()) return;
    this.standstill.set(address === undefined ? 'unreachable' : 'incomplete');
    // A file that is missing while the platform answers may be missing again: when to try is the person's to say.
    if (address !== undefined && (await this.configuration.isReachable())) return;
    // Nobody tells the app when that is.
    setInterval(() => void this.startAfresh(), ASK_AGAIN);
  }

  private endSplash(): void {
    // On a slow first start nobody knows the newest version yet.
    void this.agency.then(() => this.checkAppVersion());
    this.push.followHeldTap();
  }

  private networkChanged(connected: boolean): void {
    this.loaders.dismissLoader();
    if (connected) void this.feedback.closeNetworkNotice();
    setTimeout(() => {
      if (!this.loadApp()) return;
      if (!connected) this.feedback.noInternetConnectionAlert();
      else if (!this.isAgencyKnown || this.standstill()) void this.startAfresh();
      else void this.auth.tellSignOut();
    });
  }

  private async prepareStore(): Promise<void> {
    this.session.dropUnfinishedSignIn();
    this.storage.setFirstValues();
    // Of somebody who has registered, and closed the app at the sign-in.
    this.storage.removeItem(StorageKeys.EMAIL_ID);
    this.storage.dropOutdated();
    this.global.appInfo = await this.platform.getAppInfo();
    this.forgetSeenInOtherVersions(this.global.appInfo?.appVersion);
  }

  /** Both flags hold the version in which something was seen; a browser has no versions. */
  private forgetSeenInOtherVersions(version: string | undefined): void {
    if (this.storage.getItem(StorageKeys.HAS_VIEWED_CAMPAIGN) !== version) {
      this.storage.removeItem(StorageKeys.HAS_VIEWED_CAMPAIGN);
    }
    if (version && this.storage.getItem(StorageKeys.HAS_VIEWED_TUTORIAL) !== version) {
      this.storage.removeItem(StorageKeys.HAS_VIEWED_TUTORIAL);
    }
  }

  private async lookUpOrganization(): Promise<void> {
    this.agency = this.fetchAgency();
    await waitAtMost(PATIENCE, this.agency);
    // Once the agency answers, a first start needs its switches too: there are none to go on with.
    const isFirst = this.storage.getItem(StorageKeys.AGENCY_CONFIGURATION) === undefined;
    if (this.isAgencyKnown && isFirst) await this.agency;
    this.loadApp.set(true);
    if (!this.isAgencyKnown) {
      void this.strand();
      return;
    }
    // At once: in the next frame the phone would have to draw and to lay out everything in one go.
    this.application.tick();
    void this.auth.tellSignOut();
    // Once the network is lost, what tells so can't be fetched any more.
    void this.application.whenStable().then(() => this.controllers.alerts().catch(() => undefined));
    await this.landing.checkCampaignAvailablility({ start: true });
    await idle(this.application);
    this.isSettled.set(true);
    // Without a network they are asked for again when something is to be shown.
    await this.controllers.preload().catch(() => undefined);
    const keyboard = await import('@app/core/device/soft-keyboard').catch(() => undefined);
    if (keyboard) this.injector.get(keyboard.SoftKeyboard);
  }

  private async fetchAgency(): Promise<void> {
    await this.fetchOrganization();
    if (!this.isAgencyKnown) return;
    const before = this.offers;
    await Promise.all([
      this.configuration.fetchMobilePermissions(),
      this.configuration.fetchConfiguration(),
    ]);
    this.setVersionLabel();
    this.startAnalytics().catch(() => undefined);
    this.global.updateMenuSubject.next();
    if (before !== undefined && before !== this.offers) this.preferences.searchAnew();
  }

  /** What the agency's configuration says of job lists; none before the first one has come. */
  private get offers(): string | undefined {
    const { mobilePermissions, ...views } = this.session.getAgencyConfig();
    if (!mobilePermissions) return undefined;
    const { defaultJobListingScreenView, secondaryJobListingScreenView } = views;
    return [
      ...mobilePermissions,
      defaultJobListingScreenView,
      secondaryJobListingScreenView,
    ].join();
  }

  private async fetchOrganization(): Promise<void> {
    try {
      const organization = await firstValueFrom(this.configuration.getOrganization());
      if (organization) this.storage.setRecord(StorageKeys.KEY_ORG, organization);
      else void this.feedback.presentToast('No organization data found.', { duration: 3000 });
    } catch (error) {
      void this.launchScreen.hide();
      if (!this.network.connected()) this.feedback.noInternetConnectionAlert();
      // With what is known of the agency the pages start, and tell themselves what they couldn't load.
      if (this.isAgencyKnown) return;
      void this.feedback.presentErrorToast({ msg: platformError(error).errorMessage });
    }
  }

  private setVersionLabel(): void {
    const { appInfo } = this.global;
    if (!appInfo) return;
    const { iosDisplayVersion, androidDisplayVersion } = this.session.getAgencyConfig();
    const shown = this.platform.isIos ? iosDisplayVersion : androidDisplayVersion;
    this.versionLabel.set(`Version ${shown || appInfo.appVersion}`);
  }

  private get isAgencyKnown(): boolean {
    return Boolean(this.session.getOrganizationInfo().id);
  }

  async tryAgain(): Promise<void> {
    await this.loaders.presentLoader();
    await this.startAfresh();
    this.loaders.dismissLoader();
  }

  private async startAfresh(): Promise<void> {
    // Another restart would end the one that is still loading.
    if (this.isRestarting || !(await this.configuration.isReachable())) return;
    this.isRestarting = true;
    if (this.wanted) location.replace(this.wanted);
    else location.reload();
  }

  private async resume(): Promise<void> {
    // Android also says so after its question about notifications, in the middle of the first start.
    if (!this.loadApp()) return;
    if (!this.isAgencyKnown) return this.startAfresh();
    this.landing.begin();
    void this.push.registerIfPermitted();
    if (this.session.isUserLoggedIn()) {
      void this.push.linkPushToken({ start: false });
      void this.auth.linkUnlinkFcmId();
      void this.configuration.fetchMobilePermissions();
    }
    void this.notifications.monitorNotificationPermission();
    await this.configuration.fetchConfiguration();
    this.setVersionLabel();
    void this.checkAppVersion();
    await this.landing.checkCampaignAvailablility({ start: false });
  }

  /** A browser always runs the newest version. */
  private async checkAppVersion(): Promise<void> {
    if (this.platform.isPlatformCheckForShareUrl()) return;
    const { AppVersionService } = await import('@app/core/settings/app-version.service');
    await this.injector.get(AppVersionService).checkAppVersion();
  }

  private async startAnalytics(): Promise<void> {
    if (!this.session.getAgencyConfig().appFlyerEnabled) return;
    const { AppsflyersAnalyticsService } =
      await import('@app/core/analytics/appsflyers-analytics.service');
    await this.injector.get(AppsflyersAnalyticsService).initializeAppsflyerAnalytics();
  }
}
