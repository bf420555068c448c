/*
 * Answers everything the app asks about jobs: searches, counts, suggestions, single jobs,
 * favourites and applications. Searches go through matching and page, and the jobs they find
 * through shown, which strips the long texts and, for a signed-in candidate, adds distance,
 * application and favourite. Visitors' routes use the same functions without a candidate.
 * Favourites, applications and time off are kept on the candidate object, so a change shows up in
 * the next list.
 */
import type { ApplicationAnswers } from '../src/app/core/jobs/application-details.ts';
import type { JobRecord } from '../src/app/core/jobs/job-record.ts';
import type { JobSearchRequest } from '../src/app/core/preference/job-preference.ts';
import type { JobDetailsRecord } from '../src/app/jobs/job-details-record.ts';
import { seeMatches } from './alerts.ts';
import type { Candidate } from './data/candidates.ts';
import { detailsOf } from './data/job-details.ts';
import type { Job } from './data/jobs.ts';
import { charting, labelOf, traumaLevels } from './data/masters.ts';
import { distance } from './data/towns.ts';
import { applicationFor, applyFor } from './job-applications.ts';
import { match } from './job-match.ts';
import { homeOf, matching, meets, page } from './job-search.ts';
import {
  type Call,
  done,
  found,
  listOrNothing,
  require,
  type Route,
  type Routes,
} from './service.ts';
import type { World } from './world.ts';

type Search = Call<Partial<JobSearchRequest>>;

const organization = 'insecure/organizations/:organization';
const own = 'candidates/:candidate';
const v = (version: number) => `/orviamobile-api/v${version}`;

/** Lists leave out the long texts. */
const keptForDetails = {
  jobDescription: undefined,
  certificates: undefined,
  facilityDetails: undefined,
};

const imageSettings = { displayClientImage: true, hasDefaultImage: true };

/** A job as it is shown; who is signed in also learns what the job is to them. */
function shown(world: World, job: Job, candidate?: Candidate): JobRecord {
  // True when the same facility has an open shift in the same specialty, whatever its date.
  const prnJobPresent = world.shifts.some(
    ({ status, facility, specialtyId }) =>
      status === 'OPEN' && facility.clientId === job.clientId && specialtyId === job.specialtyId,
  );
  // The undefined fields must follow the spread of the job, or its own values would win. The
  // weekly sum, needed for sorting and filtering, is blanked here as well.
  const told = { ...job, prnJobPresent, weekly: undefined, ...keptForDetails };
  if (!candidate) return told;
  // Without a known home the distance stays undefined.
  const home = homeOf(candidate);
  return {
    ...told,
    distance: home && distance(home, job),
    applied: applicationFor(candidate, job.jobId) !== undefined,
    favourite: candidate.favouriteJobIds.has(job.jobId),
  };
}

/** The job with everything about it, and what the candidate asked for when applying. */
function details(call: Call<never>, candidate?: Candidate): JobDetailsRecord {
  const job = jobOf(call);
  // Only an application that is still running counts; after a decline or withdrawal the answers
  // are gone from the details.
  const answers = candidate && applicationFor(candidate, job.jobId)?.answers;
  // Later spreads win, so detailsOf has to come after shown to be able to fill the fields that
  // shown blanks.
  return { ...shown(call.world, job, candidate), ...detailsOf(job), ...asked(answers) };
}

/**
 * The default covers visitors and jobs not applied for: all three fields are then null. Time off
 * is stored as JSON text and becomes a list here.
 */
function asked(answers: Partial<ApplicationAnswers> = {}): Partial<JobDetailsRecord> {
  const { startDate, timeOff, specialRequest } = answers;
  return {
    appliedJobStartDate: startDate ?? null,
    specialRequest: specialRequest ?? null,
    timeOffs: timeOff ? (JSON.parse(timeOff) as string[]) : null,
  };
}

/**
 * The id in the path is text, hence the comparison as strings.
 */
