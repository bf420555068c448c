/*
 * Answers the requests about a candidate's job applications: it lists them as cards by stage,
 * describes an offer in full and records answers to offers and interviews. The stage isn't a field
 * of its own but is worked out from submissionStatusCode whenever it's needed, so cards, status
 * texts and job types change as soon as that code does. Handlers write straight into the
 * candidate's application objects, and the next request reads them from there. Whether a contract
 * is signed is kept apart from the application, in world.signatures.
 */
import type {
  ApplicationJobTypeOption,
  OfferDetails,
  OnboardingDocumentsReply,
  SubmittalActionRequest,
  SubmittalCard,
  SubmittalList,
  SubmittalsReply,
  TopChoiceRequest,
} from '../src/app/applications/submittal-records.ts';
import { filesOf } from './compliance.ts';
import { day } from './data/dates.ts';
import type { Job } from './data/jobs.ts';
import { jobTypesIn } from './data/masters.ts';
import type { OfferDocument, Submittal } from './data/submittals.ts';
import { payDetailsOf } from './data/weekly-pay.ts';
import { book, isOver } from './job-applications.ts';
import { jobTypesOf } from './masters.ts';
import { standardPackage } from './pay-details.ts';
import { progress } from './profile-hub.ts';
import { type Call, done, found, Refusal, require, type Routes } from './service.ts';
import type { World } from './world.ts';

/**
 * A function because the routes below use versions 2, 3 and 5 side by side: mobile(3) gives
 * '/orviamobile-api/v3/candidates/:candidate'.
 */
const mobile = (version: number) => `/orviamobile-api/v${version}/candidates/:candidate`;
const onboarding = '/orviamobile-api/v1/onboardingdocument';

/**
 * Searches only the applications of the calling candidate, so someone else's id is treated like an
 * unknown one. Path parameters are text, hence the comparison as strings.
 */
function submittal({ candidate, params }: Call<never>): Submittal {
  return found(
    candidate.submittals.find((each) => String(each.jobSubmittalId) === params.id),
    'application',
  );
}

/**
 * Gives undefined when the job is no longer in the world, and callers differ in what they make of
 * that: the list leaves the application out, an offer can't be shown, and the status route reports
 * the job as CLOSED.
 */
const jobOf = (world: World, { jobId }: Submittal) =>
  world.jobs.find((each) => each.jobId === jobId);

/**
 * Keeps the whole body as the interview, replacing an earlier one. The card's
 * interviewFeedBackSubmitted asks only whether something is stored here, not what it says.
 */
const saveInterview = (call: Call<object>) => {
  submittal(call as Call<never>).interview = call.body;
  return done();
};

/** An accepted offer stays among the offers; a declined one and a withdrawn application are gone. */
function listOf(of: Submittal): SubmittalList | 'declined' {
  // The order of these tests decides. The pattern is open at its end, so
  // OFFER_ACCEPTED_WITH_CONDITION counts as an offer too, while any other code that begins with
  // OFFER falls through to isOver. An offer that matches here stays 'offered' whatever isOver
  // would say of it.
  const { submissionStatusCode: status } = of;
  if (/^OFFER(ED|_SENT|_ACCEPTED)/.test(status)) return 'offered';
  if (status === 'INTERVIEWING') return 'interviewed';
  if (status === 'OPEN') return 'appliedJobs';
  return isOver(of) ? 'declined' : 'submitted';
}

/**
 * Acceptance with conditions has to be tested first: listOf puts it among the offers as well, so
 * the next line would call it simply 'Offer Accepted'. The last line also covers OPEN and declined
 * applications, which both read 'Submitted'.
 */
function statusText(of: Submittal): string {
  if (of.lastAction === 'OFFER_ACCEPTED_WITH_CONDITION') return 'Accepted with Conditions';
  if (listOf(of) === 'offered') return of.lastAction ? 'Offer Accepted' : 'Offered';
  return of.submissionStatusCode === 'INTERVIEWING' ? 'Interviewed' : 'Submitted';
}

