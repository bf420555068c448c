/*
 * Holds what each assignment or facility requires of a candidate, and records uploads, promised
 * dates and completed tasks. Handlers reach the requirements through filesOf(), which first
 * applies arrived signatures and profile papers to the stored items and then returns those same
 * items. Reading can therefore change a status, and a handler that edits a requirement changes the
 * shared world. Percentages and lists are computed anew from the statuses on each call, so nothing
 * has to be kept in step.
 */
import type { ComplianceItem, ComplianceList } from '../src/app/compliance/compliance-list.ts';
import type { PreferredClientCompliance } from '../src/app/search/facility-records.ts';
import type { Candidate } from './data/candidates.ts';
import type { ComplianceFile, Requirement } from './data/compliance.ts';
import { holdsCertificate, licensedStates, type Papers } from './data/credentials.ts';
import { day } from './data/dates.ts';
import { facility } from './data/facilities.ts';
import { labelOf, professions, specialties } from './data/masters.ts';
import { type Call, done, found, Refusal, require, type Route, type Routes } from './service.ts';
import type { World } from './world.ts';

const mobile = (version: number) => `/orviamobile-api/v${version}/candidates/:candidate`;
const perDiem = '/mobile-prn-service/v1/candidate/:candidate';

/** "ACLS Certification" is the certificate that jobs call "ACLS". */
const isInProfile = ({ label, expiryDate }: Requirement, papers: Papers) =>
  label?.endsWith(' License')
    ? licensedStates(papers).length > 0
    : holdsCertificate(papers, label?.replace(' Certification', '') ?? '', expiryDate ?? '');

/** Signatures that have arrived since complete what they were asked for, and so do papers that the profile holds longer. */
export function filesOf({ world, candidate }: Pick<Call, 'world' | 'candidate'>): ComplianceFile[] {
  // Filtering makes a new array, but its files are the stored ones; the loops below and the
  // callers rely on this to make their changes last.
  const own = world.complianceFiles.filter((each) => each.candidateId === candidate.id);
  for (const each of own.flatMap((file) => file.requirements)) {
    // Only a missing item is completed by its signature. One that is already in review or
    // completed keeps its status.
    const isSigned = world.signatures.get(each.sertifiSignatureId ?? '')?.signed;
    if (isSigned && each.status === 'missing') {
      each.sertifiSigned = true;
      each.status = 'completed';
    }
  }
  // Runs after the signatures, so an item that was just signed is completed already and is passed
  // over here.
  for (const { followsProfile, requirements } of own) {
    for (const each of requirements) {
      // An expired or expiring item can be renewed from the profile in each file, a missing one
      // only where the file follows the profile.
      const isOpen =
        each.status === 'expiredExpiring' || (followsProfile && each.status === 'missing');
      // For a license, one licensed state is enough. A certificate is looked up by its short name
      // and the item's present expiry date, so this must run before that date is cleared below.
      if (isOpen && isInProfile(each, candidate.papers)) {
        Object.assign(each, { status: 'completed', expired: false, expiryDate: null });
      }
    }
  }
  return own;
}

/** Without what only the platform knows. */
const toItem = (item: Requirement): ComplianceItem => ({
  ...item,
  ...{ status: undefined, documents: undefined },
});

/**
 * An item that is about to expire still counts until it has expired; missing ones and those in
 * review don't.
 */
const counts = ({ status, expired }: Requirement) =>
  status === 'completed' || (status === 'expiredExpiring' && !expired);

/** How much of a file is complete, 0 to 100. */
export function compliancePercent({ requirements }: ComplianceFile): number {
  // With one item completed, one expiring and one missing, two of three count, which gives 67.
  return Math.round((100 * requirements.filter(counts).length) / requirements.length);
}

function toList(file: ComplianceFile): ComplianceList {
  // The name of the list tells the status, which toItem() blanks on the item itself. An expired
  // item is listed with the expiring ones although it adds nothing to the percentage.
  const list = (status: Requirement['status']) =>
    file.requirements.filter((each) => each.status === status).map(toItem);
  const percent = compliancePercent(file);
  return {
    missing: list('missing'),
    pendingReview: list('pendingReview'),
    expiredExpiring: list('expiredExpiring'),
    completed: list('completed'),
    compliancePercent: percent,
    fileComplete: percent === 100,
    fileDueDate: file.fileDueDate ?? null,
  };
}

/** How far the file for an application is; nothing when the candidate has none. */
export function assignmentCompliance(world: World, candidate: Candidate, jobSubmittalId: number) {
  // Callers spread the result over an assignment. Without a file that is undefined, which spreads
  // to nothing and leaves the assignment's own values in place.
  const file = filesOf({ world, candidate }).find((each) => each.jobSubmittalId === jobSubmittalId);
  if (!file) return undefined;
  const missing = file.requirements.filter((each) => each.status === 'missing');
  const percent = compliancePercent(file);
  return {
    compliancePercentage: percent,
    fileComplete: percent === 100,
    declinedCompliance: missing.some((each) => each.declinedReason),
    complianceDetails: { missing: missing.length },
  };
}

