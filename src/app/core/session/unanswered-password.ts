import { type Observable, firstValueFrom } from 'rxjs';
import { isAnswer } from '../requests/send-once';
import type { TokenResponse } from './session-records';

/**
 * For a new password whose answer was lost: it may have been taken, and the next try is refused then. Asked after
 * each failed try, this tells whether the password works already.
 */
export function unansweredPassword(
  signIn: (username: string, password: string) => Observable<TokenResponse | null>,
): (username: string, password: string, error: unknown) => Promise<boolean> {
  let last: string | undefined;
  return async (username, password, error) => {
    const wasSent = last === password;
    if (!isAnswer(error)) {
      last = password;
      return false;
    }
    if (!wasSent) return false;
    return firstValueFrom(signIn(username, password)).then(
      (tokens) => tokens !== null,
      () => false,
    );
  };
}
