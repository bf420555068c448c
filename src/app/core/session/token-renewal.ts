import { inject, Service } from '@angular/core';
import {
  catchError,
  defer,
  finalize,
  firstValueFrom,
  from,
  map,
  type Observable,
  of,
  ReplaySubject,
  share,
} from 'rxjs';
import { FeedbackService } from '../feedback/feedback.service';
import { Loaders } from '../feedback/loaders';
import { GlobalService } from '../global.service';
import { isRefusal } from '../requests/failures';
import { AuthService } from './auth.service';
import { SessionStore } from './session-store';

/** Milliseconds that a tab waits for another one which renews the session. */
const OTHER_TAB = 60_000;
/** Milliseconds in which a browser tells one tab what another has stored. */
const STORE_DELAY = 1000;

/** Renews the session once for all calls that need it, and ends it when the platform refuses. */
@Service()
export class TokenRenewal {
  private readonly auth = inject(AuthService);
  private readonly feedback = inject(FeedbackService);
  private readonly loaders = inject(Loaders);
  private readonly global = inject(GlobalService);
  private readonly session = inject(SessionStore);

  /** The renewal under way, shared by all calls that wait for it. */
  private renewal: Observable<string> | undefined;

  /** A new access token in place of the one that has expired. */
  renew(): Observable<string> {
    const expired = this.session.getAccessToken();
    return (this.renewal ??= oneTabAtATime(defer(() => this.newToken(expired))).pipe(
      finalize(() => (this.renewal = undefined)),
      // Goes on when its callers have left: the platform takes the old refresh token only once.
      share({ connector: () => new ReplaySubject(1), resetOnRefCountZero: false }),
    ));
  }

  /** The platform doesn't know this session any more. */
  forceSignOut(): void {
    this.loaders.dismissLoader();
    const closed = this.auth.endSession();
    this.global.isSessionTimeout = true;
    // Who has just tapped "Submit" would take the home screen for an answer. A sheet on its way out takes along what
    // is shown at its header.
    const words = 'Your session has ended. Please log in again.';
    // A phone that starts with it still shows its splash: the words stay until the person goes on.
    const tell = () => this.feedback.presentToast(words, { duration: 0 });
    void closed.then(tell, tell);
  }

  private newToken(expired: string | undefined): Observable<string> {
    const current = this.session.getAccessToken();
    // Another tab was faster.
    if (current && current !== expired) return of(current);
    const session = this.session.sessionNumber;
    return this.auth.refreshAccessToken().pipe(
      map((reply) => {
        if (session !== this.session.sessionNumber) throw new Error('The session has ended.');
        if (!reply?.access_token) {
          this.forceSignOut();
          throw new Error('The session could not be renewed.');
        }
        this.session.storeTokenDetails(reply);
        return reply.access_token;
      }),
      catchError((error: unknown) => this.afterFailure(error, { expired, session })),
    );
  }

  private async afterFailure(
    error: unknown,
    { expired, session }: { readonly expired: string | undefined; readonly session: number },
  ): Promise<string> {
    const isOver = () => session === this.session.sessionNumber && isRefusal(error);
    if (isOver() && hasTabs()) {
      // The refresh token may be used up by another tab, whose new tokens are told here a moment later.
      await new Promise((resolve) => setTimeout(resolve, STORE_DELAY));
      const current = this.session.getAccessToken();
      if (isOver() && current && current !== expired) return current;
    }
    if (isOver()) this.forceSignOut();
    throw error;
  }
}

/** Old browsers can't tell; there each tab renews for itself. */
const hasTabs = () => (navigator as Partial<Navigator>).locks !== undefined;

/** All tabs of a browser have the same tokens, and each renewal makes the former ones worthless. */
function oneTabAtATime<T>(work: Observable<T>): Observable<T> {
  if (!hasTabs()) return work;
  const signal = AbortSignal.timeout(OTHER_TAB);
  return defer(() =>
    from(navigator.locks.request('session', { signal }, () => firstValueFrom(work))),
  );
}