export const jobOf = ({ world, params }: Call<never>) =>
  found(
    world.jobs.find((each) => String(each.jobId) === params.job),
    'job',
  );

/**
 * Counts before any paging. The groups overlap: of ten jobs with three featured and two hot, the
 * counts are 10, 3 and 2, and a job that is both counts in both. The tests must agree with those
 * in segments, or a count would differ from the length of its list.
 */
function counts({ world, body }: Search) {
  const jobs = matching(world.jobs, body);
  const [featured, hot] = [
    jobs.filter((each) => each.featured),
    jobs.filter((each) => each.hotJob),
  ];
  return {
    highestPaidCount: jobs.length,
    featuredCount: featured.length,
    hotJobCount: hot.length,
    highestPaidAvailabilityCount: jobs.length,
    featuredAvailabilityCount: featured.length,
    hotAvailabilityCount: hot.length,
    exclusiveJobMessage: 'Only we staff this facility.',
    hotJobMessage: 'This facility decides quickly. Please keep your phone at hand.',
    nonHotJobMessage: 'We will call you within two working days.',
    ...imageSettings,
  };
}

const segments: Readonly<Record<string, (job: Job) => boolean>> = {
  highestpaid: () => true,
  featured: (job) => job.featured,
  hotjob: (job) => job.hotJob,
};

/**
 * Builds the handler once per route. The segment must be a key of segments, as an unknown one
 * gives an empty list. With signedIn false the candidate is left out, so seeMatches is not called
 * and the jobs carry no distance or favourite.
 */
const list =
  (segment: string, signedIn: boolean): Route =>
  (call: Search) => {
    const jobs = matching(call.world.jobs, call.body).filter(segments[segment] ?? (() => false));
    const candidate = signedIn ? call.candidate : undefined;
    if (candidate) seeMatches(candidate, call.body.candidateJobAlertPreferenceId);
    return page(jobs, call.body, candidate && homeOf(candidate)).map((job) =>
      shown(call.world, job, candidate),
    );
  };

/** Searches and counts, for candidates and for visitors. */
export const jobSearchRoutes: Routes = {
  [`POST ${v(2)}/${own}/jobs/count`]: counts,
  [`POST ${v(1)}/${organization}/jobs/count`]: counts,
  [`POST ${v(2)}/${own}/jobs/consolidatedJobs/count`]: counts,
  [`POST ${v(1)}/${organization}/jobs/consolidatedJobs/count`]: counts,
  [`POST ${v(2)}/${own}/jobs/highestpaid`]: list('highestpaid', true),
  [`POST ${v(1)}/${organization}/jobs/highestpaid`]: list('highestpaid', false),
  [`POST ${v(2)}/${own}/jobs/featured`]: list('featured', true),
  [`POST ${v(1)}/${organization}/jobs/featured`]: list('featured', false),
  [`POST ${v(3)}/${own}/jobs/hotjob`]: list('hotjob', true),
  [`POST ${v(3)}/${organization}/jobs/hotjob`]: list('hotjob', false),

  [`POST ${v(3)}/${own}/jobs/suggested`]: ({ world, candidate, body }: Search) => {
    // The job that the suggestions start from travels in the body beside the search criteria, and
    // may be null.
    const { jobId } = body as { jobId?: number | null };
    // Neither what is applied for nor what was declined.
    const known = [jobId, ...candidate.submittals.map((each) => each.jobId)];
    const others = matching(world.jobs, body).filter((each) => !known.includes(each.jobId));
    // Looked up among all jobs, because the filter above has just removed it from the others.
    const model = world.jobs.find((each) => each.jobId === jobId);
    // No home is passed, so sorting by distance leaves the order by likeness as it is. Another
    // sort field in the body overrides likeness, which then only decides ties.
    return page(likest(others, candidate, model), body).map((job) => shown(world, job, candidate));
  },
  [`POST ${v(4)}/${own}/jobs/notifications/:notification`]: (call: Search) =>
    newest(call, call.candidate),
  [`POST ${v(4)}/${organization}/notifications/:notification/jobs`]: (call: Search) => newest(call),
  [`GET ${v(4)}/${organization}/client/image/config`]: () => imageSettings,

  [`POST ${v(1)}/${organization}/clients`]: ({
    world,
    body,
  }: Call<{ clientPartialName: string }>) =>
    world.facilities
      .filter((each) =>
        each.clientName.toLowerCase().includes(body.clientPartialName.toLowerCase()),
      )
      .map((each) => ({ value: each.clientId, label: each.clientName })),
};

