import { FetchBackend, type HttpInterceptorFn } from '@angular/common/http';
import { inject } from '@angular/core';

/**
 * Reads what belongs to a person past the browser's cache: on a shared computer the next one could take it from
 * there. XHR, by which all else goes, can't ask for that.
 */
export const leaveNoCopy: HttpInterceptorFn = (request, next) =>
  request.method === 'GET' && request.headers.has('Authorization')
    ? inject(FetchBackend).handle(request.clone({ cache: 'no-store', reportUploadProgress: false }))
    : next(request);
