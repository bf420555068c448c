import { HttpClient, type HttpParams } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import type { SubmittalCurrentStatus } from '@app/core/notices/notice';
import { apiPath, ApiPaths } from '@app/core/requests/api-paths';
import { quietOffline } from '@app/core/requests/http-params';
import { recordOf, rowsOf } from '@app/core/requests/rows-of';
import { SessionStore } from '@app/core/session/session-store';
import { environment } from '@app/core/settings/environment';
import { catchError, map, type Observable, of, Subject, switchMap } from 'rxjs';
import {
  type ApplicationJobTypeOption,
  type InterviewFeedbackRequest,
  type OfferDetails,
  type OnboardingDocument,
  type OnboardingDocumentsReply,
  type SignatureIds,
  type SigningLink,
  type SimpleInterviewFeedbackRequest,
  type SubmittalActionRequest,
  type SubmittalCard,
  submittalLists,
  type SubmittalsReply,
  type TopChoiceRequest,
} from './submittal-records';

const { baseConst, baseConst_v1, baseConst_v3, baseConst_v5 } = environment;
const onboarding = `${baseConst_v1}/onboardingdocument`;
const signing = `${environment.apiDocumentServiceUrl}/v1/sertifi`;

/** Nobody reads these replies: what they hold, a word or nothing, is all the same. */
const unread = { responseType: 'text' } as const;

/** A job type of the list of applications. The label tells locums from local jobs: they share a code. */
export interface ApplicationTab {
  readonly value: string;
  readonly label?: string | undefined;
}

/** The candidate's applications, from the interview to the signed offer. */
@Service()
export class SubmittalService {
  private readonly http = inject(HttpClient);
  private readonly paths = inject(ApiPaths);
  private readonly session = inject(SessionStore);

  /** An answer has reached the platform: what is listed is out of date. */
  readonly answered = new Subject<void>();

  /** The job types of the candidate's applications. */
  getApplicationSelectOffer(): Observable<readonly ApplicationJobTypeOption[]> {
    const address = this.paths.candidate(baseConst, 'applicationjobtypes');
    return this.http.get<readonly ApplicationJobTypeOption[] | null>(address).pipe(map(rowsOf));
  }

  getSubmittals({ value, label = '' }: ApplicationTab): Observable<SubmittalsReply> {
    const segments = ['submittals', 'jobtype', value.toLowerCase(), 'applications'];
    const { offeringId } = this.session.getUserInfo();
    const locumsJob = { Locums: true, Local: false }[label];
    return this.http
      .post<SubmittalsReply | null>(
        this.paths.candidate(baseConst, ...segments),
        { submittalStatus: '', offeringId },
        { ...quietOffline, params: locumsJob === undefined ? {} : { locumsJob } },
      )
      .pipe(map(recordOf));
  }

  /** One of them, as it is listed now. */
  getSubmittal(id: number, tab: ApplicationTab): Observable<SubmittalCard | undefined> {
    return this.getSubmittals(tab).pipe(
      map((reply) => submittalLists.flatMap((list) => reply[list] ?? [])),
      map((cards) => cards.find(({ jobSubmittalId }) => jobSubmittalId === id)),
    );
  }

  /** For a per-diem order ask `ShiftService.getSubmittalStatus`. */
  getSubmitttalCurrentStatus(jobSubmittalId: number | string): Observable<SubmittalCurrentStatus> {
    const submittals = apiPath(environment.apiClientMobileServiceUrl_v1, 'submittals');
    return this.http.get<SubmittalCurrentStatus>(
      apiPath(submittals, jobSubmittalId, 'submittalStatus'),
    );
  }

  topChoiceSubmittal(request: TopChoiceRequest): Observable<unknown> {
    const address = this.paths.candidate(baseConst, 'submittals', 'topchoice');
    return this.http.post(address, request, unread);
  }

  saveInterviewFeedback(
    request: InterviewFeedbackRequest | SimpleInterviewFeedbackRequest,
    jobSubmittalId: number,
  ): Observable<unknown> {
    const base = 'willAccept' in request ? baseConst_v3 : baseConst_v5;
    const address = this.paths.candidate(base, 'submittals', jobSubmittalId, 'interview');
    return this.http.post(address, request, unread);
  }

  /** An offer with its contract. */
  getSubmittalDetails(jobSubmittalId: number | string): Observable<OfferDetails | null> {
    const address = this.paths.candidate(baseConst_v3, 'submittals', jobSubmittalId);
    return this.http.get<OfferDetails | null>(address);
  }

  /** The answer to an offer, or the withdrawal of an application. */
  submitSubmittalOffer(
    request: SubmittalActionRequest,
    jobSubmittalId: number,
  ): Observable<unknown> {
    const address = this.paths.candidate(baseConst_v3, 'submittals', jobSubmittalId, 'status');
    return this.http.post(address, request, unread);
  }

  /** All that an offer asks to sign, and what of it is signed. */
  getOnboardingDocuments({
    jobId,
    jobSubmittalId,
  }: Pick<OfferDetails, 'jobId' | 'jobSubmittalId'>): Observable<OnboardingDocumentsReply> {
    const application = ['jobs', jobId, 'jobsubmittal', jobSubmittalId];
    return this.saveCandidateCertAndCreds().pipe(
      // Without it the documents are those of the last time.
      catchError(() => of(null)),
      map(() => this.paths.candidateOf(apiPath(onboarding, ...application))),
      switchMap((address) => this.http.get<OnboardingDocumentsReply | null>(address)),
      map(recordOf),
    );
  }

  /** Brings the documents to sign up to date. */
  private saveCandidateCertAndCreds(): Observable<unknown> {
    return this.http.post(this.paths.candidateOf(onboarding), {}, unread);
  }

  sendSertifiForSignature(
    document: Pick<OnboardingDocument, 'id' | 'type'> & { readonly jobSubmittalId: number },
    params?: HttpParams,
  ): Observable<SigningLink> {
    const address = this.paths.candidate(`${signing}/vask/compliance`);
    return this.http.post<SigningLink>(address, document, { params });
  }

  /** Of the given signatures, those that have been made. */
  getOnboardingSignedDocuments(
    signatures: SignatureIds,
    jobSubmittalId: number,
  ): Observable<SignatureIds> {
    const application = ['jobsubmittals', jobSubmittalId, 'signed'];
    return this.http.post<SignatureIds>(
      apiPath(`${signing}/compliance`, ...application),
      signatures,
    );
  }
}
