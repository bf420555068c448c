/*
 * Serves the employment profile and the lists behind its forms. The profile is put together on
 * each call from the candidate's own fields and the stored general information, so it has no copy
 * to keep in step. The town calls filter one shared list and differ in what they match and how
 * much of a town they send.
 */
import type { EmploymentInfoDetails } from '../src/app/profile/general-information-records.ts';
import type { Candidate } from './data/candidates.ts';
import { jobTypesIn } from './data/masters.ts';
import { profileListsOf } from './data/profile-lists.ts';
import { type Town, towns } from './data/towns.ts';
import { type Call, type Routes } from './service.ts';

const backOffice = '/vask-service/v1';
const masterData = `${backOffice}/unsecured/masterdata/org/:organization/agency/:agency`;

/**
 * The candidate's own fields are spread last, so name, e-mail and phone win over copies in the
 * stored contact details. The e-mail is the user name, and the job types follow from the offering.
 */
function generalInformation(candidate: Candidate): EmploymentInfoDetails {
  const { generalInformation, offeringId, employmentTypeIds, availableFrom } = candidate;
  return {
    ...generalInformation,
    offeringId,
    employmentTypeIds,
    availableFrom,
    candidateContactDetails: {
      ...generalInformation.candidateContactDetails,
      firstName: candidate.firstName,
      lastName: candidate.lastName,
      email: candidate.userName,
      phone: candidate.phone,
    },
    jobTypes: jobTypesIn(offeringId),
  };
}

const row = ({ city, zip, zipcodeDataId }: Town) => ({ city, zip, zipcodeDataId });

/** The candidate's profile as a whole, and the lists behind its forms. */
export const profileRoutes: Routes = {
  [`GET ${backOffice}/candidate/:candidate/employmentPref`]: ({ candidate }) =>
    generalInformation(candidate),

  'POST /mobile-prn-service/v1/candidate/:candidate/job/type/preferences': ({ candidate }) => {
    // The Set keeps a repeated call from adding the type twice; a new one goes to the end, after
    // those already chosen.
    candidate.employmentTypeIds = [...new Set([...candidate.employmentTypeIds, 'PERDIEM'])];
    return true;
  },

  'GET /vask-service/v2/unsecured/masterdata/org/:organization/agency/:agency/candidate': ({
    world,
    query,
  }) =>
    profileListsOf(world.candidates.find(({ id }) => String(id) === query.candidateId)?.offeringId),

  // A city with several zip codes has several towns in the list; the Set leaves its name once,
  // where it first appears.
  [`POST ${masterData}/distinctCities`]: ({ body }: Call<{ stateCodes: string[] }>) => [
    ...new Set(
      towns.filter((each) => body.stateCodes.includes(each.stateCode)).map((each) => each.city),
    ),
  ],

  [`GET ${masterData}/states/:state/cityzipdata`]: ({ params }) =>
    towns.filter((each) => each.stateCode === params.state).map(row),

  [`GET ${masterData}/city/:city/zipcodes`]: ({ params }) =>
    towns.filter((each) => each.city === params.city).map(row),

  'GET /orviamobile-api/v1/insecure/organizations/:organization/ziporcity/:text/cityzipdata': ({
    params,
  }) => {
    // One text serves for both: a zip must begin with it, a city may hold it anywhere in either
    // case. A missing text becomes empty and matches every town.
    const text = (params.text ?? '').toLowerCase();
    return towns
      .filter(({ city, zip }) => zip.startsWith(text) || city.toLowerCase().includes(text))
      .map((each) => ({
        ...row(each),
        stateId: each.stateId,
        zipDataLabel: `${each.zip} - ${each.city}, ${each.stateCode}`,
      }));
  },
};