function toCard(of: Submittal, job: Job): SubmittalCard {
  // Every code that listOf takes for an offer reaches the card as the one code OFFERED, so an
  // accepted offer can be told from an open one only by its status text and lastAction.
  const isOffer = listOf(of) === 'offered';
  const { clientName, city, state, profession, specialty, shift, jobTitle, scheduledHours } = job;
  const { offeringId, jobTypeId, billRate, salary, salaryMinimumBillRate, weeklyRate } = job;
  const { hourlyRate, hourlyPayRange, hourlyLowBillRate, hourlyHighBillRate } = job;
  // The first group is copied as it is, while the fields passed through given are missing from the
  // card when the job has no value for them. What the application itself lacks is sent as null or
  // false instead.
  return {
    ...{ clientName, city, state, profession, specialty, shift, jobTitle, scheduledHours },
    ...given({ offeringId, jobTypeId, billRate, salary, salaryMinimumBillRate, weeklyRate }),
    ...given({ hourlyRate, hourlyPayRange, hourlyLowBillRate, hourlyHighBillRate }),
    jobSubmittalId: of.jobSubmittalId,
    jobId: of.jobId,
    statusCode: isOffer ? 'OFFERED' : of.submissionStatusCode,
    status: statusText(of),
    displayInMobile: isOffer,
    msp: of.msp ?? false,
    autoOffer: of.autoOffer ?? false,
    displayAutoSubmitBanner: of.displayAutoSubmitBanner ?? false,
    topChoice: of.topChoice ?? false,
    interviewFeedBackSubmitted: of.interview !== undefined,
    lastAction: of.lastAction ?? null,
    note: of.note ?? null,
    noteType: of.noteType ?? null,
    appliedDate: of.appliedDate ?? null,
    // The card dates what it tells last.
    submittedDate: of.actionDate ?? of.submittedDate ?? null,
    latitude: job.latitude,
    longitude: job.longitude,
  };
}

/** Leaves out what the job doesn't tell. */
function given<Fields extends object>(
  fields: Fields,
): Partial<{ [Name in keyof Fields]: NonNullable<Fields[Name]> }> {
  // Only undefined is dropped, so a rate of 0 stays: { billRate: 0, salary: undefined } becomes {
  // billRate: 0 }. The cast restores the field names, which Object.fromEntries loses.
  return Object.fromEntries(
    Object.entries(fields).filter(([, value]) => value !== undefined),
  ) as Partial<{ [Name in keyof Fields]: NonNullable<Fields[Name]> }>;
}

function applications({ world, candidate, params, query }: Call): SubmittalsReply {
  // All lists exist from the start, so a stage without applications is sent as an empty list.
  // listOf never answers inProgress, which therefore stays empty.
  const reply: Record<string, SubmittalCard[]> = {
    appliedJobs: [],
    submitted: [],
    interviewed: [],
    offered: [],
    declined: [],
    inProgress: [],
  };
  for (const each of candidate.submittals) {
    const job = jobOf(world, each);
    // The type in the path may be written in any case: 'travel' finds jobs of type TRAVEL.
    if (!job || job.jobTypeId !== params.type?.toUpperCase()) continue;
    // The filter arrives as text: 'true' keeps only Locums jobs, 'false' keeps only the others,
    // and without it both are kept.
    if (query.locumsJob && query.locumsJob !== String(job.jobType === 'Locums')) continue;
    // Each result of listOf has its list above; the ?. is there only because the record is typed
    // with plain string keys.
    reply[listOf(each)]?.push(toCard(each, job));
  }
  return {
    ...reply,
    profilePercentage: progress(candidate, world).profilePercentage,
    sertifiEnabled: true,
    offerDetailsMessage: 'Offers stand for two days.',
  };
}

/**
 * A document whose signature isn't in world.signatures counts as unsigned.
 */
const isSigned = (world: World, { sertifiSignatureId }: OfferDocument) =>
  world.signatures.get(sertifiSignatureId ?? '')?.signed ?? false;

/**
 * Puts an offer together from the application, its job and the pay worked out for the two. A pay
 * package of the application's own takes precedence over the standard one.
 */
