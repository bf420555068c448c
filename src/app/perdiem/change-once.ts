import { HttpErrorResponse } from '@angular/common/http';
import { isAnswer, sendOnce } from '@app/core/requests/send-once';
import { type Observable, firstValueFrom } from 'rxjs';
import type { PrnSubmittalStatusRecord } from './shift-records';

interface ShiftChange<Given> {
  /** Where the candidate stands with the shift now. */
  readonly look: () => Observable<PrnSubmittalStatusRecord | null>;
  readonly isDone: (now: PrnSubmittalStatusRecord) => boolean;
  readonly send: (given: Given) => Observable<unknown>;
  /** What says more than the platform's refusal. */
  readonly refusal?: (now: PrnSubmittalStatusRecord) => string | undefined;
}

/** A change of a shift that reaches the platform once, however often it is tried. */
export function changeOnce<Given>({ look, isDone, send, refusal }: ShiftChange<Given>) {
  let request: Observable<unknown> | undefined;
  let isSent = false;
  let known: PrnSubmittalStatusRecord | undefined;
  const standing = async () => {
    const now = await firstValueFrom(look());
    // A record without content says nothing.
    return (known = now?.orderStatus ? now : undefined);
  };
  const explained = async (error: unknown): Promise<unknown> => {
    const now = isAnswer(error) ? await standing().catch(() => undefined) : undefined;
    const errorMessage = now && refusal?.(now);
    return errorMessage ? new HttpErrorResponse({ status: 409, error: { errorMessage } }) : error;
  };
  const attempt = sendOnce({
    arrived: async () => {
      const now = await standing();
      return now && isDone(now) ? true : undefined;
    },
    send: async (arrived) => {
      if (arrived || !request) return (isSent = arrived ?? false);
      try {
        await firstValueFrom(request, { defaultValue: undefined });
      } catch (error) {
        throw await explained(error);
      }
      isSent = true;
      return true;
    },
  });
  let sending: Promise<boolean> | undefined;
  const hasArrived = async (): Promise<boolean> => {
    // A phone's back button closes a sheet while its try is still on the way.
    await sending?.catch(() => undefined);
    request = undefined;
    return isSent || attempt().catch(() => false);
  };
  return {
    send: async (given: Given): Promise<boolean> => {
      request = send(given);
      sending = attempt();
      try {
        return await sending;
      } catch (error) {
        // Not every "no" is meant: the shift itself tells.
        if (error instanceof HttpErrorResponse || !(await hasArrived())) throw error;
        return true;
      }
    },
    /** Also when the person has given up: a try that had no answer may have done its work all the same. */
    hasArrived,
    /** How the shift stood when it was last looked up; none when nobody had to. */
    known: () => known,
  };
}
