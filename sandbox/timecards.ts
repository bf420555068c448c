/*
 * Lists a candidate's timecards, shows and saves their hours, keeps their documents and submits
 * them. A timecard can be changed only while it is open, and submitting closes it. Hours pass
 * through store, which checks the times, computes the hours and gives the timecard its masterId;
 * whether that is set separates a first save from a later one. Where a request both saves and
 * submits, storing has to come first, because store sets the status as well.
 */
import type {
  TimecardApproveBody,
  TimecardDetail,
  TimecardDocument,
  TimecardListItem,
  TimeEntry,
  TimesheetDashboard,
} from '../src/app/timesheets/timecard-records.ts';
import { facility } from './data/facilities.ts';
import type { Timecard, TimecardFile } from './data/timecards.ts';
import { pdf } from './documents.ts';
import {
  type Call,
  done,
  file,
  found,
  Refusal,
  require,
  type Route,
  type Routes,
} from './service.ts';
import { totalsOf, withHours } from './timecard-hours.ts';

const v2 = '/orviamobile-api/v2/candidates/:candidate/timesheet';
const v3 = '/orviamobile-api/v3/candidates/:candidate/timesheet';

/**
 * A rejected timecard is open again, so that it can be corrected and submitted once more.
 */
const isOpen = ({ status }: Timecard) => ['MISSING', 'SAVED', 'REJECTED'].includes(status);

/** The candidate's own timecard that the path names. */
function timecardOf({ world, candidate, params }: Call): Timecard {
  const own = world.timecards.filter((each) => each.candidateId === candidate.id);
  // A path with :id is matched by that alone, even if it names :details too. Otherwise :details
  // decides: 100012 means the timecard with id 12.
  const isMeant = (each: Timecard) =>
    params.id === undefined
      ? String(detailsId(each)) === params.details
      : String(each.id) === params.id;
  return found(own.find(isMeant), 'timecard');
}

/** Submitted hours are the payroll's. */
function openTimecardOf(call: Call): Timecard {
  const timecard = timecardOf(call);
  if (isOpen(timecard)) return timecard;
  throw new Refusal(409, 'timecard.finalized', 'This timecard has already been submitted.');
}

/**
 * Computed, not stored: timecard 12 has details id 100012. toDetail gives it out and timecardOf
 * recognises it, so both have to use this function.
 */
const detailsId = ({ id }: Timecard) => id + 100_000;

function toListItem(timecard: Timecard): TimecardListItem {
  return {
    initiateTimeSheetId: timecard.id,
    clientName: facility(timecard.clientId).clientName,
    timeSheetStartDate: timecard.startDate,
    timeSheetEndDate: timecard.endDate,
    payrollStatusId: timecard.status,
    payrollLastModifiedDateTime: timecard.changedAt,
    timesheetSubmittedDate: timecard.submittedAt,
    declineReason: timecard.declineReason,
    jobId: timecard.jobId,
    orderId: timecard.orderId,
  };
}

/**
 * A timecard without a job is a per diem one, and only such a timecard has a pay date, its last
 * day. The details id stays null until the first save has set masterId.
 */
function toDetail(timecard: Timecard): TimecardDetail {
  const isPerDiem = timecard.jobId === null;
  return {
    ...totalsOf(timecard.entries, timecard.enforcesDailyOvertime),
    initiateTimecardId: timecard.id,
    timecardDetailsId: timecard.masterId === null ? null : detailsId(timecard),
    timecardDetailsMasterId: timecard.masterId,
    jobId: timecard.jobId,
    jobTypeId: isPerDiem ? 'PERDIEM' : 'TRAVEL',
    clientId: timecard.clientId,
    payDate: isPerDiem ? timecard.endDate : null,
    facilityName: facility(timecard.clientId).clientName,
    timeSheetStartDate: timecard.startDate,
    timeSheetEndDate: timecard.endDate,
    billingStatusId: isOpen(timecard) ? 'MISSING' : 'BILLED',
    payrollStatusId: timecard.status,
    payrollLastModifiedDateTime: timecard.changedAt,
    finalSubmitted: !isOpen(timecard),
    mobileTimesheetPolicyCode: timecard.policy,
    timeSheetPolicy: timecard.policyText,
    displayHelpButton: timecard.helpOffered,
    timeSheetDocIds: timecard.documents.map(({ id }) => id),
    timeEntries: timecard.entries,
  };
}

