/*
 * Serves the requests about a candidate's licenses, credentials and certificates from the papers
 * kept on the candidate. Records are not edited in place: a handler looks up the held record,
 * builds its successor and swaps it in by object identity, so the lookup has to come first.
 * Uploaded files lie apart from the records, in a map under their document id, and a record lists
 * just the id and name of each. Saving a record, or deleting a license, ends with working out two
 * of the profile steps again from the new lists.
 */
import type {
  CredentialDocument,
  CredentialOption,
  CredentialRecord,
  LicenseRecord,
} from '../src/app/profile/credentials/credential-records.ts';
import type { Candidate } from './data/candidates.ts';
import { credentialRecord, isValid, licenseRecord } from './data/credentials.ts';
import { credentialOptions, profileLists } from './data/profile-lists.ts';
import { pdf } from './documents.ts';
import { type Call, file, found, inWords, Refusal, require } from './service.ts';

const own = '/vask-service/v1/agencies/:agency/candidates/:candidate';
const licenses = `${own}/compliance/licenses`;

/** A multipart body: everything but the files is text. */
type Parts<Names extends string> = Readonly<Partial<Record<Names, string>>> & {
  /**
   * A new record brings its file as document, while a later upload to a known record brings it as
   * documents.
   */
  readonly document?: File;
  readonly documents?: File;
};
type CredentialParts = Parts<'credentialId' | 'ahaOption' | 'expirationDate'>;
/**
 * Parts may be absent and arrive as text, so ids go through Number and flags are compared with
 * 'true'.
 */
type LicenseParts = Parts<
  | 'candidateProfLicenseId'
  | 'professionId'
  | 'stateId'
  | 'licenseNumber'
  | 'expirationDate'
  | 'notes'
  | 'temporaryLicense'
  | 'pendingLicense'
  | 'licenseUnderReviewOrSuspension'
  | 'licenceCompact'
>;

/**
 * The second argument is a floor, not the first id given out: with no ids and 700 the result is
 * 701, with 701 and 703 it is 704. Gaps are not filled.
 */
const nextId = (ids: readonly number[], first: number) => 1 + Math.max(first, ...ids);

/** Keeps a file and gives its entry in the record. */
function store({ papers }: Candidate, document: File | undefined): CredentialDocument {
  // A form whose file field was left blank can still send a File of size 0, so presence alone is
  // not enough. The refusal comes before the map is touched.
  if (!(document instanceof File) || document.size === 0) {
    throw new Refusal(400, 'document.missing', 'No file came with the upload.');
  }
  // Credentials and licenses draw their document ids from this one map, so uploads to either kind
  // get different ids and documentFile can search both lists by id alone.
  const documentId = nextId([...papers.files.keys()], 700);
  papers.files.set(documentId, document);
  return { documentId, documentName: document.name };
}

/**
 * No file gives an empty list, so a record can be saved without one. An empty file still counts as
 * present here and is refused by store.
 */
const documentsOf = (call: Call<{ document?: File }>) =>
  call.body.document ? [store(call.candidate, call.body.document)] : [];

/** What has expired is to be renewed. */
function markSections({ papers, profileSteps }: Candidate): void {
  // The length is checked because every is true for an empty list; without it a candidate with no
  // papers would have the step done. One invalid paper is enough to undo it.
  profileSteps.certifications = papers.credentials.length > 0 && papers.credentials.every(isValid);
  profileSteps.licenses = papers.licenses.length > 0 && papers.licenses.every(isValid);
}

/**
 * The id has to match together with the kind in the path, so a certificate is not found under
 * credentials. Ids are compared as text because path parameters are text.
 */
function heldCredential({ candidate, params }: Call<never>): CredentialRecord {
  const { credentials } = candidate.papers;
  return found(
    credentials.find((each) => String(each.id) === params.id && kindOf(each) === params.kind),
    'credential',
  );
}

/**
 * The two results are the very words used for :kind in the paths, which lets callers compare them
 * with params.kind directly.
 */
const kindOf = ({ certificate }: Pick<CredentialOption, 'certificate'>) =>
  certificate ? 'certificates' : 'credentials';

/**
 * A missing id matches nothing, since the text of a number never equals undefined.
 */
