import { BestTimeToContactOptions } from '../src/app/core/options.ts';
import type { JobRequestDetails } from '../src/app/core/jobs/application-details.ts';
import type {
  CandidateReference,
  EmploymentDetails,
  JobApplicationDTO,
  PersonalInfo,
  ProfileSummary,
} from '../src/app/profile/profile-summary.ts';
import type { Candidate } from './data/candidates.ts';
import { day } from './data/dates.ts';
import { jobTypes, states } from './data/masters.ts';
import { towns } from './data/towns.ts';
import { type Call, Refusal, type Routes, file, found, require } from './service.ts';

const mobile = '/orviamobile-api/v2';
const own = `${mobile}/candidates/:candidate`;

function summary({ quickApply, applicationDetails }: Candidate): ProfileSummary {
  const { references, resume, autoSubmit } = quickApply;
  return {
    resumeName: resume?.name ?? null,
    lastUpdatedResumeDate: resume?.updated ?? null,
    lastUpdatedPreferences: day(-3),
    references,
    jobApplicationDTO: applicationDetails ? standingAnswers(applicationDetails) : null,
    autoSubmit,
    autoSubmitInfoBubbleMsg:
      'With Auto Submit we apply for you as soon as a job matches one of your alerts.',
  };
}

/** The best time to contact may have been saved as a code, and comes back with its name. */
function standingAnswers(details: JobRequestDetails): JobApplicationDTO {
  const { startDate, timeToContact, timeOffRequests, specialRequests } = details;
  const code = typeof timeToContact === 'string' ? timeToContact : timeToContact?.value;
  return {
    startDate: startDate ?? null,
    timeToContact: BestTimeToContactOptions.find((each) => each.value === code) ?? null,
    timeOffRequests: timeOffRequests ?? null,
    specialRequests: specialRequests ?? null,
  };
}

const needed = ['firstName', 'lastName', 'title', 'phone', 'facilityNameOrNumber'] as const;

function position({ candidate, params }: Call<never>): number {
  const { references } = candidate.quickApply;
  found(
    references.find((each) => String(each.id) === params.id),
    'reference',
  );
  return references.findIndex((each) => String(each.id) === params.id);
}

/** The older profile area: what goes with quick applications. */
export const quickApplyRoutes: Routes = {
  'GET /orviamobile-api/v3/candidates/:candidate/profile': ({ candidate }) => summary(candidate),
  [`PUT ${own}/submittals/submittal/consent`]: ({
    candidate,
    body,
  }: Call<{ autoSubmit: boolean }>) => {
    require(body, 'autoSubmit');
    candidate.quickApply.autoSubmit = body.autoSubmit;
  },
  [`PUT ${own}/submittals/applications/preferences`]: ({
    candidate,
    body,
  }: Call<JobRequestDetails & { autoSubmit?: boolean }>) => {
    const { autoSubmit, ...answers } = body;
    candidate.applicationDetails = answers;
    candidate.quickApply.autoSubmit = autoSubmit ?? candidate.quickApply.autoSubmit;
  },

  [`GET ${own}/candidatereferences`]: ({ candidate }) => candidate.quickApply.references,
  [`POST ${own}/candidatereferences`]: ({ candidate, body }: Call<CandidateReference>) => {
    require(body, ...needed);
    const { references } = candidate.quickApply;
    const reference = { ...body, id: 1 + Math.max(400, ...references.map(({ id = 0 }) => id)) };
    references.push(reference);
    return reference;
  },
  [`PUT ${own}/candidatereferences/:id`]: (call: Call<CandidateReference>) => {
    require(call.body, ...needed);
    const index = position(call as Call<never>);
    const reference = { ...call.body, id: Number(call.params.id) };
    call.candidate.quickApply.references[index] = reference;
    return reference;
  },
  'DELETE /vask-service/v1/candidate/:candidate/reference/:id': (call) =>
    call.candidate.quickApply.references.splice(position(call), 1)[0],

  [`GET ${own}/employmentdetails/master`]: () => ({
    jobTypes,
    orgStates: states.map(({ value, label, code }) => ({ value, label, code })),
  }),
  [`GET ${own}/employmentdetails`]: ({ candidate }) => candidate.quickApply.employment,
  [`POST ${own}/employmentdetails`]: ({ candidate, body }: Call<EmploymentDetails>) => {
    candidate.quickApply.employment = body;
  },

  [`POST ${own}/resume/upload`]: ({ candidate, body }: Call<{ document?: unknown }>) => {
    const { document } = body;
    if (!(document instanceof File)) {
      throw new Refusal(400, 'document.missing', 'No file came with the upload.');
    }
    candidate.quickApply.resume = { name: document.name, content: document, updated: day(0) };
    return { resumeName: document.name };
  },
  [`GET ${own}/resume/download`]: ({ candidate }) => {
    const { name, content } = found(candidate.quickApply.resume, 'resume');
    return file(content, name, content.type);
  },

  [`GET ${own}/personalinfo`]: ({ candidate }): PersonalInfo => {
    const contact = candidate.generalInformation.candidateContactDetails;
    const town = towns.find((each) => each.zipcodeDataId === contact?.zipcodeId);
    return {
      firstName: candidate.firstName,
      lastName: candidate.lastName,
      birthDate: contact?.dob ?? null,
      phoneNumber: candidate.phone,
      email: candidate.userName,
      address: contact?.address1 ?? null,
      stateId: contact?.stateId ?? null,
      state: states.find((each) => each.value === contact?.stateId)?.label ?? null,
      zipCodeDataId: town?.zipcodeDataId ?? null,
      city: town?.city ?? null,
      zip: town?.zip ?? null,
    };
  },
  [`POST ${own}/personalinfo`]: ({ candidate, body }: Call<PersonalInfo>) => {
    require(body, 'firstName', 'lastName');
    candidate.firstName = body.firstName ?? '';
    candidate.lastName = body.lastName ?? '';
    candidate.phone = body.phoneNumber ?? candidate.phone;
    candidate.generalInformation = {
      ...candidate.generalInformation,
      candidateContactDetails: {
        ...candidate.generalInformation.candidateContactDetails,
        dob: body.birthDate ?? null,
        address1: body.address ?? null,
        stateId: body.stateId ?? null,
        zipcodeId: body.zipCodeDataId ?? null,
      },
    };
  },
  [`GET ${mobile}/mobile/master/states/:state/cityzipdata`]: ({ params }) =>
    towns
      .filter((each) => each.stateCode === params.state)
      .map(({ city, zip, zipcodeDataId }) => ({ city, zip, zipcodeDataId })),
};
