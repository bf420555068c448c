/*
 * Answers for a candidate's assignments, their riders, and requests to extend or return. One
 * helper finds the stored assignment, and handlers that write change that object directly. The
 * other makes copies with freshly computed compliance, so a change made to its results would be
 * lost. Lists and details therefore read the copies, while wishes and extensions go to the stored
 * object.
 */
import type {
  AssignmentDetails,
  AssignmentLists,
} from '../src/app/assignments/assignment-records.ts';
import type {
  ExtensionRequest,
  ReturnInterestRequest,
} from '../src/app/assignments/extension-records.ts';
import { assignmentCompliance } from './compliance.ts';
import type { Assignment } from './data/assignments.ts';
import { day } from './data/dates.ts';
import { facility, websiteOf } from './data/facilities.ts';
import { pdf } from './documents.ts';
import { type Call, done, file, found, require, type Routes } from './service.ts';

const own = (version: number) =>
  `/orviamobile-api/v${version}/candidates/:candidate/assignments` as const;
const extension = `${own(2)}/:job/extensionrequest` as const;
const rider = '/orviamobile-api/v2/agencymobile/jobs/:job';

/**
 * A condition applies only when the path has that parameter, so one lookup serves routes with a
 * job, a submittal or both. The result is the stored object itself, and what a handler sets on it
 * stays.
 */
const assignment = ({ candidate, params }: Call<never>): Assignment =>
  found(
    candidate.assignments.find(
      (each) =>
        (params.job === undefined || String(each.jobId) === params.job) &&
        (params.submittal === undefined || String(each.jobSubmittalId) === params.submittal),
    ),
    'assignment',
  );

/** With the state of their files as it is now. */
const assignments = ({ world, candidate }: Call<never>): Assignment[] =>
  candidate.assignments.map((each) => ({
    ...each,
    ...assignmentCompliance(world, candidate, each.jobSubmittalId),
  }));

/**
 * Joins the assignment with the address and position of its facility. Permanent work has no end,
 * so its end date is null whatever is stored, and a completed assignment has no cancellation
 * policy left to show.
 */
function details(of: Assignment): AssignmentDetails {
  const place = facility(of.clientId);
  const isPermanent = of.jobTypeId === 'PERM';
  return {
    jobId: of.jobId,
    jobSubmittalId: of.jobSubmittalId,
    jobStatus: of.jobStatus,
    fileDueDate: of.fileDueDate,
    compliancePercentage: of.compliancePercentage,
    jobDetails: {
      clientName: of.clientName,
      startDate: of.startDate,
      endDate: isPermanent ? null : of.endDate,
      jobTypeId: of.jobTypeId,
      profession: of.profession,
      specialty: of.specialty,
      shiftLabel: of.shiftLabel,
      timesheetPolicy:
        '<p>Hand in your timecard by <b>Monday, 10 AM</b>.</p><ul><li>Missed breaks need the signature of your charge nurse.</li></ul>',
      cancellationPolicy:
        of.jobStatus === 'COMPLETED'
          ? ''
          : '<p>Call the staffing office at least <b>four hours</b> before your shift.</p>',
      clientAddress: place.addressLine1,
      clientCity: place.city,
      state: place.stateCode,
      zip: place.zipcode,
      clientPhone: place.phone,
      clientURL: websiteOf(place),
      latitude: place.latitude,
      longitude: place.longitude,
      stateId: place.stateId,
      offeringId: of.offeringId,
    },
  };
}

/** A candidate's assignments, and the wish to stay or to come back. */
export const assignmentRoutes: Routes = {
  [`GET ${own(2)}`]: (call) => assignments(call).filter((each) => each.jobStatus !== 'COMPLETED'),

  [`GET ${own(2)}/all`]: (call): AssignmentLists => {
    // A status that no assignment has is absent from the result, hence the empty lists below.
    // Booked work comes before permanent starts among the future ones.
    const { ACTIVE, BOOKED, PERM_STARTS, COMPLETED } = Object.groupBy(
      assignments(call),
      (each) => each.jobStatus,
    );
    return {
      currentAssignments: ACTIVE ?? [],
      futureAssignments: [...(BOOKED ?? []), ...(PERM_STARTS ?? [])],
      pastAssignments: COMPLETED ?? [],
    };
  },

  [`GET ${own(3)}/:job/jobsubmittals/:submittal`]: (call) => {
    // The stored assignment settles which one the path means; its submittal id then picks the copy
    // that carries the current compliance figures.
    const { jobSubmittalId } = assignment(call);
    return details(
      found(
        assignments(call).find((each) => each.jobSubmittalId === jobSubmittalId),
        'assignment',
      ),
    );
  },

  [`PATCH ${own(2)}/jobsubmittals/:submittal/notifyonnewjob/:wish`]: (call) => {
    assignment(call).notifyOnNewJob = call.params.wish === 'true';
    return done();
  },

  [`POST ${rider}/jobsubmittals/:submittal/riderEnabled`]: (call) => {
    // Without a rider the answer has no content, which differs from an id that is null.
    const { riderEnabled, riderDocumentId } = assignment(call);
    return riderEnabled ? { id: riderDocumentId } : undefined;
  },
  [`GET ${rider}/rider/:document/download`]: (call) => {
    const { clientName, startDate, riderDocumentId } = assignment(call);
    // A mismatch becomes undefined, the same value that a failed find() hands to found(). The
    // assignment is found by its job alone, so this check ties the document to it.
    found(String(riderDocumentId) === call.params.document || undefined, 'rider');
    return file(pdf(clientName, `From ${startDate}`), 'rider.pdf', 'application/pdf');
  },

  'GET /orviamobile-api/v2/mobile/master/assignments/:job/extensionrequest': (call) => {
    // Called only for its check that the job is among the candidate's assignments; the suggested
    // length is the same for all.
    assignment(call);
    return { length: 13, durationTypeId: 'WEEKS' };
  },
  [`GET ${extension}`]: (call) => assignment(call).extension,
  [`POST ${extension}`]: (call: Call<ExtensionRequest>) => {
    const { body } = call;
    require(body, 'extensionRequest', 'jobSubmittalId');
    // Only a yes needs a length; any other answer is stored without one.
    if (body.extensionRequest === 'YES') require(body, 'length', 'durationType');
    const changed = assignment(call as Call<never>);
    // A repeated request keeps its first id. Submittal 512 gets 20512, so the id can be told from
    // the submittal it belongs to.
    changed.extensionRequestId ??= changed.jobSubmittalId + 20_000;
    changed.extensionRequestStatus = body.extensionRequest;
    // Has to be read before the extension is overwritten: the first day of asking survives later
    // changes, while the day of the update moves on.
    const submittedDate = changed.extension?.submittedDate ?? day(0);
    changed.extension = { ...body, submittedDate, updatedDate: day(0) };
    return { id: changed.extensionRequestId };
  },
  [`DELETE ${extension}/:id`]: (call) => {
    const changed = assignment(call);
    // The id must be that of the current request, so a withdrawn one can't be deleted twice.
    // Afterwards the next request starts with a new submission day but gets the same id, as that
    // is derived from the submittal.
    found(String(changed.extensionRequestId) === call.params.id || undefined, 'extension request');
    Object.assign(changed, {
      extensionRequestId: null,
      extensionRequestStatus: null,
      extension: undefined,
    });
    return done();
  },

  [`POST ${own(3)}/:job/interested`]: (call: Call<ReturnInterestRequest>) => {
    require(call.body, 'jobSubmittalId', 'preferredStartDate', 'interestInReturning');
    assignment(call as Call<never>).returnInterest = call.body;
    return done();
  },
};
