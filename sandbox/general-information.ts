/*
 * Saves what a candidate enters about work and contact, and answers the lookups of that form. A
 * save overwrites the candidate object in memory, which the contact details route and the job
 * search read afterwards, so a new zip changes the distances shown with jobs from the next call
 * on.
 */
import type { EmploymentInfoDetails } from '../src/app/profile/general-information-records.ts';
import { temporaryHome } from './data/general-information.ts';
import { profileLists } from './data/profile-lists.ts';
import { type Call, inWords, Refusal, require } from './service.ts';

const backOffice = '/vask-service/v1';
const own = `${backOffice}/candidate/:candidate`;

/** Every profession has pumps; the rest is for some. */
const equipmentOf: Readonly<Partial<Record<number, readonly number[]>>> = {
  1: [1, 2, 3],
  2: [1],
  3: [4],
  4: [2, 4],
};

/** Saves of General Information, and what its form asks for. */
export const generalInformationRoutes = inWords({
  [`PUT ${own}/employmentPref`]: ({ world, candidate, body }: Call<EmploymentInfoDetails>) => {
    require(body, 'offeringId', 'professionIds', 'specialtyIds', 'primarySpecialtyId');
    const contact = body.candidateContactDetails ?? {};
    const { email, firstName, lastName, phone } = contact;
    // The candidate's own address passes. The refusal comes before the first assignment, so a
    // refused save changes nothing.
    const owner = world.candidateNamed(email ?? '');
    if (owner && owner !== candidate) {
      throw new Refusal(409, 'user.duplicate.error', 'This e-mail address has an account.');
    }
    candidate.offeringId = body.offeringId ?? candidate.offeringId;
    candidate.employmentTypeIds = body.employmentTypeIds ?? [];
    candidate.availableFrom = body.availableFrom ?? null;
    candidate.firstName = firstName ?? '';
    candidate.lastName = lastName ?? '';
    candidate.phone = phone ?? '';
    // An empty address keeps the old user name, while a missing name or phone is stored as blank.
    candidate.userName = email || candidate.userName;
    // Ids follow the position and replace any that were sent, so they can change from save to
    // save.
    const radiusDTOS = body.radiusDTOS?.map((each, index) => ({ ...each, id: index + 1 })) ?? [];
    candidate.generalInformation = { ...body, radiusDTOS, offeringChanged: undefined };
    candidate.profileSteps.personalInformation = true;
  },

  [`GET ${own}/contactDetails`]: ({ candidate }) => ({
    ...candidate.generalInformation.candidateContactDetails,
    ...(candidate.assignments.length > 0 && temporaryHome),
  }),

  [`GET ${backOffice}/unsecured/organizations/:organization/signUp/agencyId/:agency/validate/username/:name`]:
    ({ world, params }) => world.candidateNamed(params.name ?? '') === undefined,

  'POST /orviamobile-api/v2/mobile/master/candidate/professions': ({
    body,
  }: Call<readonly number[]>) => {
    // Professions 1 and 4 give 1, 2, 3, 2, 4; the filter below still lists each item once.
    const ids = body.flatMap((profession) => equipmentOf[profession] ?? [1]);
    return {
      equipments: profileLists.equipments.filter((each) => ids.includes(Number(each.value))),
    };
  },
});
