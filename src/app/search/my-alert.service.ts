import { HttpClient, type HttpParams } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { AppsflyersAnalyticsService } from '@app/core/analytics/appsflyers-analytics.service';
import { FeedbackService } from '@app/core/feedback/feedback.service';
import { apiPath, ApiPaths } from '@app/core/requests/api-paths';
import { platformError } from '@app/core/requests/failures';
import { quietOffline } from '@app/core/requests/http-params';
import { recordOf, rowsWith } from '@app/core/requests/rows-of';
import { environment } from '@app/core/settings/environment';
import { defer, map, Observable } from 'rxjs';
import type {
  AvailabilityDate,
  JobAlertListRequest,
  JobAlertPreference,
  JobAlertRequest,
  JobAlertSaveReply,
} from './job-alert-records';

const alertsOf = rowsWith<JobAlertPreference>('preferenceId');
const alerts = apiPath(environment.baseConst, 'job', 'alert', 'candidate');

/** As the platform gave it. */
type Id = JobAlertPreference['preferenceId'];

/** The candidate's saved searches, and the date from which the candidate is available. */
@Service()
export class MyAlertService {
  private readonly analytics = inject(AppsflyersAnalyticsService);
  private readonly http = inject(HttpClient);
  private readonly paths = inject(ApiPaths);
  private readonly feedback = inject(FeedbackService);

  /** The registration makes an alert without being asked: nobody is told when that one exists already. */
  createNewAlert(
    alert: JobAlertRequest,
    { isFromRegistrationScreen = false } = {},
  ): Observable<JobAlertSaveReply> {
    const request = this.http.post<JobAlertSaveReply>(preference(), alert, {
      params: { isFromRegistrationScreen },
    });
    return this.save(alert, request, !isFromRegistrationScreen);
  }

  updateJobAlertPreference(
    preferenceId: Id,
    alert: JobAlertRequest,
  ): Observable<JobAlertSaveReply> {
    return this.save(alert, this.http.put<JobAlertSaveReply>(preference(preferenceId), alert));
  }

  getCandidateJobAlertPreferences(
    request: JobAlertListRequest,
  ): Observable<readonly JobAlertPreference[]> {
    return this.http
      .post<{ candidateJobAlertPreferenceDTOs?: readonly JobAlertPreference[] } | null>(
        apiPath(environment.baseConst_v3, 'job', 'alert', 'candidate', 'preferences', 'list'),
        request,
        quietOffline,
      )
      .pipe(map((reply) => alertsOf(recordOf(reply).candidateJobAlertPreferenceDTOs)));
  }

  getAlertPreferenceCount(request: JobAlertListRequest): Observable<number> {
    return this.http
      .post<unknown>(preference('count'), request, quietOffline)
      .pipe(map((count) => Number(count) || 0));
  }

  /** None when the platform holds nothing under this id. */
  getPrefenenceById(preferenceId: Id): Observable<JobAlertPreference | undefined> {
    return this.http
      .get<Partial<JobAlertPreference> | null>(preference(preferenceId))
      .pipe(map((alert) => (alert?.preferenceId ? (alert as JobAlertPreference) : undefined)));
  }

  getAllSavedAlerts(): Observable<readonly JobAlertPreference[]> {
    return this.http
      .get<readonly JobAlertPreference[] | null>(apiPath(alerts, 'all', 'preferences', 'list'))
      .pipe(map(alertsOf));
  }

  /** Switches the notifications on or off. */
  activeDeactiveCandidateJobPreference(preferenceId: Id, active: boolean): Observable<unknown> {
    const options = { params: { active }, responseType: 'text' } as const;
    return this.http.patch(preference(preferenceId), {}, options);
  }

  removeCandidateJobAlertPreference(preferenceId: Id): Observable<unknown> {
    return this.http.delete(preference(preferenceId), { responseType: 'text' });
  }

  /** True when another alert has this name. */
  alertNameValidations(alertName: string, preferenceId?: Id): Observable<boolean> {
    const params = preferenceId === undefined ? undefined : { preferenceId };
    // A name that no address can hold, like "..", fails as a call does.
    return defer(() => this.http.get<unknown>(preference('alertname', alertName), { params })).pipe(
      map((reply) => reply === true),
    );
  }

  /** A call of the platform that no screen has a use for: who lists the matches of an alert has seen them. */
  markAsRead(preferenceId: Id): Observable<unknown> {
    const address = preference(preferenceId, 'isviewednotification');
    return this.http.patch(address, {}, { responseType: 'text' });
  }

  getCandidateAvailability(): Observable<AvailabilityDate | null> {
    return this.http.get<AvailabilityDate | null>(this.availability);
  }

  updateAvailability(availability: AvailabilityDate, params?: HttpParams): Observable<unknown> {
    return this.http.put(this.availability, availability, { params, responseType: 'text' });
  }

  appsflyerEventMyAlert({ candidateJobPreferenceDTO }: JobAlertRequest): void {
    void this.analytics.logSearchEvent('alert_created_or_modified', candidateJobPreferenceDTO);
  }

  private get availability(): string {
    return this.paths.candidate(environment.baseConst, 'availabilitydate');
  }

  /** What was sent is saved, even when the screen that asked for it has closed meanwhile. */
  private save(
    alert: JobAlertRequest,
    request: Observable<JobAlertSaveReply>,
    tellsWhenNameExists = true,
  ): Observable<JobAlertSaveReply> {
    return new Observable((screen) => {
      this.appsflyerEventMyAlert(alert);
      request.subscribe({
        next: (reply) => screen.next(reply),
        complete: () => screen.complete(),
        error: (error: unknown) => {
          const refusal = tellsWhenNameExists ? nameExists(error) : undefined;
          if (refusal) void this.feedback.presentToast(refusal, { color: 'danger' });
          screen.error(error);
        },
      });
    });
  }
}

function preference(...segments: (string | number)[]): string {
  return apiPath(alerts, 'preferences', ...segments);
}

/** The platform's words when an alert of that name, or with the same criteria, is there already. */
export function nameExists(error: unknown): string | undefined {
  const { errorCode, errorMessage } = platformError(error);
  return errorCode?.includes('exists') ? errorMessage : undefined;
}
