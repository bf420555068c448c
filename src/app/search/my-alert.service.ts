import { HttpClient, type HttpParams } from '@angular/common/http';
import { Service, inject } from '@angular/core';
import { AppsflyersAnalyticsService } from '@app/core/analytics/appsflyers-analytics.service';
import { ApiPaths, apiPath } from '@app/core/requests/api-paths';
import { environment } from '@app/core/settings/environment';
import { FeedbackService } from '@app/core/feedback/feedback.service';
import { platformError } from '@app/core/requests/http-params';
import { Observable, defer, map } from 'rxjs';
import type {
  AvailabilityDate,
  JobAlertListRequest,
  JobAlertPreference,
  JobAlertRequest,
  JobAlertSaveReply,
} from './job-alert-records';

const alerts = apiPath(environment.baseConst, 'job', 'alert', 'candidate');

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
    preferenceId: number,
    alert: JobAlertRequest,
  ): Observable<JobAlertSaveReply> {
    return this.save(alert, this.http.put<JobAlertSaveReply>(preference(preferenceId), alert));
  }

  getCandidateJobAlertPreferences(request: JobAlertListRequest): Observable<JobAlertPreference[]> {
    return this.http
      .post<{ candidateJobAlertPreferenceDTOs?: JobAlertPreference[] }>(
        apiPath(environment.baseConst_v3, 'job', 'alert', 'candidate', 'preferences', 'list'),
        request,
      )
      .pipe(map((reply) => reply.candidateJobAlertPreferenceDTOs ?? []));
  }

  getAlertPreferenceCount(request: JobAlertListRequest): Observable<number> {
    return this.http.post<number>(preference('count'), request);
  }

  getPrefenenceById(preferenceId: number): Observable<JobAlertPreference> {
    return this.http.get<JobAlertPreference>(preference(preferenceId));
  }

  getAllSavedAlerts(): Observable<JobAlertPreference[]> {
    return this.http.get<JobAlertPreference[]>(apiPath(alerts, 'all', 'preferences', 'list'));
  }

  /** Switches the notifications on or off. */
  activeDeactiveCandidateJobPreference(preferenceId: number, active: boolean): Observable<unknown> {
    return this.http.patch(preference(preferenceId), {}, { params: { active } });
  }

  removeCandidateJobAlertPreference(preferenceId: number): Observable<unknown> {
    return this.http.delete(preference(preferenceId));
  }

  /** True when another alert has this name. */
  alertNameValidations(alertName: string, preferenceId?: number): Observable<boolean> {
    const params = preferenceId === undefined ? undefined : { preferenceId };
    // A name that no address can hold, like "..", fails as a call does.
    return defer(() => this.http.get<unknown>(preference('alertname', alertName), { params })).pipe(
      map((reply) => reply === true),
    );
  }

  markAsRead(preferenceId: number): Observable<unknown> {
    return this.http.patch(preference(preferenceId, 'isviewednotification'), {});
  }

  getCandidateAvailability(): Observable<AvailabilityDate | null> {
    return this.http.get<AvailabilityDate | null>(this.availability);
  }

  updateAvailability(availability: AvailabilityDate, params?: HttpParams): Observable<unknown> {
    return this.http.put(this.availability, availability, { params });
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
      const { candidateJobPreferenceDTO } = alert;
      void this.analytics.logSearchEvent('alert_created_or_modified', candidateJobPreferenceDTO);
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