/**
 * One counter numbers new entries, documents and master ids alike. It belongs to the module, so
 * all worlds in the process share it, and the first id given out is 70001.
 */
let lastId = 70_000;

/** A break that nobody spoke of was taken. */
const withBreaks = (entry: TimeEntry): TimeEntry => ({
  ...entry,
  firstBreak: entry.firstBreak ?? 'NONE',
  secondBreak: entry.secondBreak ?? 'NONE',
});

/**
 * Takes over the entries sent and leaves the timecard saved but not submitted. The times are
 * checked before anything is assigned, so a refused save changes nothing.
 */
function store(timecard: Timecard, entries: readonly TimeEntry[]): void {
  const times = entries.flatMap(({ timeIn, timeOut, lunchIn, lunchOut }) => [
    ...[timeIn, timeOut, lunchIn, lunchOut],
  ]);
  // Missing times are allowed. Others need two digits for the hour and lie between 00:00 and
  // 23:59, so '7:30' and '24:00' are refused.
  if (times.some((time) => time != null && !/^([01]\d|2[0-3]):[0-5]\d$/.test(time))) {
    throw new Refusal(400, 'time.invalid', 'Times are written as HH:mm.');
  }
  // An entry without an id is a new one. Only what was added can be taken away again.
  const isKept = ({ id, isAdded }: TimeEntry) =>
    id && !isAdded && !entries.some((each) => each.id === id);
  // Entries sent replace those with the same id, and original ones that weren't sent stay as they
  // are, ahead of the new. With 1, 2 and an added 3 stored, sending only 2 leaves 1 and the new 2.
  timecard.entries = [
    ...timecard.entries.filter(isKept),
    ...entries.map((entry) => withHours({ ...withBreaks(entry), id: entry.id ?? ++lastId })),
  ];
  // Given once, at the first save; later saves keep it.
  timecard.masterId ??= ++lastId;
  // A rejected timecard keeps that status through any number of saves, until it is submitted
  // again.
  timecard.status = timecard.status === 'REJECTED' ? 'REJECTED' : 'SAVED';
}

/**
 * Closes the timecard, as SUBMITTED isn't among the open states. Callers must have stored hours
 * and documents before this.
 */
function submit(timecard: Timecard): void {
  const now = new Date().toISOString();
  timecard.status = 'SUBMITTED';
  timecard.changedAt = now;
  timecard.submittedAt = now;
  timecard.helpOffered = false;
}

/** Keeps the files of a form under the names that they came with. */
function keepDocuments(timecard: Timecard, form: Readonly<Record<string, unknown>>): void {
  // Counts up from 0 and stops at the first number without a document, so with 0 and 2 in the form
  // only 0 is kept.
  for (let index = 0; form[`uploadedDocuments[${index}].document`]; index++) {
    const content = form[`uploadedDocuments[${index}].document`] as File;
    const comment = form[`uploadedDocuments[${index}].uploadComment`] as string | undefined;
    addDocument(timecard, { name: content.name, content, comment: comment ?? '' });
  }
}

function addDocument(timecard: Timecard, document: Omit<TimecardFile, 'id'>): void {
  // Added at the end, which signedDocument relies on: it takes the last document for the signed
  // one.
  timecard.documents.push({ id: ++lastId, ...document });
}

/** A later save may not come as a first one: the platform would keep the hours twice. */
const firstSave: Route = (call: Call<TimeEntry[]>) => {
  const timecard = openTimecardOf(call);
  if (timecard.masterId !== null) {
    throw new Refusal(409, 'timecard.exists', 'These hours have been saved already.');
  }
  return save(timecard, call);
};

