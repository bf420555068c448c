/*
 * Builds the requests behind the dashboard and prepares their replies for the screens. No request
 * goes out until a caller subscribes, and each new subscription asks again. Several replies may be
 * null and pass through recordOf, neededRecord or rowsOf on their way out. Only the profile call
 * leaves something behind: it writes into the shared ProfileStatus, so readers of those flags
 * depend on its reply having come.
 */
import { HttpClient, type HttpParams } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { defer, from, map, type Observable, switchMap, tap } from 'rxjs';
import { GlobalService } from '../global.service';
import { JobPreferenceService } from '../preference/job-preference.service';
import { countablePreference, getLocalJobPreferences } from '../preference/job-preference-convert';
import { ProfileStatus } from '../profile/profile-status';
import { apiPath, ApiPaths } from '../requests/api-paths';
import { quietOffline } from '../requests/http-params';
import { neededRecord, recordOf, rowsOf } from '../requests/rows-of';
import type { SelectOption } from '../select-option';
import { environment } from '../settings/environment';
import type { AssignmentCard } from './assignment-card';
import type { DashboardAnnouncement, DashboardCandidateDetails } from './dashboard-records';

/** What the dashboard gathers, and other screens with it. */
@Service()
export class DashboardApi {
  private readonly http = inject(HttpClient);
  private readonly paths = inject(ApiPaths);
  private readonly global = inject(GlobalService);
  private readonly preferences = inject(JobPreferenceService);
  private readonly profile = inject(ProfileStatus);

  /** Counts by what the candidate looks for. */
  getCandidateDashboardCount(): Observable<{ readonly notificationCount?: number | null }> {
    // Read when the method is called, not on subscription. `notification` can be true only while
    // no badge is shown and the notifications were read.
    const { showNotificationBadge, notificationsRead } = this.global;
    const params = { notification: !showNotificationBadge && notificationsRead };
    // defer starts the preference lookup on subscription and repeats it for each one. The post
    // waits for the record; if the lookup fails, the error reaches the subscriber and nothing is
    // posted.
    return defer(() => from(this.preferences.globelPreferencesImpl())).pipe(
      switchMap((record) =>
        this.http.post<{ notificationCount?: number | null }>(
          this.paths.candidate(environment.baseConst, 'dashboardcount'),
          { ...getLocalJobPreferences(0, 20, countablePreference(record)), excludeJobs: true },
          { ...quietOffline, params },
        ),
      ),
    );
  }

  getDashboardUpdates(): Observable<DashboardAnnouncement | null> {
    // Without a candidate the parameter still goes out, with an empty value.
    const { candidateId = '' } = this.paths;
    const address = apiPath(environment.baseConst, 'app', 'announcements');
    return this.http
      .get<DashboardAnnouncement | null>(address, { params: { candidateId } })
      .pipe(map((news) => news && neededRecord(news)));
  }

  /** Also brings the completion flags up to date that every screen reads. */
  getUserProfileSectionWiseStatus(params?: HttpParams): Observable<DashboardCandidateDetails> {
    const base = `${environment.apiVaskServiceUrl}/v1`;
    const address = this.paths.candidateOf(base, 'dashboard', 'dashboardcandidatedetails');
    // recordOf has to come first: tap destructures the reply, which would throw on null. A reply
    // without steps resets the flags to an empty object instead of keeping the earlier ones, and
    // subscribers get the record after that.
    return this.http.get<DashboardCandidateDetails | null>(address, { params }).pipe(
      map(recordOf),
      tap(({ profileCompletionSteps }) => {
        this.profile.profileStatus = profileCompletionSteps ?? {};
      }),
    );
  }

  /** A link that signs the candidate in to the back office's own profile pages. */
  fetchVaskUrlData(): Observable<{ readonly ssoUrl?: string | null }> {
    const address = apiPath(environment.baseConst_v3, 'sso', 'token');
    return this.http.post<{ ssoUrl?: string | null }>(address, {});
  }

  getCandidateAssignmentDetails(): Observable<readonly AssignmentCard[]> {
    return this.http
      .get<AssignmentCard[] | null>(this.paths.candidate(environment.baseConst, 'assignments'))
      .pipe(map(rowsOf));
  }

  /** The facilities that the candidate takes per-diem shifts at. */
  getPreferredClients(params?: HttpParams): Observable<readonly SelectOption[]> {
    const base = apiPath(environment.apiMobilePRNService_v1, 'mobileprn', 'master');
    const address = this.paths.candidate(base, 'preferred', 'clients', 'filter');
    // A value "12" leaves as 12 in a copy of its row, the other fields kept. Text that isn't
    // numeric would become NaN.
    return this.http.get<SelectOption[] | null>(address, { params }).pipe(
      // Filters name them by number, and this list may write a number as text.
      map((rows) => rowsOf(rows).map((each) => ({ ...each, value: Number(each.value) }))),
    );
  }

  /** Where an image element finds a facility's logo. */
  getClientImgUrl(clientId: number): string {
    // Only a string is built. The image element loads it by itself, so that request never passes
    // through HttpClient or its interceptors.
    const base = `${environment.apiClientServiceUrl}/v1/unsecured/clients`;
    const { organizationId } = this.paths;
    return apiPath(base, 'organization', organizationId, 'client', clientId, 'download');
  }
}
