import { inject, Service } from '@angular/core';
import { PushMessages } from '@app/core/device/push-messages';
import type { PushNotificationData } from '@app/core/notices/notice';
import { AuthService } from '@app/core/session/auth.service';
import { SessionStore } from '@app/core/session/session-store';
import { PlatformInfo } from '@app/core/settings/platform-info';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { StorageKeys } from '@app/core/storage/storage-keys';
import { BadgeCheck } from './badge-check';
import { Landing } from './landing';
import { NotificationService } from './notification.service';
import { SplashFrames } from './splash-frames';

/** Registers the phone for push notifications, and takes those that arrive or are tapped. */
@Service()
export class PushSetUp {
  private readonly auth = inject(AuthService);
  private readonly badge = inject(BadgeCheck);
  private readonly landing = inject(Landing);
  private readonly notifications = inject(NotificationService);
  private readonly platform = inject(PlatformInfo);
  private readonly push = inject(PushMessages);
  private readonly session = inject(SessionStore);
  private readonly splash = inject(SplashFrames);
  private readonly storage = inject(LocalStorageService);

  /** Tapped while the splash still covers the app; a later tap takes its place. */
  private heldTap: PushNotificationData | undefined;

  async start(): Promise<void> {
    if (!this.platform.isDesktop()) {
      try {
        await this.push.start({
          registered: (token) => this.keepToken(token),
          // Some carry their words only where the phone's own list reads them.
          received: ({ title = '', body = '', data }) =>
            this.receive({ title, body, ...(data as PushNotificationData) }),
          tapped: ({ data }) => this.follow(data as PushNotificationData),
        });
      } catch {
        return;
      }
    }
    setTimeout(() => void this.linkPushToken({ start: true }), 1000);
    if (!this.platform.isPlatformCheckForShareUrl()) {
      void this.notifications.monitorNotificationPermission();
    }
  }

  async registerIfPermitted(): Promise<void> {
    // There are phones without a push service.
    await this.push.registerIfPermitted().catch(() => undefined);
  }

  /** It may come long after the start, and the phone changes it now and then. */
  private keepToken(token: string): void {
    if (this.storage.getItem(StorageKeys.FCM_REGISTRATION_ID) === token) return;
    this.storage.setItem(StorageKeys.FCM_REGISTRATION_ID, token);
    if (this.isOwnerKnown) void this.linkToOwner();
  }

  async linkPushToken(moment: { start: boolean }): Promise<void> {
    if (!this.isOwnerKnown) return;
    await this.linkToOwner();
    await this.badge.check(moment);
  }

  /** In the middle of a sign-in nobody knows yet whose device this is; the sign-in links it itself. */
  private get isOwnerKnown(): boolean {
    return this.session.getUserInfo().candidateId !== undefined;
  }

  private async linkToOwner(): Promise<void> {
    await this.auth.linkFcmAndDeviceId().catch(() => undefined);
  }

  followHeldTap(): void {
    const tap = this.heldTap;
    this.heldTap = undefined;
    if (tap) setTimeout(() => void this.notifications.onNotify(tap), 100);
  }

  private receive(data: PushNotificationData): void {
    this.badge.clear();
    void this.notifications.presentAlert(data);
  }

  private follow(data: PushNotificationData): void {
    this.landing.hasClickedNotification = true;
    this.badge.clear();
    this.badge.notificationActionPerformed = true;
    if (this.splash.running()) this.heldTap = data;
    else void this.notifications.onNotify(data);
  }
}