function offer(call: Call): OfferDetails {
  const { world } = call;
  const own = submittal(call as Call<never>);
  const job = found(jobOf(world, own), 'job');
  // Only the first document supplies credentialId and signed. Without documents, both fields are
  // absent from the reply rather than null.
  const [contract] = own.documents ?? [];
  const { startDate, jobType, profession, specialty, shift, scheduledHrsPerWeek: hours } = job;
  const pay = payDetailsOf(job, own.payPackage ?? standardPackage);
  // Noon keeps the rounding below on whole calendar days whatever the hour: three days ahead is
  // 3.17 days at 8:00 and 2.67 at 20:00, and both round to 3.
  const start = new Date(`${startDate}T12:00`).getTime();
  // The end as a number of days from today: a start in 3 days and 13 weeks, which is also the
  // default, give 3 + 91 = 94.
  const ends = Math.round((start - Date.now()) / 86_400_000) + (job.contractWeeks ?? 13) * 7;
  return {
    jobSubmittalId: own.jobSubmittalId,
    jobId: own.jobId,
    dealSheetId: own.jobSubmittalId + 50_000,
    ...(contract && { credentialId: contract.credentialId, signed: isSigned(world, contract) }),
    validJobSubmittalId: (own.documents?.length ?? 0) > 1,
    clientName: job.clientName,
    city: job.city,
    stateCode: job.stateCode,
    submittedDate: own.submittedDate ?? null,
    lastAction: own.lastAction ?? null,
    actionDate: own.actionDate ?? null,
    note: own.note ?? null,
    noteType: own.noteType ?? null,
    ...{ jobType, profession, specialty, startDate, shift },
    endDate: job.jobTypeId === 'PERM' ? null : day(ends),
    duration: job.duration ?? null,
    scheduledHours: `${hours} Hrs/Wk`,
    scheduledHrs_1: hours,
    weeklyRate: pay.weeklyPreTaxRevenue_1 ?? null,
    weeklyTakeHomeRevenue: pay.weeklyTakeHomeTaxRevenue_1 ?? null,
    taxableHourlyPayRate: pay.regularPayRate ?? null,
    travelAllowance: pay.totalAmount ?? null,
    displayOnCallPayMobileJob: true,
    displayGreaterThanFourtyPayRate: true,
    onCallRate: 4,
    callBackRate: pay.greaterThanFourtyPayRate ?? null,
    greaterThanFourtyPayRate: pay.greaterThanFourtyPayRate ?? null,
    lodgingStipend: pay.lodgingAmount ?? null,
    mealStipend: pay.mealAmount ?? null,
    finalSalary: job.salary ?? job.salaryMinimumBillRate ?? null,
    finalHourly: null,
    relocationPackage: job.jobTypeId === 'PERM' ? 'Up to $5,000 after the first month' : null,
    timeOff: own.timeOff ?? null,
    benefits: 'Medical, dental and vision from day one',
  };
}

/** The document that a signature is asked for, if it belongs to an offer. */
export function offerDocument({ candidate }: Call, id: number): OfferDocument | undefined {
  // Unlike submittal, this hands back undefined when nothing matches and leaves the answer to the
  // caller. Applications without documents count as having an empty list.
  return candidate.submittals
    .flatMap(({ documents = [] }) => documents)
    .find((each) => each.id === id);
}

/** Like the platform, refuses to accept an offer by a tap whose papers are signed here, and aren't yet. */
function answerOffer(call: Call<SubmittalActionRequest>): Response {
  // All checks come before the first change, so a refused answer leaves the application as it was.
  const { world, body } = call;
  require(body, 'action');
  const own = submittal(call as Call<never>);
  // Only this exact action counts: an acceptance with conditions is neither held up by missing
  // signatures nor booked.
  const isAccepted = body.action === 'OFFER_ACCEPTED';
  const isSignedHere = world.agency.permissions.includes('ACCEPT_AND_SIGN_CONTRACT');
  // One unsigned document is enough to refuse. An offer without documents passes, as there is
  // nothing to sign.
  if (isAccepted && isSignedHere && own.documents?.some((each) => !isSigned(world, each))) {
    throw new Refusal(409, 'contract.not.signed', 'Your contract isn’t signed yet.');
  }
  // Booking comes first, while the application still has its old status; if it throws, the answer
  // isn't recorded.
  if (isAccepted) book(world, call.candidate, own);
  // Has to be copied before the next line overwrites it, or the status route would report the same
  // code twice.
  own.previousStatusCode = own.submissionStatusCode;
  // The action itself becomes the status code, so listOf sorts the application by the candidate's
  // answer from now on.
  own.submissionStatusCode = body.action;
  own.lastAction = body.action;
  own.actionDate = day(0);
  own.note = body.note;
  own.noteType = body.noteType ?? null;
  return done();
}

