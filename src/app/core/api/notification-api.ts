/*
 * Reads and changes the candidate's notifications and the choices of a device about them. The
 * private methods at the end build the addresses: lists and searches live under baseConst_v4,
 * single entries and device choices under baseConst_v3. Nothing is kept here, so after marking,
 * pinning or deleting, a caller has to bring its own list up to date.
 */
import { HttpClient, type HttpParams } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { apiPath, ApiPaths } from '../requests/api-paths';
import { quietOffline } from '../requests/http-params';
import { recordOf, rowsOf } from '../requests/rows-of';
import { environment } from '../settings/environment';
import type {
  NotificationItem,
  NotificationList,
  NotificationPreferences,
  NotificationPreferencesRequest,
  NotifyMessages,
} from './notification-records';

/** The candidate's notifications, and which of them are sent out. */
@Service()
export class NotificationApi {
  private readonly http = inject(HttpClient);
  private readonly paths = inject(ApiPaths);

  getNotificationDetails(): Observable<NotificationList> {
    const params = { countOnly: false };
    return this.http
      .post<NotificationList | null>(this.list(), {}, { ...quietOffline, params })
      .pipe(map(recordOf));
  }

  getNotificationDetailsById(notificationId: number | string): Observable<NotificationItem | null> {
    return this.http.get<NotificationItem | null>(this.one(notificationId));
  }

  /** Those of a category that follow the given one: "MM-DD-YYYY HH:mm:ss", or null for the first. */
  searchNotifications(
    category: NotificationItem['category'],
    lastNotificationDate: string | null,
  ): Observable<readonly NotificationItem[]> {
    // The date works as a cursor: null at first, then the createdDate of the last entry received.
    const request = { category, lastNotificationDate };
    return this.http
      .post<NotificationItem[] | null>(`${this.list()}/search`, request, quietOffline)
      .pipe(map(rowsOf));
  }

  markNotificationsRead(): Observable<unknown> {
    // 'read' stands where an id otherwise goes, so no single notification is named. The text
    // response type keeps HttpClient from parsing the reply as JSON, which would turn a successful
    // answer in plain words into an error.
    return this.http.put(this.one('read'), {}, { responseType: 'text' });
  }

  notificationAction(
    notificationId: number,
    body: { readonly value: boolean },
    action: 'pin',
  ): Observable<unknown> {
    // The action is the last segment, as in notifications/7/pin, and the body carries the value to
    // set.
    return this.http.patch(apiPath(this.one(notificationId), action), body, {
      responseType: 'text',
    });
  }

  deleteNotification(notificationId: number): Observable<unknown> {
    return this.http.delete(this.one(notificationId), { responseType: 'text' });
  }

  getNotificationPreferences(
    deviceId: string,
    params?: HttpParams,
  ): Observable<NotificationPreferences | null> {
    // Null and empty records are passed on unchanged, because they tell a caller that nothing was
    // chosen yet: PerDiemNews.switch stops at either without saving.
    return this.http.get<NotificationPreferences | null>(this.preferences(deviceId), { params });
  }

  saveNotificationPreferences(
    request: NotificationPreferencesRequest,
    deviceId: string,
    params?: HttpParams,
  ): Observable<NotificationPreferences> {
    // The request has to hold all the switches, not just the changed ones. PerDiemNews therefore
    // spreads the loaded choices and overrides two of them.
    const address = this.preferences(deviceId);
    return this.http.post<NotificationPreferences>(address, request, { params });
  }

  getNotifyOnOffMessage(): Observable<NotifyMessages> {
    const { agencyId } = this.paths;
    return this.http.get<NotifyMessages>(
      this.paths.organization(environment.baseConst_v4, 'agency', agencyId, 'notifymessage'),
    );
  }

  private list(): string {
    return this.paths.candidate(environment.baseConst_v4, 'notifications');
  }

  /**
   * Takes a word as well as an id: 'read' and 'devices' go through here too.
   */
  private one(notificationId: number | string): string {
    return this.paths.candidate(environment.baseConst_v3, 'notifications', notificationId);
  }

  private preferences(deviceId: string): string {
    return apiPath(this.one('devices'), deviceId, 'preferences');
  }
}
