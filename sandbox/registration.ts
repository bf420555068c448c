/*
 * Takes a visitor from a free e-mail address to an account. A code is stored under the phone
 * number and put in the outbox; registering checks it, builds the candidate, files the
 * applications for the chosen jobs and only then adds the candidate to the world. Both calls have
 * to send the phone number in the same form, because it is the key the code is found by. Trial
 * access is stored separately, under the device id.
 */
import { randomInt } from 'node:crypto';
import type { TrialAccessDetails } from '../src/app/account/trial-access/trial-access-details.ts';
import type { RegistrationRequest } from '../src/app/core/api/account-records.ts';
import type { EmploymentInfoDetails } from '../src/app/profile/general-information-records.ts';
import { newCandidate } from './data/candidates.ts';
import { applyFor } from './job-applications.ts';
import { townOf } from './job-search.ts';
import { type Call, Refusal, require, type Routes } from './service.ts';
import type { World } from './world.ts';

const insecure = 'insecure/organizations/:organization';
const trialAccess = `/orviamobile-api/v5/${insecure}/trialaccess`;

/** How somebody becomes a candidate: free address, code by text message, account. */
export const registrationRoutes: Routes = {
  [`GET /orviamobile-api/v3/${insecure}/validate/:email`]: ({ world, params }) =>
    world.candidateNamed(params.email ?? '') === undefined,

  [`POST /orviamobile-api/v1/${insecure}/sms/verification/code`]: ({
    world,
    body,
  }: Call<{ phoneNumber: string; newOtpLength: boolean }>) => {
    const phone = body.phoneNumber;
    // Only +1 followed by exactly ten digits passes; spaces, dashes or a missing +1 are refused
    // before a code is made.
    if (!/^\+1\d{10}$/.test(phone)) {
      throw new Refusal(400, 'sms.send.failed', 'The message could not be sent.');
    }
    // The upper bound is exclusive, so codes run from 100000 to 999999 and have six digits without
    // padding.
    const code = String(randomInt(100_000, 1_000_000));
    // Asking again overwrites the earlier code for that number, so only the latest one is
    // accepted.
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
    require(body, 'professionId', 'zipCodeDataId', 'offeringId');
    if (world.candidateNamed(body.emailAddress)) {
      throw new Refusal(400, 'candidate.duplicate.error', 'This e-mail address is taken.');
    }
    // This comes after the other checks because a matching code is used up: a missing field or a
    // taken address is refused while the code can still be used.
    checkCode(world, body);
    // The new id is one above the highest, which needs at least one candidate in the world. The
    // phone is stored without its first two characters, the +1, while the code is looked up by the
    // full number.
    const candidate = newCandidate({
      id: Math.max(...world.candidates.map((each) => each.id)) + 1,
      about: 'registered in the app',
      userName: body.emailAddress,
      firstName: body.firstName,
      lastName: body.lastName,
      phone: body.unformattedPhoneNumber.slice(2),
      password: body.password,
      employmentTypeIds: body.jobTypeIds,
      offeringId: body.offeringId,
      hasTravelled: body.workedOnTravelAssignment,
      generalInformation: generalInformation(body),
      favouriteJobIds: new Set(body.favouriteJobIds),
    });
    const { startDate, timeOff, specialRequest, bestTimeToContact } = body;
    const answers = { startDate, timeOff, specialRequest, bestTimeToContact };
    // Applications come before the candidate joins the list, so if they fail, no half-registered
    // account is left there. Job ids are turned into numbers, and having none is fine.
    applyFor(world, candidate, (body.jobIds ?? []).map(Number), answers);
    world.candidates.push(candidate);
    return { candidateId: candidate.id };
  },

  [`GET ${trialAccess}/deviceid/:device`]: ({ world, params }) =>
    world.trialAccess.get(params.device ?? ''),
  [`POST ${trialAccess}`]: ({ world, body }: Call<TrialAccessDetails>) => {
    require(body, 'deviceId', 'email', 'firstName', 'lastName', 'professionId', 'specialtyId');
    // A device has one entry; a later request replaces it.
    world.trialAccess.set(body.deviceId ?? '', body);
  },
};

/** Agencies that ask for no code take any. */
function checkCode(
  world: World,
  { unformattedPhoneNumber, verificationCode }: RegistrationRequest,
) {
  if (!world.agency.configuration.mobilePermissions?.includes('EMAIL_VERIFICATION_CODE')) return;
  const code = world.verificationCodes.get(unformattedPhoneNumber);
  // The first test matters when no code was sent out and none came in: both would be undefined and
  // count as equal.
  if (!code || code !== verificationCode) {
    throw new Refusal(400, 'invalid.verification.code', 'This code is not correct.');
  }
  // A code works once. A wrong one never gets here, so the stored code remains.
  world.verificationCodes.delete(unformattedPhoneNumber);
}

/**
 * The place is filled in from the town of the chosen zip code. If there is none, city, state and
 * zip are null, but the zip code id is kept as sent.
 */
function generalInformation(body: RegistrationRequest): EmploymentInfoDetails {
  const home = townOf(body.zipCodeDataId);
  return {
    professionIds: [body.professionId],
    specialtyIds: body.specialtyIds.map(Number),
    primarySpecialtyId: body.primarySpecialtyId,
    candidateContactDetails: {
      city: home?.city ?? null,
      stateId: home?.stateId ?? null,
      zipcode: home?.zip ?? null,
      zipcodeId: body.zipCodeDataId,
    },
  };
}