/** Jobs in the candidate's professions; those most like the given one come first. */
function likest(jobs: readonly Job[], candidate: Candidate, model: Job | undefined): Job[] {
  const { professionIds = [] } = candidate.generalInformation;
  // Scores 0 to 2, one point each for the same specialty and the same job type. Without a model
  // every job scores 0 and the order stays.
  const likeness = (job: Job) =>
    [job.specialtyId === model?.specialtyId, job.jobTypeId === model?.jobTypeId].filter(Boolean)
      .length;
  // The filter yields a new array, so sorting in place doesn't disturb the caller's. A candidate
  // without professions gets no suggestions.
  return jobs
    .filter((each) => professionIds?.includes(each.professionId))
    .sort((one, other) => likeness(other) - likeness(one));
}

/** What a candidate looks for in the own professions; of a visitor nothing is known but the career. */
function matchesOf(world: World, candidate?: Candidate): Job[] {
  if (!candidate) return matching(world.jobs, { offeringIds: ['NURSING'] });
  const { offeringId, generalInformation, preference } = candidate;
  // The preference holds a whole search as JSON text; without one there are no further wishes.
  const wishes = JSON.parse(preference?.schedulerJson ?? '{}') as Partial<JobSearchRequest>;
  // Offerings saved in the preference replace the candidate's own, as they are spread later.
  // Unlike in likest, a candidate without professions gets all matches here, since meets takes an
  // empty list for no wish.
  return matching(world.jobs, { offeringIds: [offeringId], ...wishes }).filter((each) =>
    meets(generalInformation.professionIds, each.professionId),
  );
}

/** What a notification announces: the latest jobs that match. */
function newest({ world, body }: Search, candidate?: Candidate) {
  const { start = 0, maxRowsToFetch = 20 } = body as { start?: number; maxRowsToFetch?: number };
  // The 25 newest are picked first and paged afterwards. With 25 found, a start of 20 and 20 rows
  // give the last 5 records, while count remains 25.
  const posted = page(matchesOf(world, candidate), {
    sortingDto: { start: 0, maxRowsToFetch: 25, sortField: 'postedDate', sortOrder: 1 },
  });
  const records = posted
    .slice(start, start + maxRowsToFetch)
    .map((job) => shown(world, job, candidate));
  return { records, count: posted.length };
}

