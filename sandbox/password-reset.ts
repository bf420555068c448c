/*
 * Leads through three requests that share an entry in world.passwordResets: the first mails a
 * code, the second marks the entry as verified, the third sets the password and deletes it. The
 * path's user is the sign-in name in the first request and the id from its reply in the other two.
 */
import { randomInt } from 'node:crypto';
import { setPassword } from './account.ts';
import { type Call, found, Refusal, type Routes } from './service.ts';

const user = '/orviamobile-api/v1/insecure/organizations/:organization/users/:user';
const minute = 60_000;

/** How somebody who can't sign in comes to a new password: address, code by e-mail, password. */
export const passwordResetRoutes: Routes = {
  [`GET ${user}/forgotpassword`]: ({ world, params }) => {
    const candidate = found(world.candidateNamed(params.user ?? ''), 'account');
    // The upper bound is excluded, so codes run from 100000 to 999999 and have six digits without
    // padding.
    const code = String(randomInt(100_000, 1_000_000));
    const expiresAt = Date.now() + 10 * minute;
    // Asking again replaces the entry, which voids the earlier code and its verification.
    world.passwordResets.set(String(candidate.id), { code, expiresAt, verified: false });
    const text = `Your code for a new password is ${code}.`;
    world.outbox.push({ kind: 'mail', to: candidate.userName, text });
    return { id: candidate.id };
  },

  [`GET ${user}/verify/:code`]: ({ world, params }) => {
    const reset = world.passwordResets.get(params.user ?? '');
    if (!reset || reset.code !== params.code) {
      throw new Refusal(400, 'verification.code.not.matched', 'This code is not correct.');
    }
    if (reset.expiresAt < Date.now()) {
      throw new Refusal(400, 'verification.code.expired', 'This code has expired.');
    }
    reset.verified = true;
    return { success: true };
  },

  // Ids are no secret: only who has typed the code may set a password, and only once.
  [`PUT ${user}/password`]: ({ world, params, body }: Call<{ password: string }>) => {
    const id = params.user ?? '';
    const reset = world.passwordResets.get(id);
    // The ten minutes cover all steps: a code verified in time still lapses before a late
    // password.
    if (!reset?.verified || reset.expiresAt < Date.now()) {
      throw new Refusal(403, 'access.denied', 'Please ask for a new code.');
    }
    const candidate = found(
      world.candidates.find((each) => String(each.id) === id),
      'account',
    );
    setPassword(candidate, body.password);
    candidate.wrongTries = 0;
    world.passwordResets.delete(id);
    return { success: true };
  },
};
