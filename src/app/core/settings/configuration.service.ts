import { HttpClient } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { catchError, firstValueFrom, map, Observable, of, tap } from 'rxjs';
import { apiPath, ApiPaths } from '../requests/api-paths';
import type { AgencyConfiguration, OrganizationInfo } from '../session/session-records';
import { SessionStore } from '../session/session-store';
import { LocalStorageService } from '../storage/local-storage.service';
import { StorageKeys } from '../storage/storage-keys';
import { environment } from './environment';
import { PermissionsService } from './permissions.service';
import { PlatformInfo } from './platform-info';

/** Milliseconds in which the agency hardly changes its mind. */
const A_MOMENT = 60_000;

/** Fetches what the agency decides: its organization record, its switches and its permissions. */
@Service()
export class ConfigurationService {
  private readonly http = inject(HttpClient);
  private readonly paths = inject(ApiPaths);
  private readonly platform = inject(PlatformInfo);
  private readonly session = inject(SessionStore);
  private readonly storage = inject(LocalStorageService);
  private readonly permissions = inject(PermissionsService);

  /** The start asks by itself. */
  private askedAt = Date.now();

  /** None when the reply is empty, or not the platform's. */
  getOrganization(): Observable<OrganizationInfo | null> {
    const address = apiPath(environment.baseUrl, environment.organizationIdentifier);
    return this.http.get<Partial<OrganizationInfo> | null>(address).pipe(
      map((reply) => (reply?.id ? (reply as OrganizationInfo) : null)),
      tap((organization) => {
        const stored = Boolean(this.session.getOrganizationInfo().id);
        if (organization && !stored) this.storage.setRecord(StorageKeys.KEY_ORG, organization);
      }),
    );
  }

  /** Asked before the app leaves itself: without a way to the platform, a browser shows a page of its own. */
  isReachable(): Promise<boolean> {
    return firstValueFrom(this.getOrganization()).then(Boolean, () => false);
  }

  /**
   * The agency's configuration, fresh where the platform answers, else the one in force.
   * None without an organization.
   */
  async fetchConfiguration(): Promise<AgencyConfiguration | undefined> {
    const { organizationId } = this.paths;
    if (organizationId === undefined) return undefined;
    this.askedAt = Date.now();
    const version = this.platform.isPlatformCheckForShareUrl()
      ? 'ionic'
      : ((await this.platform.getAppInfo())?.appVersion ?? '');
    const query = `?version=${encodeURIComponent(version)}&platform=${this.platform.platform}`;
    const request = this.http
      .get<AgencyConfiguration | null>(this.paths.agencyWide('configurations') + query)
      .pipe(
        tap((reply) => {
          // An empty reply, or somebody else's, must not switch off what the agency offers.
          if (Object.keys(reply ?? {}).length > 0) {
            this.storage.setRecord(StorageKeys.AGENCY_CONFIGURATION, reply);
          }
        }),
        catchError(() => of(undefined)),
        map(() => this.session.getAgencyConfig()),
      );
    return firstValueFrom(request);
  }

  /** For screens that depend on what the agency offers: asks again, unless that was done a moment ago. */
  async refresh(): Promise<void> {
    if (Date.now() - this.askedAt < A_MOMENT) return;
    await Promise.all([this.fetchMobilePermissions(), this.fetchConfiguration()]);
  }

  /** Ends in every case; when the platform doesn't answer, the permissions stay as they were. */
  async fetchMobilePermissions(): Promise<void> {
    if (this.paths.organizationId === undefined) return;
    const request = this.http
      .get<unknown>(this.paths.organization(environment.baseConst_v1, 'permissions'))
      .pipe(
        tap((list) => {
          if (Array.isArray(list)) this.permissions.setPermissions(list as readonly string[]);
        }),
        catchError(() => of(undefined)),
      );
    await firstValueFrom(request);
  }
}
