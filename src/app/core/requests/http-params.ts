import { HttpContext, HttpContextToken, HttpParams, type HttpRequest } from '@angular/common/http';

/** Keys of request parameters that are meant for the interceptor. */
export const HttpParamKey = {
  IGNORE_MESSAGE: 'IGNORE_MESSAGE',
  IGNORE_TOKEN: 'ignoreToken',
  ERROR_HANDLE_MODE: 'errorHandleMode',
} as const;

/** How a failed call is shown to the person. */
export const ErrorHandleMode = {
  UNKNOWN: 0,
  TOAST: 1,
  ALERT: 2,
  SKIP: 3,
} as const;
export type ErrorHandleMode = (typeof ErrorHandleMode)[keyof typeof ErrorHandleMode];

/** The request parameters that name how a failure is shown. */
export function errorHandler(mode: ErrorHandleMode): HttpParams {
  return new HttpParams().set(HttpParamKey.ERROR_HANDLE_MODE, mode);
}

const IS_QUIET = new HttpContextToken(() => false);
/**
 * Options of a call for which a lost network has no notice of its own: like any list, its screen says itself that it
 * didn't load, or the app sends it by itself, and the notice would cover what the person has just tapped for.
 */
export const quietOffline = { context: new HttpContext().set(IS_QUIET, true) };

export const isQuietOffline = ({ method, context }: HttpRequest<unknown>) =>
  method === 'GET' || context.get(IS_QUIET);