function heldLicense({ papers }: Candidate, id: string | undefined): LicenseRecord {
  return found(
    papers.licenses.find((each) => String(each.candidateProfLicenseId) === id),
    'license',
  );
}

/** Puts the changed record into the place of the one before. */
const replaced = <Paper>(papers: readonly Paper[], before: Paper, after: Paper): Paper[] =>
  papers.map((each) => (each === before ? after : each));

/**
 * Gives a copy and leaves the paper as it was, with null or absent documents taken as an empty
 * list. The caller must still put the copy in place with replaced, which needs the old object to
 * find the position.
 */
const withDocuments = <Paper extends { readonly documents?: readonly CredentialDocument[] | null }>(
  paper: Paper,
  change: (documents: readonly CredentialDocument[]) => readonly CredentialDocument[],
): Paper => ({ ...paper, documents: change(paper.documents ?? []) });

/**
 * Adds a record when before is absent and otherwise replaces it. The checks stand ahead of the
 * first write, so a refused request leaves the papers unchanged.
 */
function keepCredential(call: Call<CredentialParts>, before?: CredentialRecord): void {
  const { body, candidate, params } = call;
  const { papers } = candidate;
  require(body, 'credentialId');
  const credentialId = Number(body.credentialId);
  // Text that is no number becomes NaN, which equals no option, and so ends in found like an
  // unknown id.
  const option = credentialOptions.find((each) => each.value === credentialId);
  if (kindOf(found(option, 'credential')) !== params.kind) {
    throw new Refusal(400, 'credential.kind', 'This is another kind of credential.');
  }
  if (option?.hasAHA) require(body, 'ahaOption');
  // Only a new record is checked for duplicates, because an update would collide with itself.
  if (!before && papers.credentials.some((each) => each.credentialId === credentialId)) {
    throw new Refusal(409, 'credential.exists', 'This credential is in your file already.');
  }
  // An update is built afresh from the request, not merged: an ahaOption or expirationDate that is
  // left out becomes null. Only the id and the documents carry over. A new record beside 561 and
  // 564 gets 565.
  const record = credentialRecord({
    id:
      before?.id ??
      nextId(
        papers.credentials.map(({ id }) => id),
        560,
      ),
    credentialId,
    ahaOption: (body.ahaOption as CredentialRecord['ahaOption']) ?? null,
    expirationDate: body.expirationDate ?? null,
    // A file for a known record comes once more, in a call of its own.
    documents: before?.documents ?? documentsOf(call),
  });
  papers.credentials = before
    ? replaced(papers.credentials, before, record)
    : [...papers.credentials, record];
  markSections(candidate);
}

function keepLicense(call: Call<LicenseParts>, before?: LicenseRecord): void {
  const { body, candidate } = call;
  const { papers } = candidate;
  require(body, 'professionId', 'stateId');
  const stateId = Number(body.stateId);
  // The state alone decides, so a second license for the same state is refused even when its
  // profession differs.
  if (!before && papers.licenses.some((each) => each.stateId === stateId)) {
    throw new Refusal(409, 'license.exists', 'You have a license of this state already.');
  }
  const ids = papers.licenses.map((each) => each.candidateProfLicenseId);
  // Flags are true for the exact text 'true' alone; an absent part counts as false. A new license
  // can be deleted, while an update keeps the deleteEnabled it had.
  const record = licenseRecord({
    candidateProfLicenseId: before?.candidateProfLicenseId ?? nextId(ids, 570),
    professionId: Number(body.professionId),
    stateId,
    licenseNumber: body.licenseNumber ?? null,
    expirationDate: body.expirationDate ?? null,
    notes: body.notes ?? null,
    temporaryLicense: body.temporaryLicense === 'true',
    pendingLicense: body.pendingLicense === 'true',
    licenseUnderReviewOrSuspension: body.licenseUnderReviewOrSuspension === 'true',
    licenceCompact: body.licenceCompact === 'true',
    deleteEnabled: before?.deleteEnabled ?? true,
    documents: before?.documents ?? documentsOf(call),
  });
  papers.licenses = before
    ? replaced(papers.licenses, before, record)
    : [...papers.licenses, record];
  markSections(candidate);
}

