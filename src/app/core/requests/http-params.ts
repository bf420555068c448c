import {
  HttpContext,
  HttpContextToken,
  HttpErrorResponse,
  HttpParams,
  type HttpRequest,
} from '@angular/common/http';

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

const READS = new HttpContextToken(() => false);
/** Options of a POST that changes nothing: like any list, its screen says itself that it didn't load. */
export const reading = { context: new HttpContext().set(READS, true) };
/** The same of what the app sends by itself: a notice would cover what the person has just tapped for. */
export const unasked = reading;

export const isReading = ({ method, context }: HttpRequest<unknown>) =>
  method === 'GET' || context.get(READS);

/** Error body of the platform. */
export interface PlatformError {
  readonly errorCode?: string;
  readonly errorMessage?: string;
}

/** What the platform says of a failed call; nothing when it is not the platform that failed it. */
export function platformError(error: unknown): PlatformError {
  const body = error instanceof HttpErrorResponse ? bodyOf(error) : undefined;
  return typeof body === 'object' && body !== null ? body : {};
}

/** A call whose reply nobody reads asks for plain text, and gets its refusal as text as well. */
function bodyOf({ error }: HttpErrorResponse): unknown {
  if (typeof error !== 'string') return error;
  try {
    return JSON.parse(error);
  } catch {
    return error;
  }
}

/** How a call fails that the platform leaves without an answer. */
export const noAnswer = new HttpErrorResponse({
  status: 504,
  error: {
    errorCode: 'no_answer',
    errorMessage: 'No answer came in time. Please check your connection and try again.',
  } satisfies PlatformError,
});

/** How a call fails that never left the device, for want of a network. */
export const notSent = new HttpErrorResponse({ status: 0 });

/** For calls that succeed by any reply but an empty one. */
export const isNoEmptyReply = (text: string) => text !== '' && text !== 'null';

/** The platform itself says no: neither its gateway, nor a maintenance, nor the sign-in page of some Wi-Fi. */
export function isRefusal(error: unknown): boolean {
  return (
    error instanceof HttpErrorResponse &&
    [400, 401, 403].includes(error.status) &&
    typeof bodyOf(error) !== 'string'
  );
}

/**
 * A failed download holds the platform's words as a file. This reads them, so that `platformError` finds them
 * there as in any other failure.
 */
export async function readFailure(error: HttpErrorResponse): Promise<HttpErrorResponse> {
  const text = await (error.error as Blob).text();
  const { headers, status, url } = error;
  const readable = { headers, status, ...(url !== null && { url }) };
  try {
    return new HttpErrorResponse({ ...readable, error: JSON.parse(text) as unknown });
  } catch {
    return new HttpErrorResponse({ ...readable, error: text });
  }
}
