import { type Observable, firstValueFrom } from 'rxjs';
import { type Sending, isAnswer, sendOnce } from '../requests/send-once';
import type { TokenResponse } from './session-records';

interface PasswordSteps<Reply> {
  readonly signIn: (username: string, password: string) => Observable<TokenResponse | null>;
  /** Not called for a password that holds already. `holding`: the one that an unanswered try has set. */
  readonly set: (password: string, holding?: string) => Promise<Reply>;
}

/**
 * Sets a new password. After a try without an answer a sign-in tells whether it holds: the one before would be refused
 * from then on. Gives `true` where it held already.
 */
export function passwordOnce<Reply>({
  signIn,
  set,
}: PasswordSteps<Reply>): Sending<Reply | true, [username: string, password: string]> {
  const sent: string[] = [];
  const works = (username: string, password: string) =>
    firstValueFrom(signIn(username, password)).then(
      (tokens) => tokens !== null,
      (error: unknown) => {
        if (isAnswer(error)) return false;
        throw error;
      },
    );
  return sendOnce<Reply | true, string, [username: string, password: string]>({
    arrived: async (username) => {
      for (const password of sent) if (await works(username, password)) return password;
      return undefined;
    },
    send: async (holding, _username, password) => {
      if (holding === password) return true;
      // The latest first: each wrong one counts on the way to a locked account.
      sent.splice(0, sent.length, password, ...(holding === undefined ? [] : [holding]));
      return set(password, holding);
    },
  });
}
