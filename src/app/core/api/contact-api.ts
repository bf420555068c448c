/*
 * Wraps the HTTP calls for contact details, referrals, feedback and the access pass message.
 * ApiPaths builds nearly all addresses, either for the whole agency or for the signed-in
 * candidate. Requests go out only on subscription, once for each subscriber. Lists pass through
 * rowsOf, while some single records reach the caller as they came, null included.
 */
import { HttpClient, HttpParams } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { apiPath, ApiPaths } from '../requests/api-paths';
import { isNoEmptyReply } from '../requests/failures';
import { recordOf, rowsOf } from '../requests/rows-of';
import type { SelectOption } from '../select-option';
import { environment } from '../settings/environment';
import type {
  ContactDetails,
  ContactRequest,
  FeedbackQuestion,
  FeedbackRequest,
  ReferralRequest,
  ReferralTagLine,
  Referrer,
} from './contact-records';

/** Contact, referrals, feedback and the access pass. */
@Service()
export class ContactApi {
  private readonly http = inject(HttpClient);
  private readonly paths = inject(ApiPaths);

  /** Who has nobody yet may get an empty reply. */
  getContactDetails(isUserLoggedIn: boolean): Observable<Partial<ContactDetails>> {
    // Only the signed-in address can lead to the caller's own contacts; the other one is the same
    // for the whole agency.
    const address = isUserLoggedIn
      ? apiPath(environment.baseConst_v3, 'users', 'user', 'master', 'contactus')
      : this.paths.agencyWide('master', 'contactus');
    return this.http.get<ContactDetails | null>(address).pipe(map(recordOf));
  }

  /**
   * An unsuccessful outcome can also arrive as the value false, so callers have to look at the
   * value as well as handle errors.
   */
  sendContact(request: ContactRequest): Observable<boolean> {
    return this.http
      .post(this.paths.agencyWide('contactus'), request, { responseType: 'text' })
      .pipe(map(isNoEmptyReply));
  }

  getReferFriendTagLine(params?: HttpParams): Observable<ReferralTagLine | null> {
    return this.http.get<ReferralTagLine | null>(this.paths.agencyWide('master', 'refer'), {
      params,
    });
  }

  /**
   * Read as text, because a reply that isn't JSON would otherwise turn a successful post into an
   * error.
   */
  referFriend(request: ReferralRequest): Observable<unknown> {
    return this.http.post(this.paths.agencyWide('refer'), request, { responseType: 'text' });
  }

  /** Refused with "invalid.referral" when nobody has this id. */
  getReferenceDetailById(referralId: string): Observable<Referrer | null> {
    return this.http.get<Referrer | null>(this.paths.agencyWide('referral', referralId));
  }

  getFeedbackQuestionList(feedbackType: string): Observable<readonly FeedbackQuestion[]> {
    // For "APP" the path ends in feedbacktype/APP/getquestions.
    const segments = ['feedbacktype', feedbackType, 'getquestions'];
    return this.http
      .get<FeedbackQuestion[] | null>(this.paths.candidate(environment.baseConst, ...segments))
      .pipe(map(rowsOf));
  }

  /**
   * HttpParams never changes in place: set() returns a copy with the flag added, so the caller's
   * own params stay as they were and can be used again.
   */
  saveFeedback(request: FeedbackRequest, params = new HttpParams()): Observable<unknown> {
    return this.http.post(
      this.paths.candidate(environment.baseConst, 'feedback', 'create'),
      request,
      { params: params.set('updateSubmittalNotifyOnNewJob', true), responseType: 'text' },
    );
  }

  /** The facilities that the candidate can rate. */
  getFacilitiesForFeedback(): Observable<readonly SelectOption[]> {
    return this.http
      .get<SelectOption[] | null>(this.paths.candidate(environment.baseConst, 'getfacilities'))
      .pipe(map(rowsOf));
  }

  getAccessPassMessage(): Observable<{ readonly accessPassMessage?: string | null }> {
    // Read at each call and not kept in a field, so the path follows the agency that ApiPaths
    // names at that moment.
    const { agencyId } = this.paths;
    return this.http.get<{ accessPassMessage?: string | null }>(
      this.paths.candidate(environment.baseConst, 'agency', agencyId, 'accesspassmessage'),
    );
  }
}
