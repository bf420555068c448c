/*
 * Serves the older profile calls: summary, consent to automatic submission, employment details,
 * resume and personal information. Answers for applications, the quick-apply data and the
 * candidate's own fields are stored apart, and summary gathers them for reading. Personal
 * information is written to the same name, phone and contact details that the employment profile
 * reads, so a change here shows there too. Consent can arrive by two calls and ends up in one
 * field.
 */
import type { JobRequestDetails } from '../src/app/core/jobs/application-details.ts';
import { BestTimeToContactOptions } from '../src/app/core/options.ts';
import type {
  EmploymentDetails,
  JobApplicationDTO,
  PersonalInfo,
  ProfileSummary,
} from '../src/app/profile/profile-summary.ts';
import type { Candidate } from './data/candidates.ts';
import { day } from './data/dates.ts';
import { jobTypes, states } from './data/masters.ts';
import { towns } from './data/towns.ts';
import { quickReferences } from './references.ts';
import { type Call, file, found, Refusal, require, type Routes } from './service.ts';

const mobile = '/orviamobile-api/v2';
const own = `${mobile}/candidates/:candidate`;

/**
 * Whatever isn't there goes out as null. Without application details the whole jobApplicationDTO
 * is null, not a record full of nulls.
 */
function summary(candidate: Candidate): ProfileSummary {
  const { quickApply, applicationDetails } = candidate;
  const { resume, autoSubmit } = quickApply;
  return {
    resumeName: resume?.name ?? null,
    lastUpdatedResumeDate: resume?.updated ?? null,
    lastUpdatedPreferences: day(-3),
    references: quickReferences(candidate),
    jobApplicationDTO: applicationDetails ? standingAnswers(applicationDetails) : null,
    autoSubmit,
    autoSubmitInfoBubbleMsg:
      'With Auto Submit we apply for you as soon as a job matches one of your alerts.',
  };
}

/** The best time to contact may have been saved as a code, and comes back with its name. */
function standingAnswers(details: JobRequestDetails): JobApplicationDTO {
  const { startDate, timeToContact, timeOffRequests, specialRequests } = details;
  // Both forms, a bare code or an option with its value, are brought down to the code before the
  // lookup. A code that no option has gives null.
  const code = typeof timeToContact === 'string' ? timeToContact : timeToContact?.value;
  return {
    startDate: startDate ?? null,
    timeToContact: BestTimeToContactOptions.find((each) => each.value === code) ?? null,
    timeOffRequests: timeOffRequests ?? null,
    specialRequests: specialRequests ?? null,
  };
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
    require(body, 'startDate', 'timeToContact');
    // Consent is split off so that it isn't stored among the answers. The answers are replaced as
    // a whole: time-off requests missing from the body are gone afterwards.
    const { autoSubmit, ...answers } = body;
    candidate.applicationDetails = answers;
    // A body that says nothing about consent leaves it as it was; `??` still lets an explicit
    // false through.
    candidate.quickApply.autoSubmit = autoSubmit ?? candidate.quickApply.autoSubmit;
  },

  // The same lists go to each candidate; states are cut down to the three fields given here.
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
    // The check also narrows the unknown value to a File, which the lines below need for its name
    // and content. Text or a missing part is refused before the earlier resume is touched.
    if (!(document instanceof File)) {
      throw new Refusal(400, 'document.missing', 'No file came with the upload.');
    }
    // There is one resume, so a new one replaces it. Having one also makes progress count
    // employment history and education as done.
    candidate.quickApply.resume = { name: document.name, content: document, updated: day(0) };
    return { resumeName: document.name };
  },
  [`GET ${own}/resume/download`]: ({ candidate }) => {
    const { name, content } = found(candidate.quickApply.resume, 'resume');
    return file(content, name, content.type);
  },

  [`GET ${own}/personalinfo`]: ({ candidate }): PersonalInfo => {
    const contact = candidate.generalInformation.candidateContactDetails;
    // City and zip are looked up by the stored zip code id rather than read from the contact
    // details. If no town has that id, zipCodeDataId, city and zip are all null, while the state
    // is found by its own id and can still have a name.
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
    // Of the optional fields only the phone keeps its old value when left out. Birth date,
    // address, state and zip code become null, so a caller has to send all it wants to keep. An
    // e-mail in the body isn't stored, since it is the user name.
    require(body, 'firstName', 'lastName');
    candidate.firstName = body.firstName ?? '';
    candidate.lastName = body.lastName ?? '';
    candidate.phone = body.phoneNumber ?? candidate.phone;
    // Copying both levels keeps the contact details that this form doesn't have.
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
