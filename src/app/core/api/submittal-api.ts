/*
 * Posts the candidate's answers about a submittal and reads its current status. Both answers go
 * below the submittal's id in the candidate's address, while the status comes from another service
 * and is parsed as JSON. Nothing is kept, so a caller that needs the status after an answer has to
 * ask for it.
 */
import { HttpClient, type HttpParams } from '@angular/common/http';
import { Service, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { ApiPaths, apiPath } from '../requests/api-paths';
import { environment } from '../settings/environment';
import type {
  InterviewFeedbackRequest,
  SimpleInterviewFeedbackRequest,
  SubmittalActionRequest,
  SubmittalCurrentStatus,
} from './submittal-records';

/** Answers to what happens with an application. Nobody reads what the platform says to them: it may be any text. */
@Service()
export class SubmittalApi {
  private readonly http = inject(HttpClient);
  private readonly paths = inject(ApiPaths);

  submitSubmittalOffer(
    request: SubmittalActionRequest,
    jobSubmittalId: number,
  ): Observable<unknown> {
    return this.http.post(
      this.paths.candidate(environment.baseConst_v3, 'submittals', jobSubmittalId, 'status'),
      request,
      { responseType: 'text' },
    );
  }

  saveInterviewFeedback(
    request: InterviewFeedbackRequest | SimpleInterviewFeedbackRequest,
    jobSubmittalId: number,
    params?: HttpParams,
  ): Observable<unknown> {
    // The shape of the request picks the version. `in` looks for the key, not its value, so {
    // note: null, willAccept: false } also goes to baseConst_v3; a request with feedback and
    // action goes to baseConst_v5.
    const base = 'willAccept' in request ? environment.baseConst_v3 : environment.baseConst_v5;
    const address = this.paths.candidate(base, 'submittals', jobSubmittalId, 'interview');
    return this.http.post(address, request, { params, responseType: 'text' });
  }

  /** For a per-diem order ask `ShiftService.getSubmittalStatus`. */
  getSubmitttalCurrentStatus(jobSubmittalId: number | string): Observable<SubmittalCurrentStatus> {
    const submittals = apiPath(environment.apiClientMobileServiceUrl_v1, 'submittals');
    return this.http.get<SubmittalCurrentStatus>(
      apiPath(submittals, jobSubmittalId, 'submittalStatus'),
    );
  }
}
