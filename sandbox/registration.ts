import { randomInt } from 'node:crypto';
import { newCandidate } from './data/candidates.ts';
import { type Call, Refusal, type Routes, require } from './service.ts';

const insecure = 'insecure/organizations/:organization';

interface RegistrationRequest {
  readonly firstName: string;
  readonly lastName: string;
  readonly emailAddress: string;
  readonly unformattedPhoneNumber: string;
  readonly password: string;
  readonly verificationCode?: string;
  readonly jobTypeIds?: string[];
  readonly offeringId?: string;
}

/** How somebody becomes a candidate: free address, code by text message, account. */
export const registrationRoutes: Routes = {
  [`GET /orviamobile-api/v3/${insecure}/validate/:email`]: ({ world, params }) =>
    world.candidateNamed(params.email ?? '') === undefined,

  [`POST /orviamobile-api/v1/${insecure}/sms/verification/code`]: ({
    world,
    body,
  }: Call<{ phoneNumber: string; newOtpLength: boolean }>) => {
    const phone = body.phoneNumber;
    if (!/^\+1\d{10}$/.test(phone)) {
      throw new Refusal(400, 'sms.send.failed', 'The message could not be sent.');
    }
    const code = String(randomInt(100_000, 1_000_000));
    world.verificationCodes.set(phone, code);
    // The code goes to the phone alone: the reply must not tell it.
    world.outbox.push({ kind: 'text', to: phone, text: `Your Carrowmede code is ${code}.` });
  },

  [`POST /orviamobile-api/v4/${insecure}/candidate/register/log`]: () => undefined,

  [`POST /orviamobile-api/v4/${insecure}/register`]: ({
    world,
    body,
  }: Call<RegistrationRequest>) => {
    require(body, 'firstName', 'lastName', 'emailAddress', 'unformattedPhoneNumber', 'password');
    if (world.candidateNamed(body.emailAddress)) {
      throw new Refusal(400, 'candidate.duplicate.error', 'This e-mail address is taken.');
    }
    const code = world.verificationCodes.get(body.unformattedPhoneNumber);
    if (!code || code !== body.verificationCode) {
      throw new Refusal(400, 'invalid.verification.code', 'This code is not correct.');
    }
    world.verificationCodes.delete(body.unformattedPhoneNumber);
    const candidate = newCandidate({
      id: Math.max(...world.candidates.map((each) => each.id)) + 1,
      about: 'registered in the app',
      userName: body.emailAddress,
      firstName: body.firstName,
      lastName: body.lastName,
      phone: body.unformattedPhoneNumber.slice(2),
      password: body.password,
      employmentTypeIds: body.jobTypeIds ?? [],
      offeringId: body.offeringId ?? 'NURSING',
    });
    world.candidates.push(candidate);
    return { candidateId: candidate.id };
  },
};
