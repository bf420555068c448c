import { Service, inject } from '@angular/core';
import { Router } from '@angular/router';
import { firstValueFrom } from 'rxjs';
import { PushApi } from '@app/core/api/push-api';
import { ApiPaths } from '@app/core/api-paths';
import { AppBadge } from '@app/core/device/app-badge';
import { LocalStorageService } from '@app/core/local-storage.service';
import { PlatformInfo } from '@app/core/platform-info';
import { SessionStore } from '@app/core/session-store';
import { StorageKeys } from '@app/core/storage-keys';

/** Keeps the number on the app's icon in step with the server, and leads to what it counts. */
@Service()
export class BadgeCheck {
  private readonly api = inject(PushApi);
  private readonly paths = inject(ApiPaths);
  private readonly icon = inject(AppBadge);
  private readonly platform = inject(PlatformInfo);
  private readonly session = inject(SessionStore);
  private readonly storage = inject(LocalStorageService);
  private readonly router = inject(Router);

  /** A notification was tapped since the last check: it leads somewhere itself. */
  notificationActionPerformed = false;

  async check(): Promise<void> {
    if (this.platform.isIos) return this.checkIcon();
    const waiting = this.session.isUserLoggedIn() ? await this.countOnServer() : 0;
    if (waiting > 0) this.openNotifications();
    this.resetOnServer();
  }

  clear(): void {
    if (this.platform.isIos) void this.icon.set(0);
    this.resetOnServer();
  }

  private async checkIcon(): Promise<void> {
    const waiting = await this.icon.get().catch(() => 0);
    if (waiting > 0 && this.session.isUserLoggedIn()) {
      setTimeout(() => this.openNotifications(), 2000);
    }
    this.clear();
  }

  private openNotifications(): void {
    if (!this.notificationActionPerformed) void this.router.navigateByUrl('/user/notifications');
    this.notificationActionPerformed = false;
  }

  private async countOnServer(): Promise<number> {
    const request = this.api.getBadgeCount(await this.platform.getDeviceId());
    const reply = await firstValueFrom(request).catch(() => undefined);
    return reply?.badgeCount ?? 0;
  }

  private resetOnServer(): void {
    const fcmId = this.storage.getItem(StorageKeys.FCM_REGISTRATION_ID);
    if (!fcmId || this.paths.organizationId === undefined) return;
    this.api.resetBadge(fcmId).subscribe({ error: () => undefined });
  }
}