/** The id of the link between a candidate and a facility. */
export const linkOf = (clientId: number) => clientId + 40_000;

/**
 * Makes one row for each file that belongs to a facility. Returning an empty list drops a file,
 * returning a list of one keeps it, so mapping and filtering happen in one pass.
 */
function facilityRows(call: Call): PreferredClientCompliance[] {
  return filesOf(call).flatMap((file) => {
    if (!file.facility) return [];
    const { clientId, professionId, specialtyId } = file.facility;
    const { clientName, city, state, latitude, longitude } = facility(clientId);
    // Counted for the facility as a whole, so two rows of one facility with different specialties
    // show the same number.
    const openShifts = call.world.shifts.filter(
      ({ status, facility: place }) => status === 'OPEN' && place.clientId === clientId,
    );
    const missing = file.requirements.filter((each) => each.status === 'missing');
    const percent = compliancePercent(file);
    // The row's value joins both ids into one number: facility 12 with specialty 7 gives 1207. Two
    // specialties of one facility thus stay apart.
    const row = {
      candidateClientId: linkOf(clientId),
      clientId,
      clientName,
      city,
      state,
      latitude,
      longitude,
      professionId,
      profession: labelOf(professions, professionId),
      specialtyId,
      specialty: labelOf(specialties, specialtyId),
      value: clientId * 100 + specialtyId,
      percentCompliance: percent,
      missingCompliance: missing.length > 0,
      declinedCompliance: missing.some((each) => each.declinedReason),
      fileComplete: percent === 100,
      openShiftsCount: openShifts.length,
    };
    // Query values are text, so the row's number and boolean are turned into text to compare. A
    // filter that isn't given lets each row pass.
    const { clientId: wanted, fileComplete } = call.query;
    if (wanted !== undefined && wanted !== String(clientId)) return [];
    if (fileComplete !== undefined && fileComplete !== String(row.fileComplete)) return [];
    return [row];
  });
}

/**
 * The type in a path leads to the field that holds the id, because each kind of requirement is
 * numbered under a field of its own. A new kind needs an entry here before it can be uploaded,
 * promised or completed.
 */
const idNames = {
  jobSubmittalCredentials: 'jobSubmittalCredentialId',
  jobSubmittalProfLics: 'jobSubmittalProfLicId',
  jobSubmittalCerts: 'jobSubmittalCertId',
  candidateClientSplCredentials: 'candidateClientSpecialtyCredId',
  candidateClientSplCertificates: 'candidateClientSpecialtyCertId',
  candidateClientSplProfLicenses: 'candidateClientSpecialtyProfLicId',
  candidateCredentials: 'candidateCredentialId',
  candidateCertificates: 'candidateCertificateId',
  candidateProfLicenses: 'candidateLicId',
} as const satisfies Record<string, keyof ComplianceItem>;

/**
 * Searches all files of the candidate and returns the stored item, ready to be changed. An unknown
 * type gives no field name, so no item matches and found() gets undefined.
 */
function requirement(call: Call): Requirement {
  const name = idNames[call.params.type as keyof typeof idNames];
  const all = filesOf(call).flatMap((file) => file.requirements);
  return found(
    all.find((each) => name in each && String(each[name]) === call.params.id),
    'requirement',
  );
}

/**
 * All refusals come before the first change, so a rejected upload leaves the requirement as it
 * was.
 */
const upload: Route = (call: Call<Record<string, unknown>>) => {
  const item = requirement(call);
  if (item.disableMobileUpload) {
    throw new Refusal(409, 'upload.disabled', 'This document can’t be uploaded in the app.');
  }
  const documents: File[] = [];
  // The number of documents found so far is also the next index to try. Fields 0, 1 and 3
  // therefore give two documents, as the gap at 2 ends the search.
  for (;;) {
    const document = call.body[`uploadedDocuments[${documents.length}].document`];
    if (!(document instanceof File)) break;
    documents.push(document);
  }
  if (documents.length === 0) throw new Refusal(400, 'document.required', 'A document is missing.');
  // New documents replace earlier ones. The item waits in review, a status that filesOf() leaves
  // alone, and it doesn't count as complete meanwhile. The old expiry date stays unless the form
  // brings a new one.
  const { expirationDate } = call.body;
  Object.assign(item, {
    documents,
    status: 'pendingReview',
    expired: false,
    expiring: false,
    declinedReason: null,
    mobileStatus: 'PENDING',
    uploadedDate: day(0),
    ...(typeof expirationDate === 'string' && { expiryDate: expirationDate }),
  });
  return { id: 1 };
};

/**
 * A promised day is only noted: the status stays, so the item goes on counting as missing or
 * expired.
 */
const commit: Route = (call: Call<{ committedDate: string }>) => {
  require(call.body, 'committedDate');
  if (!/^\d{4}-\d\d-\d\d$/.test(call.body.committedDate)) {
    throw new Refusal(400, 'date.invalid', 'Days are written as YYYY-MM-DD.');
  }
  requirement(call).committedDate = call.body.committedDate;
  return done();
};