/**
 * The counterpart of firstSave: it needs the masterId that a first save, or an earlier submission
 * with hours, has set.
 */
const laterSave: Route = (call: Call<TimeEntry[]>) => {
  const timecard = openTimecardOf(call);
  if (timecard.masterId === null) {
    throw new Refusal(404, 'timecard.unsaved', 'These hours have not been saved yet.');
  }
  return save(timecard, call);
};

function save(timecard: Timecard, { body, query }: Call<TimeEntry[]>): Response {
  store(timecard, body);
  // Only the text 'true' submits. This has to follow store, which would otherwise set the status
  // back to SAVED and leave the timecard open.
  if (query.finalSubmit === 'true') submit(timecard);
  return done();
}

const uploadAndSubmit: Route = (call: Call<Record<string, string>>) => {
  const timecard = openTimecardOf(call);
  // The form carries the entries as JSON text. If it has none, the original entries stay, but
  // those added earlier are removed, just as with an empty list.
  store(timecard, JSON.parse(call.body.timeEntries ?? '[]') as TimeEntry[]);
  keepDocuments(timecard, call.body);
  submit(timecard);
  // Answers with the last document, which is the last file just uploaded, or an older one if the
  // form brought none.
  return signedDocument(timecard);
};

const generateAndSubmit: Route = (call: Call<TimecardApproveBody>) => {
  require(call.body, 'managerName', 'managerTitle', 'timeEntries');
  const timecard = openTimecardOf(call);
  store(timecard, call.body.timeEntries);
  // The signature and the hours must be in place before sheetOf runs, because the sheet prints
  // both; without signedBy it would show an empty signature line.
  timecard.signedBy = { name: call.body.managerName, title: call.body.managerTitle };
  const content = new Blob([sheetOf(timecard)], { type: 'application/pdf' });
  addDocument(timecard, { name: 'signed-timecard.pdf', content, comment: '' });
  submit(timecard);
  return done();
};

/**
 * Draws the sheet from the timecard's present state, for the signed document as well as for the
 * download to be signed by hand. Days with neither a start nor an end are left out.
 */
function sheetOf(timecard: Timecard): string {
  const { signedBy } = timecard;
  const rows = timecard.entries
    .filter(({ timeIn, timeOut }) => timeIn ?? timeOut)
    .map((each) => `${each.date}   ${each.timeIn} - ${each.timeOut}   ${each.totalHours} hours`);
  const signature = signedBy ? `Signed: ${signedBy.name}, ${signedBy.title}` : 'Signature:';
  return pdf(`Timecard: ${facility(timecard.clientId).clientName}`, ...rows, '', signature);
}

function signedDocument(timecard: Timecard): Response {
  const { name, content } = found(timecard.documents.at(-1), 'signed timecard');
  return file(content, name, content.type);
}

/**
 * Finds a timecard by one of its documents, among the candidate's own only. It returns the
 * position rather than the document, because deleting needs the position and the timecard's
 * status.
 */
function documentOf({ world, candidate, params }: Call) {
  const own = world.timecards.filter((each) => each.candidateId === candidate.id);
  const holder = own.find(({ documents }) =>
    documents.some(({ id }) => `${id}` === params.document),
  );
  const timecard = found(holder, 'document');
  // Can't be -1: the holder was found by the same comparison.
  const index = timecard.documents.findIndex(({ id }) => String(id) === params.document);
  return { timecard, index };
}

/** Another way for candidates who can't get a signature or a report: they submit without. */
const changePolicy: Route = (call) => {
  // The policy can change only while the timecard is open. Help is withdrawn with it, as it is on
  // submission.
  const timecard = openTimecardOf(call);
  timecard.policy = 'UNSIGNED_AGENCY_TS';
  timecard.helpOffered = false;
  return done();
};

