import {
  HttpErrorResponse,
  type HttpEvent,
  type HttpHandlerFn,
  type HttpRequest,
  HttpResponse,
} from '@angular/common/http';
import { inject, Service } from '@angular/core';
import {
  catchError,
  concatMap,
  concatWith,
  dematerialize,
  filter,
  from,
  materialize,
  type MonoTypeOperatorFunction,
  NEVER,
  type Observable,
  of,
  switchMap,
  takeUntil,
  tap,
  throwError,
  timeout,
  timer,
} from 'rxjs';
import { LastTap } from '../device/last-tap';
import { NetworkStatus } from '../device/network-status';
import { FeedbackService } from '../feedback/feedback.service';
import { Toasts } from '../feedback/toasts';
import { GlobalService } from '../global.service';
import { SessionStore } from '../session/session-store';
import { TokenRenewal } from '../session/token-renewal';
import { environment } from '../settings/environment';
import { PlatformInfo } from '../settings/platform-info';
import { isRefusal, isWebPage, noAnswer, notSent, platformError, readFailure } from './failures';
import { isFollowed, stopped } from './followed';
import { HttpParamKey, isQuietOffline } from './http-params';
import { MaintenanceCheck } from './maintenance-check';
import { ResponseHandler } from './response-handler';

type Request = HttpRequest<unknown>;
type Events = Observable<HttpEvent<unknown>>;

/** Milliseconds for which a call may stand still. While bytes move, it takes as long as it takes. */
const PATIENCE = 30_000;

/** What a call needs to be judged by when it fails. */
interface Call {
  readonly request: Request;
  readonly next: HttpHandlerFn;
  /** Number of the session whose token it carries; none with credentials of its own. */
  readonly session: number | undefined;
  readonly token: string | undefined;
  /** Number of the last outage that was known when it was sent. */
  readonly outage: number;
  /** It has got a token that is brand-new. */
  readonly isRenewed?: boolean;
  /** Display mode of a failure, as the page asked for it. */
  readonly errorMode: string | null;
  /** It belongs to somebody who has left since. */
  readonly isOver: () => boolean;
  /** When somebody has tapped for it. What the app does by itself fails without a word. */
  readonly tappedAt: number | undefined;
}

/** Completes every call to the platform, and handles its failures for all callers alike. */
@Service()
export class HttpRequestInterceptor {
  private readonly feedback = inject(FeedbackService);
  private readonly toasts = inject(Toasts);
  private readonly global = inject(GlobalService);
  private readonly lastTap = inject(LastTap);
  private readonly maintenance = inject(MaintenanceCheck);
  private readonly network = inject(NetworkStatus);
  private readonly platform = inject(PlatformInfo);
  private readonly responses = inject(ResponseHandler);
  private readonly session = inject(SessionStore);
  private readonly tokens = inject(TokenRenewal);

  intercept(request: Request, next: HttpHandlerFn): Events {
    // Translations and foreign hosts get neither our parameters nor our credentials.
    if (!isPlatformCall(request.url)) return inTime(next(request));
    const tappedAt = this.lastTap.recent;
    if (tappedAt !== undefined) this.toasts.dismissToasts(tappedAt);
    if (!this.network.connected()) {
      this.tellNetworkLost(request, tappedAt);
      // Later than the tap, like every failure: a switch that has moved already has to move back.
      return timer(0).pipe(switchMap(() => throwError(() => notSent)));
    }
    const complete = this.complete(request);
    const isPersonal = hasCredentials(complete) && !hasCredentials(request);
    return this.send({
      request: complete,
      next,
      isOver: isPersonal ? this.untilDeparture() : () => false,
      session: request.headers.has('Authorization') ? undefined : this.session.sessionNumber,
      token: this.session.getAccessToken(),
      outage: this.maintenance.outage,
      errorMode: request.params.get(HttpParamKey.ERROR_HANDLE_MODE),
      tappedAt,
    });
  }

  private send(call: Call): Events {
    const whilePersonIsHere = silentOnce(call.isOver);
    // A save that somebody has given up must not arrive after the next one. What reads goes on, and what the app sends
    // by itself; so does a renewal of the session, whose token counts once.
    const canBeGivenUp =
      isFollowed() && !isQuietOffline(call.request) && call.session !== undefined;
    const isCutOff: Observable<unknown> = canBeGivenUp ? stopped : NEVER;
    return inTime(call.next(call.request)).pipe(
      whilePersonIsHere,
      concatMap((event) =>
        event instanceof HttpResponse && isWebPage(event.body)
          ? throwError(() => noAnswer)
          : of(event),
      ),
      tap((event) => {
        if (event instanceof HttpResponse) this.maintenance.end(call.outage);
      }),
      catchError((error: unknown) =>
        (isUnreadFile(error) ? from(readFailure(error)) : of(error)).pipe(
          switchMap((failure) => this.handleFailure(call, failure)),
        ),
      ),
      // The call fails then, so that nothing which was to follow it goes on by itself.
      takeUntil(isCutOff.pipe(switchMap(() => throwError(() => noAnswer)))),
      whilePersonIsHere,
    );
  }

