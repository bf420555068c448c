import {
  FetchBackend,
  type HttpInterceptorFn,
  HttpResponse,
  type HttpEvent,
  type HttpHandlerFn,
  type HttpRequest,
} from '@angular/common/http';
import { inject, Service } from '@angular/core';
import { catchError, from, map, type Observable, finalize, share, tap } from 'rxjs';
import { SessionStore } from '../session/session-store';
import { takeFirstReply } from './first-replies';
import { isReading } from './http-params';

/**
 * Reads what belongs to a person past the browser's cache: on a shared computer the next one could take it from
 * there. XHR, by which all else goes, can't ask for that.
 */
export const leaveNoCopy: HttpInterceptorFn = (request, next) =>
  request.method === 'GET' && request.headers.has('Authorization')
    ? inject(FetchBackend).handle(request.clone({ cache: 'no-store', reportUploadProgress: false }))
    : next(request);

/** Answers a call that was made already at the very start. */
export const useFirstReplies: HttpInterceptorFn = (request, next) => {
  const reply = request.method === 'GET' ? takeFirstReply(request.url) : undefined;
  if (!reply) return next(request);
  return from(reply).pipe(
    map((body) => new HttpResponse({ body, status: 200, url: request.url })),
    catchError(() => next(request)),
  );
};

/** Milliseconds in which the platform would say the same again. */
const MOMENT = 300;

interface Call {
  readonly since: number;
  readonly events: Observable<HttpEvent<unknown>>;
}

/** Lets several parts of a screen that ask the same in one moment share the answer. */
@Service()
export class SharedCalls {
  private readonly session = inject(SessionStore);
  private readonly underWay = new Map<string, Call>();

  intercept(request: HttpRequest<unknown>, next: HttpHandlerFn): Observable<HttpEvent<unknown>> {
    if (!isReading(request)) {
      // What was asked for before a change may tell how it was before.
      const forget = () => this.underWay.clear();
      return next(request).pipe(
        tap({ next: (event) => event instanceof HttpResponse && forget(), error: forget }),
      );
    }
    const isShared = request.method === 'GET' && !request.headers.has('Authorization');
    if (!isShared) return next(request);
    const name = `${this.session.sessionNumber} ${request.responseType} ${request.urlWithParams}`;
    const known = this.underWay.get(name);
    if (known && Date.now() - known.since < MOMENT) return known.events;
    const call: Call = {
      since: Date.now(),
      events: next(request).pipe(
        finalize(() => {
          if (this.underWay.get(name) === call) this.underWay.delete(name);
        }),
        share(),
      ),
    };
    this.underWay.set(name, call);
    return call.events;
  }
}