/** One job, and what a candidate does with it. */
export const jobRoutes: Routes = {
  [`GET ${v(2)}/${own}/jobs/favourite`]: ({ world, candidate }) =>
    listOrNothing(
      world.jobs
        .filter((each) => candidate.favouriteJobIds.has(each.jobId))
        .map((job) => shown(world, job, candidate)),
    ),
  [`POST ${v(2)}/${own}/jobs/favourite`]: ({
    candidate,
    body,
  }: Call<{ jobIds: readonly number[] }>) => {
    // The ids are held in a set, so marking a job twice changes nothing.
    for (const jobId of body.jobIds) candidate.favouriteJobIds.add(jobId);
    return done();
  },
  [`POST ${v(2)}/${own}/jobs/favourite/:job`]: (call) => {
    call.candidate.favouriteJobIds.add(jobOf(call).jobId);
    return done();
  },
  [`DELETE ${v(2)}/${own}/jobs/favourite/:job`]: (call) => {
    call.candidate.favouriteJobIds.delete(jobOf(call).jobId);
    return done();
  },

  [`GET ${v(2)}/${own}/jobs/applied`]: ({ world, candidate }) =>
    listOrNothing(
      world.jobs
        .filter((each) => applicationFor(candidate, each.jobId))
        .map((job) => shown(world, job, candidate)),
    ),
  // An empty list of professions answers true.
  [`POST ${v(2)}/${own}/jobs/apply/checkJobMatchesWithCandidateProfessions`]: ({
    candidate,
    body,
  }: Call<{ professionIds: readonly number[] }>) =>
    body.professionIds.every((id) => candidate.generalInformation.professionIds?.includes(id)),
  [`POST ${v(2)}/${own}/jobs/apply`]: ({
    world,
    candidate,
    body,
  }: Call<{ jobIds: readonly number[] }>) => {
    require(body, 'jobIds');
    // Whatever the body holds besides the ids is kept as the answers, and asked reads them back
    // for the job's details. All applications of one call share the same answers object.
    const { jobIds, ...answers } = body;
    // Checks every id before it files anything, so one refused job means that none is applied for.
    applyFor(world, candidate, jobIds, answers);
    return { message: 'Thanks for applying. Your recruiter will be in touch soon.' };
  },
  [`PATCH ${v(3)}/${own}/jobs/retract`]: ({
    candidate,
    body,
  }: Call<{ jobIds: readonly number[] }>) => {
    for (const jobId of body.jobIds) {
      const application = found(applicationFor(candidate, jobId), 'application');
      // The entry is removed rather than marked as withdrawn, so the job can be applied for again.
      // The search by identity works because applicationFor returns the very object in the list;
      // for a copy indexOf would give -1 and splice would drop the last entry.
      candidate.submittals.splice(candidate.submittals.indexOf(application), 1);
    }
    return done();
  },
  [`POST ${v(2)}/${own}/jobs/:job/mobile/dealsheet/create`]: (call: Call<object>) => {
    const { jobId } = jobOf(call as Call<never>);
    // Needs a running application and replaces its earlier package; match reports a dealSheetId
    // from then on.
    found(applicationFor(call.candidate, jobId), 'application').payPackage = call.body;
    return done();
  },
  [`POST ${v(2)}/${own}/timeoffs/candidatemobile`]: ({
    candidate,
    body,
  }: Call<readonly { startDate: string; endDate: string }[]>) => {
    // New periods are appended to the earlier ones, without merging overlaps.
    candidate.timeOff.push(...body);
    return done();
  },

  // The status routes answer the same full details as the routes for the job itself.
  [`GET ${v(2)}/${own}/jobs/:job/jobStatus`]: (call) => details(call, call.candidate),
  [`GET ${v(3)}/${own}/jobs/:job`]: (call) => details(call, call.candidate),
  [`GET ${v(3)}/${organization}/jobs/:job`]: (call) => details(call),
  [`GET ${v(3)}/${organization}/jobs/:job/jobStatus`]: (call) => details(call),
  [`GET ${v(3)}/${own}/jobs/:job/details`]: (call) => match(jobOf(call), call.candidate),
  // Per-diem screens ask with a facility's id.
  [`GET ${v(4)}/${organization}/jobs/:job/credentials`]: ({ world, params }) => {
    // Jobs are compared by job id and facilities by client id. Jobs come first, so a number that
    // is both finds the job.
    const facility = found(
      [...world.jobs, ...world.facilities].find((each) =>
        [String('jobId' in each ? each.jobId : each.clientId)].includes(params.job ?? ''),
      ),
      'job',
    );
    return {
      computerChartingSystem: labelOf(charting, facility.chartingId),
      traumaLevel: labelOf(traumaLevels, facility.traumaLevelId),
    };
  },
};