  private complete(request: Request): Request {
    const { url } = request;
    let params = request.params.delete(HttpParamKey.ERROR_HANDLE_MODE);
    if (!(url.includes('?') && url.includes('platform') && url.includes('version'))) {
      const isShared = this.platform.isPlatformCheckForShareUrl();
      params = params
        .set('platform', this.platform.platform)
        .set('version', isShared ? 'ionic' : (this.global.appInfo?.appVersion ?? ''));
    }
    const setHeaders = this.credentials(request);
    const marked = params.set('cacheBuster', Date.now());
    return request.clone({
      params: marked,
      setHeaders,
      reportUploadProgress: true,
      reportDownloadProgress: true,
    });
  }

  private credentials(request: Request): Record<string, string> {
    const insecure = request.url.includes('insecure');
    if (insecure && request.url.startsWith(environment.apiMobilePRNService)) {
      return { credential: environment.orviaPRNAuthKey };
    }
    const token = this.session.getAccessToken();
    const needsNone =
      insecure ||
      Boolean(request.params.get(HttpParamKey.IGNORE_TOKEN)) ||
      request.headers.has('Authorization') ||
      !token;
    return needsNone ? {} : { Authorization: `Bearer ${token}` };
  }

  private handleFailure(call: Call, error: unknown): Events {
    if (this.isExpired(call, error)) return this.repeat(call);
    if (!(error instanceof HttpErrorResponse)) return throwError(() => error);
    if (error.status === 0) {
      this.tellNetworkLost(call.request, call.tappedAt);
      return throwError(() => error);
    }
    if (error.status === 503) {
      return from(this.maintenance.judge(call.request.url)).pipe(
        switchMap(() => this.show(call, error)),
      );
    }
    if (error !== noAnswer) this.maintenance.end(call.outage);
    return error.status === 401 ? this.handleRefusal(call, error) : this.show(call, error);
  }

  /** A list says itself that it didn't load. Who has tapped "Save" would wait in vain. */
  private tellNetworkLost(request: Request, tappedAt: Call['tappedAt']): void {
    const wantsToKnow = !isQuietOffline(request) || request.responseType === 'blob';
    if (wantsToKnow && tappedAt !== undefined && !isFollowed())
      this.feedback.noInternetConnectionAlert();
  }

  private show(call: Call, error: HttpErrorResponse): Events {
    this.tell(call, error);
    return throwError(() => error);
  }

  private tell({ errorMode }: Call, error: HttpErrorResponse): void {
    if (errorMode !== null) this.responses.handleErrors(error, Number.parseInt(errorMode, 10));
  }

  private handleRefusal(call: Call, error: HttpErrorResponse): Events {
    const isOver = call.isRenewed
      ? isRefusal(error)
      : ['invalid_token', 'server.unauthorized'].includes(codeOf(error));
    if (this.isCurrent(call) && isOver) this.tokens.forceSignOut();
    return throwError(() => error);
  }

  private untilDeparture(): Call['isOver'] {
    const before = this.session.endedSessions();
    return () => before !== this.session.endedSessions();
  }

  /** A refusal of a session that has ended since says nothing about the present one. */
  private isCurrent({ session }: Call): boolean {
    return session === this.session.sessionNumber && this.session.isUserLoggedIn();
  }

  private isExpired(call: Call, error: unknown): boolean {
    const isTold =
      error instanceof HttpErrorResponse &&
      error.status === 401 &&
      codeOf(error) === 'token_expired';
    return isTold && !call.isRenewed && this.isCurrent(call);
  }

  /** The call has failed with its renewal. Who is signed out by that, or has lost the network, knows already. */
  private tellUnrenewed(call: Call, error: unknown): void {
    const isKnown = !(error instanceof HttpErrorResponse) || error.status === 0 || isRefusal(error);
    if (!isKnown) this.tell(call, error);
  }

  private repeat(call: Call): Events {
    const known = this.session.getAccessToken();
    // An earlier call, or another tab, may have renewed the session meanwhile.
    const isRenewed = known === call.token;
    return (known && !isRenewed ? of(known) : this.tokens.renew()).pipe(
      tap({ error: (error: unknown) => this.tellUnrenewed(call, error) }),
      switchMap((token) => {
        const request = call.request.clone({ setHeaders: { Authorization: `Bearer ${token}` } });
        return this.send({ ...call, request, token, isRenewed });
      }),
    );
  }
}

const hasCredentials = ({ headers }: Request) =>
  headers.has('Authorization') || headers.has('credential');

/**
 * Nobody hears of a call whose session has ended: neither its reply nor its failure, nor that it is over. What was to
 * follow it would happen to whoever signs in next.
 */
function silentOnce(isOver: () => boolean): MonoTypeOperatorFunction<HttpEvent<unknown>> {
  return (events) =>
    events.pipe(
      materialize(),
      concatWith(NEVER),
      filter(() => !isOver()),
      dematerialize(),
    );
}

const codeOf = (error: HttpErrorResponse) => platformError(error).errorCode?.toLowerCase() ?? '';

/** Ends a call that no longer moves. */
function inTime(events: Events): Events {
  return events.pipe(timeout({ each: PATIENCE, with: () => throwError(() => noAnswer) }));
}

/** The failure of a download. */
function isUnreadFile(error: unknown): error is HttpErrorResponse {
  return error instanceof HttpErrorResponse && error.error instanceof Blob;
}

function isPlatformCall(url: string): boolean {
  return url.startsWith(`${environment.apiHost}/api/`) || url.startsWith(environment.apiOauthUrl);
}
