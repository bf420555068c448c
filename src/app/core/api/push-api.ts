/*
 * Reads the badge count of a device and reports resets, taps and permission to the platform. The
 * calls that write ask for a text reply, so an answer that isn't JSON is no failure, and they add
 * quietOffline. Nothing is sent before a subscription, so even a report whose answer interests
 * nobody has to be subscribed to.
 */
import { HttpClient } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiPaths } from '../requests/api-paths';
import { quietOffline } from '../requests/http-params';
import { environment } from '../settings/environment';

/** A tapped notification; what it doesn't carry is null. */
interface NotificationClickReport {
  readonly notificationId: string | null;
  readonly candidateId: number | null;
  readonly deviceId: string;
  /** So spelled by the platform. */
  readonly noticationCategory: string | undefined;
  /**
   * Undefined drops the field from the JSON body, whereas a null id above is sent as null.
   */
  readonly notificationSubcategory: string | undefined;
}

interface NotificationPermissionReport {
  readonly candidateId: number | null;
  readonly deviceId: string;
  readonly permissionEnabled: boolean;
}

/** What the platform keeps about the pushes of this device: its badge, its permission, its taps. */
@Service()
export class PushApi {
  private readonly http = inject(HttpClient);
  private readonly paths = inject(ApiPaths);

  getBadgeCount(deviceId: string): Observable<{ readonly badgeCount: number }> {
    return this.http.get<{ badgeCount: number }>(
      this.paths.candidate(
        environment.baseConst_v3,
        'notifications',
        'devices',
        deviceId,
        'badgecount',
      ),
    );
  }

  /**
   * Needs the fcmId, not the deviceId that getBadgeCount takes; both are plain strings, so the
   * compiler won't notice a mix-up.
   */
  resetBadge(fcmId: string): Observable<unknown> {
    return this.http.put(
      this.paths.agencyWide('badge', 'reset'),
      { fcmId },
      { ...quietOffline, responseType: 'text' },
    );
  }

  monitorNotificationClick(click: NotificationClickReport): Observable<unknown> {
    return this.http.post(this.reports('notifications'), click, {
      ...quietOffline,
      responseType: 'text',
    });
  }

  monitorNotificationPermission(permission: NotificationPermissionReport): Observable<unknown> {
    const address = this.reports('device', 'permission', 'notifications');
    return this.http.post(address, permission, { ...quietOffline, responseType: 'text' });
  }

  /**
   * Both reports go below 'candidate' in the organization's address, without a candidate's id in
   * the path: that travels in the body.
   */
  private reports(...segments: readonly string[]): string {
    return this.paths.organization(environment.baseConst_v5, 'candidate', ...segments);
  }
}
