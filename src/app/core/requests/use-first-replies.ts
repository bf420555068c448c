import { type HttpInterceptorFn, HttpResponse } from '@angular/common/http';
import { catchError, from, map } from 'rxjs';
import { takeFirstReply } from './first-replies';

/** Answers a call that was made already at the very start. */
export const useFirstReplies: HttpInterceptorFn = (request, next) => {
  const reply = request.method === 'GET' ? takeFirstReply(request.url) : undefined;
  if (!reply) return next(request);
  return from(reply).pipe(
    map((body) => new HttpResponse({ body, status: 200, url: request.url })),
    catchError(() => next(request)),
  );
};
