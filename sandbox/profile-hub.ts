/*
 * Answers the calls of the profile hub: how complete the profile is, the signed application, the
 * disclaimer answers and the documents to sign. Signing or answering stores a record in the
 * candidate's profile file and sets the matching profile step at once; progress works out the
 * percentage from those steps on each call. The state of document signatures lives in the world's
 * signatures map, which documentsOf fills and reads. A second application or disclaimer is refused
 * with 409, while changing one starts from the stored record.
 */
import type {
  AoeRecord,
  DisclaimerAnswers,
} from '../src/app/profile/signing/complete-and-sign-records.ts';
import type { Candidate } from './data/candidates.ts';
import { disclaimer } from './data/profile-file.ts';
import { pdf } from './documents.ts';
import { type Call, file, found, inWords, Refusal, require } from './service.ts';
import type { World } from './world.ts';

const backOffice = '/vask-service/v1';
const own = `${backOffice}/candidate/:candidate`;
const answers = `${backOffice}/candidates/:candidate/disclaimeranswers`;

/** The documents of the signature service, each with the page where it is signed. */
function documentsOf({ profileFile }: Candidate, { signatures, url }: World) {
  // The first call for a document puts an entry in the shared map, signed if the candidate has
  // already been told of completion. Later calls reuse that entry, so a change to it in the map
  // shows here, while a later change of completionTold doesn't reach it. Reading the list
  // therefore writes to the world.
  return profileFile.documents.map(({ id, label, sent }, index) => {
    const signature = signatures.get(id) ?? { title: label, signed: profileFile.completionTold };
    signatures.set(id, signature);
    return {
      label,
      candidateCredentialId: index + 1,
      sertifiLink: `${url}/signing/${id}`,
      sertifiSignatureId: id,
      sertifiSigned: signature.signed,
      lastModifiedZonedDate: `${sent}T14:05:00Z`,
    };
  });
}

/** Every section counts alike; a resume stands for what could be entered by hand. */
export function progress(candidate: Candidate, world: World) {
  const documents = documentsOf(candidate, world);
  // All documents together count as one section, and only where there are some: `every` is true
  // for an empty list and would hand out a finished section for nothing.
  const flags = {
    ...candidate.profileSteps,
    ...(documents.length > 0 && {
      sertifiCredentials: documents.every((each) => each.sertifiSigned),
    }),
  };
  const hasResume = candidate.quickApply.resume !== undefined;
  // A resume lifts the two sections in the count only; the flags sent out keep their own values.
  // With eight flags, three of them set, and a resume covering two more, 5 of 8 is 62.5 and rounds
  // to 63.
  const counted = Object.entries(flags).map(
    ([name, done]) => done || (hasResume && ['employmentHistory', 'education'].includes(name)),
  );
  return {
    profilePercentage: Math.round((100 * counted.filter(Boolean).length) / counted.length),
    profileCompletionSteps: flags,
    displaySertifiDocumentsSection: documents.length > 0,
    completionNotificationSent: candidate.profileFile.completionTold,
  };
}

function sign({ candidate, body }: Call<AoeRecord>, aoeid: number): void {
  require(body, 'disclaimerText');
  // Date, initials and full name are demanded only along with a disclaimer text that isn't empty.
  if (body.disclaimerText) {
    require(body, 'completionDate', 'candidateInitial', 'candidateFullName');
  }
  const lastModifiedZonedDate = new Date().toISOString();
  // Replaces the whole application. The id and the time come after the spread, so they win over
  // whatever the body holds under those names.
  candidate.profileFile.application = { ...body, aoeid, lastModifiedZonedDate };
  candidate.profileSteps.completeAndSubmit = true;
}

function keepAnswers({ candidate, body }: Call<DisclaimerAnswers>, id: number): void {
  require(body, 'agencyCandidateDisclaimerId', 'signature', 'answerDate');
  const modifiedDate = new Date().toISOString();
  candidate.profileFile.disclaimer = { ...body, id, modifiedDate };
  candidate.profileSteps.disclaimer = true;
}

/** How complete the profile is, and what is signed. */
export const profileHubRoutes = inWords({
  [`GET ${own}/dashboard/calculatepercentage`]: ({ candidate, world }) =>
    progress(candidate, world),
  [`POST ${backOffice}/candidates/:candidate/notifications/profile/completed`]: ({ candidate }) => {
    candidate.profileFile.completionTold = true;
  },

  // What is empty is left out.
  [`GET ${own}/aoe`]: ({ candidate }) =>
    Object.fromEntries(
      Object.entries(candidate.profileFile.application ?? {}).filter(([, value]) => value !== null),
    ),
  [`GET ${own}/aoe/aoedoc`]: ({ candidate }) => {
    const { candidateFullName } = found(candidate.profileFile.application, 'application');
    return file(pdf(`Application of ${candidateFullName}`), 'application.pdf', 'application/pdf');
  },
  [`POST ${own}/aoe`]: (call: Call<AoeRecord>) => {
    if (call.candidate.profileFile.application) {
      throw new Refusal(409, 'aoe.exists', 'This application is signed already.');
    }
    // A candidate holds one application at most, so a fixed id can't clash within the profile
    // file.
    sign(call, 50);
  },
  [`PUT ${own}/aoe/:id`]: (call: Call<AoeRecord>) => {
    // The stored id is carried over, not the one in the path, so signing again keeps the
    // application's identity.
    const { aoeid } = found(call.candidate.profileFile.application, 'application');
    sign(call, aoeid ?? 50);
  },

  [`GET ${backOffice}/agencies/:agency/disclaimer`]: ({ candidate }) => {
    // Without answers the four fields are undefined and the disclaimer itself still goes out. Here
    // `answers` is what the candidate answered and hides the path constant of that name.
    const { id, answers, signature, answerDate } = candidate.profileFile.disclaimer ?? {};
    return { ...disclaimer, candidateDisclaimerAnswersId: id, answers, signature, answerDate };
  },
  [`GET ${answers}/lastupdated`]: ({ candidate }) => ({
    modifiedDate: candidate.profileFile.disclaimer?.modifiedDate ?? null,
  }),
  [`POST ${answers}/create`]: (call: Call<DisclaimerAnswers>) => {
    if (call.candidate.profileFile.disclaimer) {
      throw new Refusal(409, 'answers.exist', 'This disclaimer is answered already.');
    }
    keepAnswers(call, 60);
  },
  [`PUT ${answers}/update/:id`]: (call: Call<DisclaimerAnswers>) => {
    keepAnswers(call, found(call.candidate.profileFile.disclaimer, 'disclaimer').id);
  },
  [`GET ${answers}/disclaimerdoc`]: ({ candidate }) => {
    const { signature } = found(candidate.profileFile.disclaimer, 'disclaimer');
    return file(pdf(`Disclaimer, signed by ${signature}`), 'disclaimer.pdf', 'application/pdf');
  },
  [`PATCH ${own}/candidateAddress/:state`]: ({ candidate, params }) => {
    const { generalInformation } = candidate;
    // Both levels are copied so that the other contact details survive; the state comes from the
    // path as text and is stored as a number.
    candidate.generalInformation = {
      ...generalInformation,
      candidateContactDetails: {
        ...generalInformation.candidateContactDetails,
        stateId: Number(params.state),
      },
    };
  },

  'GET /orviamobile-api/v3/candidates/:candidate/profile/sertifiCredentials': ({
    candidate,
    world,
  }) => ({ credentialsAndCertificates: documentsOf(candidate, world) }),
});
