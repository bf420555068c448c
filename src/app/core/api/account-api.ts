import { HttpClient, type HttpParams } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { apiPath, ApiPaths } from '../requests/api-paths';
import { isNoEmptyReply } from '../requests/failures';
import { environment } from '../settings/environment';
import type {
  ApplicationDetailsRequest,
  PasswordChangeRequest,
  RegisterLogRequest,
  RegistrationRequest,
  SmsCodeRequest,
} from './account-records';

const user = apiPath(environment.baseConst, 'users', 'user');

/** The candidate's account, from the first step of the registration to its end. Where nobody reads the reply, it may be anything. */
@Service()
export class AccountApi {
  private readonly http = inject(HttpClient);
  private readonly paths = inject(ApiPaths);

  /** Replaces a password that the platform made up. */
  resetPassword(request: { readonly password: string }): Observable<boolean> {
    return this.http
      .put(`${user}/resetpassword`, request, { responseType: 'text' })
      .pipe(map(isNoEmptyReply));
  }

  /** Refused with "password.match.failed" when the old password is wrong. */
  changePassword(request: PasswordChangeRequest, params?: HttpParams): Observable<unknown> {
    const address = `${environment.apiUserServiceUrl}/v1/users/change/password`;
    return this.http.patch(address, request, { params, responseType: 'text' });
  }

  /** Refused with "invalid.verification.code" or "candidate.duplicate.error", among others. */
  registerUser(request: RegistrationRequest): Observable<unknown> {
    const address = this.paths.organization(environment.baseConst_v4, 'register');
    return this.http.post(address, request, { responseType: 'text' });
  }

  registerUserLog(request: RegisterLogRequest): Observable<unknown> {
    return this.http.post(
      this.paths.organization(environment.baseConst_v4, 'candidate', 'register', 'log'),
      request,
      { responseType: 'text' },
    );
  }

  /** True while nobody has an account with this e-mail address. */
  checkUsername(emailAddress: string): Observable<boolean | null> {
    return this.http.get<boolean | null>(
      this.paths.organization(environment.baseConst_v3, 'validate', emailAddress),
    );
  }

  /** Sends a code to "+1" and ten digits; "sms.send.failed" when it can't be delivered. */
  sendOTPToUser(phoneNumber: string): Observable<unknown> {
    const request: SmsCodeRequest = { phoneNumber, newOtpLength: true };
    return this.http.post(this.paths.agencyWide('sms', 'verification', 'code'), request, {
      responseType: 'text',
    });
  }

  deactivateAccount(): Observable<unknown> {
    return this.http.patch(
      this.paths.candidate(environment.baseConst, 'deactivate'),
      {},
      { responseType: 'text' },
    );
  }

  deleteAccount(params?: HttpParams): Observable<unknown> {
    return this.http.delete(user, { params, responseType: 'text' });
  }

  saveApplicationDetails(details: ApplicationDetailsRequest): Observable<unknown> {
    return this.http.put(
      this.paths.candidate(environment.baseConst, 'submittals', 'applications', 'preferences'),
      details,
      { responseType: 'text' },
    );
  }
}
