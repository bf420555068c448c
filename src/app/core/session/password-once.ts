import { firstValueFrom, type Observable } from 'rxjs';
import { isAnswer } from '../requests/failures';
import { type Sending, sendOnce } from '../requests/send-once';
import type { TokenResponse } from './session-records';

interface PasswordSteps {
  readonly signIn: (username: string, password: string) => Observable<TokenResponse | null>;
  /**
   * Not called for a password that holds already. `holding`: the one that an unanswered try has set. An empty reply,
   * `false`, is no answer.
   */
  readonly set: (password: string, holding?: string) => Promise<unknown>;
}

/**
 * Sets a new password. After a try without an answer a sign-in tells whether it holds: the one before would be refused
 * from then on.
 */
export function passwordOnce({
  signIn,
  set,
}: PasswordSteps): Sending<unknown, [username: string, password: string]> {
  const sent: string[] = [];
  const works = (username: string, password: string) =>
    firstValueFrom(signIn(username, password)).then(
      (tokens) => tokens !== null,
      (error: unknown) => {
        if (isAnswer(error)) return false;
        throw error;
      },
    );
  return sendOnce<unknown, string, [username: string, password: string]>({
    arrived: async (username) => {
      for (const password of sent) if (await works(username, password)) return password;
      return undefined;
    },
    send: async (holding, _username, password) => {
      if (holding === password) return;
      // The latest first: each wrong one counts on the way to a locked account.
      sent.splice(0, sent.length, password, ...(holding === undefined ? [] : [holding]));
      if ((await set(password, holding)) === false) throw new Error('The platform says nothing.');
    },
  });
}