/**
 * Only items of section 1 can be ticked off without a document; the others have to go through an
 * upload.
 */
const complete: Route = (call) => {
  const item = requirement(call);
  if (item.section !== 1) {
    throw new Refusal(409, 'not.a.task', 'A document is needed to complete this.');
  }
  Object.assign(item, { status: 'completed', expired: false, expiring: false });
  return done();
};

/**
 * The braces limit which types a path accepts, so requirements of an assignment and those of a
 * candidate are reached by separate routes. Both kinds of name are keys of idNames.
 */
const ofAssignment = ':type{jobSubmittal[A-Za-z]+}/:id';
const ofCandidate = ':type{candidate[A-Za-z]+}/:id';

/** What assignments and facilities need from a candidate, and what is handed in for it. */
export const complianceRoutes: Routes = {
  // Only the submittal selects the file. The answer holds the lists of all statuses, whichever one
  // the path names.
  [`GET ${mobile(5)}/assignments/jobs/:job/jobsubmittals/:submittal/compliance/:status`]: (call) =>
    toList(
      found(
        filesOf(call).find((each) => String(each.jobSubmittalId) === call.params.submittal),
        'compliance file',
      ),
    ),
  'GET /orviamobile-api/v1/candidate/:candidate/compliance/assignments': ({ world, candidate }) =>
    candidate.assignments
      .filter(({ jobStatus }) => jobStatus !== 'COMPLETED')
      .map((each) => ({
        ...each,
        ...assignmentCompliance(world, candidate, each.jobSubmittalId),
      })),
  'GET /orviamobile-api/v1/candidate/:candidate/compliance/expiredexpiring': (call) => ({
    expiredExpiringList: filesOf(call)
      .flatMap((file) => file.requirements)
      .filter((each) => each.status === 'expiredExpiring')
      .sort((a, b) => (a.expiryDate ?? '').localeCompare(b.expiryDate ?? ''))
      .map(toItem),
  }),

  // True as long as no file belongs to a facility or an application, which includes a candidate
  // without files.
  [`GET ${perDiem}/compliance/displayGeneralCompliance`]: (call) =>
    filesOf(call).every((each) => !each.facility && each.jobSubmittalId === undefined),
  [`GET ${perDiem}/compliance/general`]: (call) =>
    toList(
      filesOf(call).find((each) => !each.facility && each.jobSubmittalId === undefined) ?? noFile,
    ),
  // Takes the candidate's first file, of whatever kind, in the order in which the world holds
  // them.
  [`GET ${perDiem}/compliance`]: (call) => toList(filesOf(call)[0] ?? noFile),
  [`GET ${perDiem}/compliance/preferedclients`]: facilityRows,
  'GET /mobile-prn-service/v2/candidate/:candidate/compliance/preferedclients': facilityRows,
  'GET /mobile-prn-service/v2/candidate/:candidate/compliance/client/:client/specialty/:specialty':
    (call) => {
      // Path parameters are text, hence the conversion. A file without a facility has neither id
      // and so doesn't match a numeric path.
      const { client, specialty } = call.params;
      const isWanted = ({ facility: place }: ComplianceFile) =>
        String(place?.clientId) === client && String(place?.specialtyId) === specialty;
      return toList(found(filesOf(call).find(isWanted), 'compliance file'));
    },
  'GET /vask-service/v1/agencies/:agency/candidates/:candidate/updatenewcompliances': done,

  [`POST ${mobile(3)}/${ofAssignment}/upload`]: upload,
  [`POST ${mobile(4)}/${ofAssignment}/upload`]: upload,
  [`PUT ${mobile(2)}/${ofAssignment}/committeddate`]: commit,
  [`PUT ${mobile(3)}/${ofAssignment}/completed`]: complete,
  [`POST ${perDiem}/${ofCandidate}/upload`]: upload,
  [`PUT ${perDiem}/${ofCandidate}/committeddate`]: commit,
  [`DELETE ${perDiem}/${ofCandidate}/committeddate`]: (call) => {
    requirement(call).committedDate = null;
    return done();
  },
  [`PUT ${perDiem}/${ofCandidate}/completed`]: complete,
};

/**
 * Stands in where a candidate has no file, so that the lists come back empty. It may be declared
 * below the routes because they read it only when called, and it can be shared because toList()
 * changes nothing.
 */
const noFile: ComplianceFile = { candidateId: 0, requirements: [] };

/** The document that waits for a signature; the file remembers under which id. */
export function askedToSign(call: Call<{ id: number; type: string }>): Requirement | undefined {
  // The type decides which id field is compared, since a certificate and a credential may have the
  // same number. Each type other than the certificate counts as a credential. The stored item is
  // returned, so a signature id set on it is found by the next filesOf().
  const { id, type } = call.body;
  const name =
    type === 'CANDIDATE_CERTIFICATE' ? 'candidateCertificateId' : 'candidateCredentialId';
  return filesOf(call)
    .flatMap((file) => file.requirements)
    .find((each) => each[name] === id);
}
