import { HttpClient } from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { ApiPaths } from '@app/core/requests/api-paths';
import { isNoEmptyReply } from '@app/core/requests/failures';
import { map, type Observable } from 'rxjs';

/** The way to a new password for somebody who can't sign in. Any reply but an empty one is a success. */
@Service()
export class ForgotPasswordService {
  private readonly http = inject(HttpClient);
  private readonly paths = inject(ApiPaths);

  /** Mails a code of six characters; the reply names the account for the next two calls. */
  getOTP(email: string): Observable<{ readonly id: string | number } | null> {
    return this.http.get<{ id: string | number } | null>(this.user(email, 'forgotpassword'));
  }

  /** Refused with "verification.code.not.matched" or "verification.code.expired". */
  verifyOTP(id: string | number, code: string): Observable<boolean> {
    return this.http
      .get(this.user(id, 'verify', code), { responseType: 'text' })
      .pipe(map(isNoEmptyReply));
  }

  updatePassword(id: string | number, body: { readonly password: string }): Observable<boolean> {
    return this.http
      .put(this.user(id, 'password'), body, { responseType: 'text' })
      .pipe(map(isNoEmptyReply));
  }

  private user(user: string | number, ...segments: string[]): string {
    return this.paths.agencyWide('users', user, ...segments);
  }
}