/** A file as it was uploaded, or a page written for the sample. */
function documentFile({ papers }: Candidate, id: string | undefined): Response {
  // Looking through the records first means that a file can be fetched only while some record
  // still lists it.
  const known = [...papers.credentials, ...papers.licenses].flatMap((each) => each.documents ?? []);
  const { documentId, documentName } = found(
    known.find((each) => String(each.documentId) === id),
    'document',
  );
  const content = papers.files.get(documentId);
  return file(content ?? pdf(documentName), documentName, content?.type ?? 'application/pdf');
}

/** Certificates, credentials and licences, with their documents. */
export const credentialRoutes = inWords({
  [`GET ${own}/compliance/credentialsAndCertificates`]: ({ candidate }) =>
    candidate.papers.credentials.length > 0 ? candidate.papers.credentials : null,
  [`GET ${own}/compliance/dropdown`]: () => ({
    vaskDocumentTypeId: profileLists.vaskDocumentTypeId,
    certificatesAndCredentials: credentialOptions,
    prophecyEnabled: false,
    sertifiEnabled: false,
  }),
  'GET /vask-service/v1/candidate/:candidate/document/:document/download': ({
    candidate,
    params,
  }) => documentFile(candidate, params.document),

  // An empty list is answered with undefined here, but with null by the credentials route.
  [`GET ${licenses}`]: ({ candidate }) =>
    candidate.papers.licenses.length > 0 ? candidate.papers.licenses : undefined,
  [`POST ${licenses}`]: (call: Call<LicenseParts>) => keepLicense(call),
  // The license to change is named in the body, not in the path.
  [`POST ${licenses}/update`]: (call: Call<LicenseParts>) =>
    keepLicense(call, heldLicense(call.candidate, call.body.candidateProfLicenseId)),
  [`DELETE ${licenses}/:license`]: ({ candidate, params }) => {
    const license = heldLicense(candidate, params.license);
    if (!license.deleteEnabled) {
      throw new Refusal(409, 'license.needed', 'An assignment needs this license.');
    }
    const { papers } = candidate;
    // Comparing by identity works because heldLicense returns the very object from this list.
    papers.licenses = papers.licenses.filter((each) => each !== license);
    markSections(candidate);
  },
  [`POST ${own}/licenses/:license/documents`]: ({
    body,
    candidate,
    params,
  }: Call<LicenseParts>) => {
    // The license is looked up before the file is stored, so an unknown id leaves no stray file in
    // the map.
    const license = heldLicense(candidate, params.license);
    const added = store(candidate, body.documents);
    const changed = withDocuments(license, (documents) => [...documents, added]);
    candidate.papers.licenses = replaced(candidate.papers.licenses, license, changed);
  },
  [`GET ${own}/licenses/:license/documents/:document/download`]: ({ candidate, params }) =>
    documentFile(candidate, params.document),
  [`DELETE ${own}/licenses/:license/documents/:document/delete`]: ({ candidate, params }) => {
    const license = heldLicense(candidate, params.license);
    // A document id that the license does not list removes nothing and is not refused.
    const changed = withDocuments(license, (documents) =>
      documents.filter((each) => String(each.documentId) !== params.document),
    );
    candidate.papers.licenses = replaced(candidate.papers.licenses, license, changed);
  },

  // This pattern also fits compliance/licenses, which a route above spells out. That word could
  // not pass here, as kindOf yields only certificates or credentials.
  [`POST ${own}/compliance/:kind`]: (call: Call<CredentialParts>) => keepCredential(call),
  // The cast is enough because heldCredential reads only the candidate and the parameters, not the
  // body.
  [`POST ${own}/compliance/:kind/:id`]: (call: Call<CredentialParts>) =>
    keepCredential(call, heldCredential(call as Call<never>)),
  [`POST ${own}/:kind/:id/documents`]: (call: Call<CredentialParts>) => {
    const { papers } = call.candidate;
    const credential = heldCredential(call as Call<never>);
    const added = store(call.candidate, call.body.documents);
    const changed = withDocuments(credential, (documents) => [...documents, added]);
    papers.credentials = replaced(papers.credentials, credential, changed);
  },
  [`DELETE ${own}/:kind/:id/documents/:document/delete`]: (call) => {
    const { papers } = call.candidate;
    const credential = heldCredential(call);
    const changed = withDocuments(credential, (documents) =>
      documents.filter((each) => String(each.documentId) !== call.params.document),
    );
    papers.credentials = replaced(papers.credentials, credential, changed);
  },
});
