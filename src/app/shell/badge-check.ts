import { inject, Service } from '@angular/core';
import { Router } from '@angular/router';
import { PushApi } from '@app/core/api/push-api';
import { AppBadge } from '@app/core/device/app-badge';
import { GlobalService } from '@app/core/global.service';
import { ApiPaths } from '@app/core/requests/api-paths';
import { SessionStore } from '@app/core/session/session-store';
import { PlatformInfo } from '@app/core/settings/platform-info';
import { LocalStorageService } from '@app/core/storage/local-storage.service';
import { StorageKeys } from '@app/core/storage/storage-keys';
import { defer, firstValueFrom } from 'rxjs';
import { hasArrived, Landing } from './landing';

/** Keeps the number on the app's icon in step with the server, and shows in the app what it counts. */
@Service()
export class BadgeCheck {
  private readonly api = inject(PushApi);
  private readonly paths = inject(ApiPaths);
  private readonly global = inject(GlobalService);
  private readonly icon = inject(AppBadge);
  private readonly landing = inject(Landing);
  private readonly platform = inject(PlatformInfo);
  private readonly session = inject(SessionStore);
  private readonly storage = inject(LocalStorageService);
  private readonly router = inject(Router);

  /** A notification was tapped since the last check: it leads somewhere itself. */
  notificationActionPerformed = false;

  /** `start`: the app has just come up, not come back. */
  async check({ start }: { start: boolean }): Promise<void> {
    const waiting = this.session.isUserLoggedIn() ? await this.countOnServer() : 0;
    // An iPhone tells of a tapped notification only after it has brought the app back.
    setTimeout(() => void this.followUp(waiting, start), this.platform.isIos ? 2000 : 0);
    this.clear();
  }

  clear(): void {
    if (this.platform.isIos) void this.icon.setBadge(0);
    this.resetOnServer();
  }

  private async followUp(waiting: number, start: boolean): Promise<void> {
    const wasTapped = this.notificationActionPerformed;
    this.notificationActionPerformed = false;
    if (waiting === 0 || wasTapped) return;
    this.global.showNotificationBadge = true;
    this.global.notificationsRead = false;
    if (start) await hasArrived(this.router);
    // Who comes back, from the camera or a signing page too, goes on there: the bell is enough.
    if (!start || !this.landing.isFreeOn('/user/dashboard')) return;
    await this.router.navigateByUrl('/user/notifications');
  }

  /** The phone itself can't say it: it knows the numbers that the app has set, not those of pushes. */
  private async countOnServer(): Promise<number> {
    const deviceId = await this.platform.getDeviceId();
    // Whose session has ended meanwhile has no address to ask at.
    const request = defer(() => this.api.getBadgeCount(deviceId));
    const reply = await firstValueFrom(request).catch(() => undefined);
    return reply?.badgeCount ?? 0;
  }

  private resetOnServer(): void {
    const fcmId = this.storage.getItem(StorageKeys.FCM_REGISTRATION_ID);
    if (!fcmId || this.paths.organizationId === undefined) return;
    this.api.resetBadge(fcmId).subscribe({ error: () => undefined });
  }
}