/** Timecards: their hours and documents, and the ways to submit them. */
export const timecardRoutes: Routes = {
  [`GET ${v3}/dashboard`]: ({ world, candidate }): TimesheetDashboard => {
    // Every list of the dashboard is cut from the candidate's timecards by two questions: whether
    // a job belongs to it, and its status.
    const list = (isPerDiem: boolean, ...states: readonly Timecard['status'][]) =>
      world.timecards
        .filter((each) => each.candidateId === candidate.id && states.includes(each.status))
        .filter((each) => (each.jobId === null) === isPerDiem)
        .map(toListItem);
    // The three states of the missing lists are those that isOpen accepts; a further open state
    // would have to be added in both places. Someone with several employment types can be both a
    // PRN and a travel candidate.
    return {
      missingTravelLocalList: list(false, 'MISSING', 'SAVED', 'REJECTED'),
      missingPRNList: list(true, 'MISSING', 'SAVED', 'REJECTED'),
      pendingApprovalTravelLocalList: list(false, 'SUBMITTED'),
      pendingApprovalPRNList: list(true, 'SUBMITTED'),
      approvedTravelLocalList: list(false, 'APPROVED'),
      approvedPRNList: list(true, 'APPROVED'),
      prnCandidate: candidate.employmentTypeIds.includes('PERDIEM'),
      travelLocalCandidate: candidate.employmentTypeIds.some((each) => each !== 'PERDIEM'),
    };
  },
  [`GET ${v2}/timeentries/:id`]: (call) => toDetail(timecardOf(call)),

  [`POST ${v2}/initiateTimecardId/:id`]: firstSave,
  [`POST ${v3}/initiateTimecardId/:id`]: firstSave,
  [`POST ${v3}/client/:client/initiateTimecardId/:id/payDate/:payDate`]: firstSave,
  [`PUT ${v2}/details/:details`]: laterSave,
  [`PUT ${v3}/initiateTimecardId/:id/details/:details`]: laterSave,
  [`PUT ${v3}/initiateTimecardId/:id/master/:master`]: laterSave,

  [`DELETE ${v3}/document/:document/delete`]: (call) => {
    const { timecard, index } = documentOf(call);
    // Checked here because the path names only a document, while openTimecardOf needs the id of a
    // timecard or of its details.
    if (!isOpen(timecard)) {
      throw new Refusal(409, 'timecard.finalized', 'This timecard has already been submitted.');
    }
    timecard.documents.splice(index, 1);
    return done();
  },
  // Unlike deleting, downloading works in any state of the timecard.
  [`GET ${v2}/download/:document`]: (call) => {
    const { timecard, index } = documentOf(call);
    const { name, content } = found(timecard.documents[index], 'document');
    return file(content, name, content.type);
  },
  [`GET ${v3}/:id/documents`]: (call): TimecardDocument[] =>
    timecardOf(call).documents.map(({ id, name }) => ({
      timesheetDocumentId: id,
      documentName: name,
    })),
  // Adds files without touching hours or status, so it works before the first save too and doesn't
  // count as one.
  [`POST ${v3}/:id/document`]: (call: Call<Record<string, unknown>>) => {
    keepDocuments(openTimecardOf(call), call.body);
    return done();
  },
  // Made afresh for each request and not kept among the documents, whereas the download route
  // below returns the last document stored.
  [`GET ${v3}/:id/generateAndDownload`]: (call) =>
    file(sheetOf(timecardOf(call)), 'timecard.pdf', 'application/pdf'),
  [`GET ${v3}/:id/download`]: (call) => signedDocument(timecardOf(call)),

  [`POST ${v3}/:id/details/:details/uploadAndSubmit`]: uploadAndSubmit,
  [`POST ${v3}/:id/master/:master/uploadAndSubmit`]: uploadAndSubmit,
  [`POST ${v3}/:id/details/:details/generateAndSubmit`]: generateAndSubmit,
  [`POST ${v3}/:id/master/:master/generateAndSubmit`]: generateAndSubmit,

  [`PATCH ${v3}/initiateTimeCard/:id/updateTimesheetPolicy`]: changePolicy,
  [`PATCH ${v3}/initiateTimeCard/:id/updatePrnTimesheetPolicy`]: changePolicy,
};
