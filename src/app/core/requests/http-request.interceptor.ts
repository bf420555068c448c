import {
  HttpErrorResponse,
  HttpResponse,
  type HttpEvent,
  type HttpHandlerFn,
  type HttpRequest,
} from '@angular/common/http';
import { Service, inject } from '@angular/core';
import {
  Observable,
  ReplaySubject,
  catchError,
  finalize,
  from,
  map,
  share,
  switchMap,
  tap,
  throwError,
} from 'rxjs';
import { AuthService } from '../session/auth.service';
import { NetworkStatus } from '../device/network-status';
import { environment } from '../settings/environment';
import { FeedbackService } from '../feedback/feedback.service';
import { GlobalService } from '../global.service';
import { HttpParamKey, platformError, readFailure } from './http-params';
import { PlatformInfo } from '../settings/platform-info';
import { ResponseHandler } from './response-handler';
import { SessionStore } from '../session/session-store';

type Request = HttpRequest<unknown>;
type Events = Observable<HttpEvent<unknown>>;

/** What a call needs to be judged by when it fails. */
interface Call {
  readonly request: Request;
  readonly next: HttpHandlerFn;
  /** Number of the session whose token it carries; none with credentials of its own. */
  readonly session: number | undefined;
  /** Display mode of a failure, as the page asked for it. */
  readonly errorMode: string | null;
}

/** Completes every call to the platform, and handles its failures for all callers alike. */
@Service()
export class HttpRequestInterceptor {
  private readonly auth = inject(AuthService);
  private readonly session = inject(SessionStore);
  private readonly global = inject(GlobalService);
  private readonly platform = inject(PlatformInfo);
  private readonly network = inject(NetworkStatus);
  private readonly feedback = inject(FeedbackService);
  private readonly responses = inject(ResponseHandler);

  /** The refresh under way, shared by all calls that wait for it. */
  private refresh: Observable<string> | undefined;

  intercept(request: Request, next: HttpHandlerFn): Events {
    // Translations and foreign hosts get neither our parameters nor our credentials.
    if (!isPlatformCall(request.url)) return next(request);
    const errorMode = request.params.get(HttpParamKey.ERROR_HANDLE_MODE);
    if (!this.network.connected()) {
      return throwError(() => new HttpErrorResponse({ status: 0, url: request.url }));
    }
    const call: Call = {
      request: this.complete(request),
      next,
      session: request.headers.has('Authorization') ? undefined : this.session.sessionNumber,
      errorMode,
    };
    return this.send(call).pipe(catchError((error: unknown) => this.handleFailure(call, error)));
  }

  private send({ request, next }: Call): Events {
    return next(request).pipe(
      catchError((error: unknown) =>
        error instanceof HttpErrorResponse && error.error instanceof Blob
          ? from(readFailure(error)).pipe(switchMap((readable) => throwError(() => readable)))
          : throwError(() => error),
      ),
      tap((event) => {
        if (event instanceof HttpResponse) this.global.appMaintenanceInprogress = false;
      }),
    );
  }

  private complete(request: Request): Request {
    const { url } = request;
    let params = request.params.delete(HttpParamKey.ERROR_HANDLE_MODE);
    if (!(url.includes('?') && url.includes('platform') && url.includes('version'))) {
      params = params.set('platform', this.platform.platform).set('version', this.version);
    }
    const setHeaders = this.credentials(request);
    return request.clone({ params: params.set('cacheBuster', Date.now()), setHeaders });
  }

  private get version(): string {
    return this.platform.isPlatformCheckForShareUrl()
      ? 'ionic'
      : (this.global.appInfo?.appVersion ?? '');
  }

  private credentials(request: Request): Record<string, string> {
    const insecure = request.url.includes('insecure');
    if (insecure && request.url.startsWith(environment.apiMobilePRNService)) {
      return { credential: environment.orviaPRNAuthKey };
    }
    const token = this.session.getAccessToken();
    const needsNone =
      insecure || ignoresToken(request) || request.headers.has('Authorization') || !token;
    return needsNone ? {} : { Authorization: `Bearer ${token}` };
  }

  private handleFailure(call: Call, error: unknown): Events {
    if (!(error instanceof HttpErrorResponse)) {
      this.feedback.dismissLoader();
      return throwError(() => error);
    }
    if (error.status !== 200) this.feedback.dismissLoader();
    if (error.status === 0) {
      this.feedback.noInternetConnectionAlert();
      return throwError(() => error);
    }
    this.global.appMaintenanceInprogress = error.status === 503;
    if (error.status === 401) return this.handleRefusal(call, error);
    if (error.error && call.errorMode !== null) {
      this.responses.handleErrors(error, Number.parseInt(call.errorMode, 10));
    }
    return throwError(() => error);
  }

  private handleRefusal(call: Call, error: HttpErrorResponse): Events {
    const code = platformError(error).errorCode?.toLowerCase() ?? '';
    // A refusal of a session that has ended since says nothing about the present one.
    const current = call.session === this.session.sessionNumber && this.session.isUserLoggedIn();
    if (current && code === 'token_expired') return this.repeatWithNewToken(call);
    if (current && ['invalid_token', 'server.unauthorized'].includes(code)) this.forceSignOut();
    return throwError(() => error);
  }

  private repeatWithNewToken(call: Call): Events {
    return this.renewToken().pipe(
      switchMap((token) => {
        const request = call.request.clone({ setHeaders: { Authorization: `Bearer ${token}` } });
        return this.send({ ...call, request }).pipe(
          catchError((error: unknown) => this.handleRepeatedFailure(call, error)),
        );
      }),
    );
  }

  private handleRepeatedFailure(call: Call, error: unknown): Events {
    const refused = error instanceof HttpErrorResponse && error.status === 401;
    if (!refused) return this.handleFailure(call, error);
    if (call.session === this.session.sessionNumber) this.forceSignOut();
    return throwError(() => error);
  }

  private renewToken(): Observable<string> {
    const session = this.session.sessionNumber;
    return (this.refresh ??= this.auth.refreshAccessToken().pipe(
      map((reply) => {
        if (session !== this.session.sessionNumber) throw new Error('The session has ended.');
        if (!reply?.access_token) throw new Error('The session could not be renewed.');
        this.session.storeTokenDetails(reply);
        return reply.access_token;
      }),
      catchError((error: unknown) => {
        if (session === this.session.sessionNumber && !isUnanswered(error)) this.forceSignOut();
        return throwError(() => error);
      }),
      finalize(() => (this.refresh = undefined)),
      // Goes on when its callers have left: the platform takes the old refresh token only once.
      share({ connector: () => new ReplaySubject(1), resetOnRefCountZero: false }),
    ));
  }

  private forceSignOut(): void {
    this.feedback.dismissLoader();
    this.auth.logOut();
    this.global.isSessionTimeout = true;
  }
}

function isPlatformCall(url: string): boolean {
  return url.startsWith(`${environment.apiHost}/api/`) || url.startsWith(environment.apiOauthUrl);
}

function ignoresToken(request: Request): boolean {
  return Boolean(request.params.get(HttpParamKey.IGNORE_TOKEN));
}

/** A lost network or a platform in maintenance has said nothing about the session: it goes on. */
function isUnanswered(error: unknown): boolean {
  return error instanceof HttpErrorResponse && [0, 503].includes(error.status);
}