/** Those with applications come first, then those in which the candidate wants to work. */
function applicationJobTypes({ world, candidate }: Call): ApplicationJobTypeOption[] {
  const shown = candidate.submittals.filter((each) => listOf(each) !== 'declined');
  // An application whose job is gone adds undefined to the set, which matches no option.
  const applied = new Set<string | undefined>(shown.map((each) => jobOf(world, each)?.jobTypeId));
  // A compliance file that names a facility counts like an application for per diem work, though
  // it isn't among the submittals.
  if (filesOf({ world, candidate }).some(({ facility }) => facility)) applied.add('PERDIEM');
  // Having applied weighs 2 and wanting the type weighs 1: both give 0, applied only 1, wanted
  // only 2, neither 3. A type with applications thus precedes one that is merely wanted; sortOrder
  // settles ties.
  const rank = ({ value }: { value: string }) =>
    (applied.has(value) ? 0 : 2) + (candidate.employmentTypeIds.includes(value) ? 0 : 1);
  const { offeringId } = candidate;
  const offered = jobTypesOf(offeringId ? [offeringId] : []).map(({ value }) => value);
  // Without an offering every type is shown; with one, a type it doesn't offer still appears if
  // the candidate has applied for it. The PERM option is copied before it's relabelled, so the
  // original keeps its label.
  return jobTypesIn(offeringId)
    .filter(({ value }) => !offeringId || offered.includes(value) || applied.has(value))
    .sort((a, b) => rank(a) - rank(b) || a.sortOrder - b.sortOrder)
    .map((each) => (each.value === 'PERM' ? { ...each, label: 'Staff' } : each));
}

/** A candidate's applications: their state, and the candidate's answers to offers and interviews. */
export const submittalRoutes: Routes = {
  [`GET ${mobile(2)}/applicationjobtypes`]: applicationJobTypes,
  [`POST ${mobile(2)}/submittals/jobtype/:type/applications`]: applications,

  'GET /client-mobile-service/v1/submittals/:id/submittalStatus': (call) => {
    const own = submittal(call);
    const { submissionStatusCode, previousStatusCode, submittalStatusActionId } = own;
    return {
      ...{ submissionStatusCode, previousStatusCode, submittalStatusActionId },
      displayInMobile: listOf(own) === 'offered',
      jobStatus: jobOf(call.world, own)?.statusCode ?? 'CLOSED',
    };
  },

  [`POST ${mobile(2)}/submittals/topchoice`]: ({ candidate, body }: Call<TopChoiceRequest>) => {
    // The old choice is cleared before the new one is set, so if both ids name the same
    // application, newTopChoice wins. Ids that match nothing are passed over.
    for (const each of candidate.submittals) {
      if (each.jobSubmittalId === body.oldJobSubmittalId) each.topChoice = false;
      if (each.jobSubmittalId === body.newJobSubmittalId) each.topChoice = body.newTopChoice;
    }
    return done();
  },
  [`GET ${mobile(3)}/submittals/:id`]: offer,
  [`POST ${mobile(3)}/submittals/:id/status`]: answerOffer,
  [`POST ${mobile(3)}/submittals/:id/interview`]: saveInterview,
  [`POST ${mobile(5)}/submittals/:id/interview`]: saveInterview,

  // Brings the candidate's certificates into the list of documents.
  [`POST ${onboarding}/candidate/:candidate`]: done,
  // The application is found by :id alone; :job isn't read. Whether a document is signed is looked
  // up at each request, so the list follows the signatures.
  [`GET ${onboarding}/jobs/:job/jobsubmittal/:id/candidate/:candidate`]: (
    call,
  ): OnboardingDocumentsReply => ({
    onboardingDocumentMsg: 'Please sign these forms to accept your offer.',
    onBoardingDocumentDetailsDTOS: (submittal(call).documents ?? []).map((each) => ({
      ...each,
      signed: isSigned(call.world, each),
    })),
  }),
};
