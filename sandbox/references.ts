/*
 * Keeps the people who vouch for a candidate in one list and serves it in two shapes: full records
 * for the back office and shorter ones for quick applications. recordOf and fromQuick turn a body
 * of either shape into a stored record, and quickReferences goes the other way. Handlers put a new
 * array in place of the old one, and those that add or remove somebody then call markSection, so
 * that the profile step follows the list. The last two calls read the employments.
 */
import { BestTimeToContactOptions } from '../src/app/core/options.ts';
import type { CandidateReference } from '../src/app/profile/profile-summary.ts';
import type { ReferenceSourceDropdown } from '../src/app/profile/references/reference-records.ts';
import type { Candidate } from './data/candidates.ts';
import { specialties } from './data/masters.ts';
import { profileLists } from './data/profile-lists.ts';
import type { StoredReference } from './data/references.ts';
import { towns } from './data/towns.ts';
import { type Call, file, found, inWords, Refusal, require } from './service.ts';

const own = '/vask-service/v1/candidate/:candidate';
const references = `${own}/reference`;
const quick = '/orviamobile-api/v2/candidates/:candidate/candidatereferences';

/** A multipart body: everything but the file is text. */
type Parts = Readonly<Partial<Record<string, string>>> & { readonly document?: File };

/**
 * These come as text and are stored as numbers. The lookups in recordOf compare strictly, so a zip
 * code id left as "12" would match no town.
 */
const numbers = ['referenceTitleId', 'contactTime', 'stateId', 'zipCodeId', 'countryId'];

/**
 * These stay out of the stored fields: the file is added separately once recordOf has settled
 * which one to keep, and cityText only stands in for the city when no town is found.
 */
const notStored = ['document', 'deleteDocument', 'dataUploadSource', 'cityText', 'zipcodeText'];

/**
 * Conversion goes by name, so a phone number made of digits stays text. Elsewhere only the exact
 * words "true" and "false" become booleans.
 */
const valueOf = (name: string, text: string) => {
  if (numbers.includes(name)) return Number(text);
  return text === 'true' ? true : text === 'false' ? false : text;
};

/** What the body holds replaces everything but the stored document. */
function recordOf(body: Parts, id: number, before?: StoredReference): StoredReference {
  require(body, 'firstName', 'lastName');
  if (body.dataUploadSource !== 'CANDIDATE') {
    throw new Refusal(400, 'field.required', 'Missing: dataUploadSource.');
  }
  const fields = Object.fromEntries(
    Object.entries(body)
      .filter(([name]) => !notStored.includes(name))
      .map(([name, text]) => [name, valueOf(name, text as string)]),
  );
  const place = towns.find((each) => each.zipcodeDataId === fields.zipCodeId);
  // A new file wins, even where deletion is asked for too. Without one, "true" drops the stored
  // document and anything else keeps it.
  const kept = body.document ?? (body.deleteDocument === 'true' ? undefined : before?.document);
  // The id and the employment come after the spread, so the body can't set them; a new reference
  // starts with no employment. Other fields that the body leaves out are not carried over from the
  // earlier record.
  return {
    ...fields,
    id,
    employmentHistoryId: before?.employmentHistoryId ?? null,
    city: place?.city ?? body.cityText ?? null,
    referenceTitle:
      profileLists.referenceJobTitles.find((each) => each.value === fields.referenceTitleId)
        ?.label ?? null,
    documentName: kept?.name ?? null,
    ...(kept && { document: kept }),
    lastModifiedDate: new Date().toISOString(),
  };
}

/**
 * Ids are compared as text because the path gives text. Callers get the stored object itself and
 * find it again in the list by identity.
 */
const known = ({ candidate, params }: Call) =>
  found(
    candidate.references.find(({ id }) => String(id) === params.id),
    'reference',
  );

/** Two are enough. */
function markSection({ references, profileSteps }: Candidate): void {
  // Worked out anew from the length, so deleting one of two references takes the step back.
  profileSteps.reference = references.length > 1;
}

/** Older files hold ids and answers as texts; that of the travel nurse does. */
const hasOldFile = ({ id }: Candidate) => id === 1001;
/**
 * An id of 7 goes out as "7" from the old file and as 7 from the others, where a missing id
 * becomes 0.
 */
const idOf = (candidate: Candidate, id: number | null | undefined) =>
  hasOldFile(candidate) ? String(id) : (id ?? 0);
/**
 * In the old file a missing answer turns into "false"; elsewhere it is passed on as it is.
 */
const yesOf = (candidate: Candidate, answer: boolean | null | undefined) =>
  hasOldFile(candidate) ? String(answer === true) : answer;

/** The same people as quick applications know them, with fewer fields. */
export const quickReferences = ({ references }: Candidate): CandidateReference[] =>
  references.map((each) => ({
    id: each.id,
    firstName: each.firstName,
    lastName: each.lastName,
    title: each.title ?? each.referenceTitle,
    phone: each.referencePhone?.replace(/\D/g, ''),
    email: each.referenceEmail,
    facilityNameOrNumber: each.facilityName,
    bestTimeToContact: BestTimeToContactOptions[Number(each.contactTime) - 1]?.value as string,
  }));

/** Their times to be called are numbered in the back office. */
function fromQuick(body: CandidateReference, id: number, before?: StoredReference) {
  require(body, 'firstName', 'lastName', 'title', 'phone', 'facilityNameOrNumber');
  // Stored times count from 1: the first option has index 0 and is stored as 1, and
  // quickReferences takes the 1 off again. An unknown time gives -1 here and is stored as null.
  const time = BestTimeToContactOptions.findIndex(({ value }) => value === body.bestTimeToContact);
  // Unlike recordOf, this starts from the earlier record, since the short shape lacks fields such
  // as the document and the employment, which would be lost on a change.
  return {
    ...before,
    id,
    firstName: body.firstName,
    lastName: body.lastName,
    title: body.title,
    referencePhone: body.phone,
    referenceEmail: body.email ?? null,
    facilityName: body.facilityNameOrNumber,
    contactTime: time < 0 ? null : time + 1,
    lastModifiedDate: new Date().toISOString(),
  };
}

/**
 * One above the highest id in the candidate's list, and at least 401: an empty list gives 401, and
 * 401 with 405 gives 406.
 */
const nextId = ({ references }: Candidate) => 1 + Math.max(400, ...references.map(({ id }) => id));

/** The people who vouch for a candidate, and the employments they come from. */
export const referenceRoutes = inWords({
  // The stored file and the isChecked mark are blanked after the spread so that they don't go out
  // with the row. An empty list is answered with null.
  [`GET ${references}/list/CANDIDATE`]: ({ candidate }) =>
    candidate.references.length === 0
      ? null
      : candidate.references.map((each) => ({
          ...each,
          document: undefined,
          isChecked: undefined,
        })),
  [`POST ${references}`]: ({ candidate, body }: Call<Parts>) => {
    // recordOf runs before the assignment, so a refused body leaves the list as it was.
    candidate.references = [...candidate.references, recordOf(body, nextId(candidate))];
    markSection(candidate);
  },
  [`POST ${references}/:id`]: (call: Call<Parts>) => {
    const before = known(call);
    const after = recordOf(call.body, before.id, before);
    // The record keeps its place in the list. The number of references doesn't change, so the
    // profile step needs no update.
    call.candidate.references = call.candidate.references.map((each) =>
      each === before ? after : each,
    );
  },
  [`DELETE ${references}/:id`]: (call) => {
    const gone = known(call);
    // The refusal comes before the list or the profile step is touched.
    if (gone.isChecked) {
      throw new Refusal(409, 'reference.checked', 'We have already talked to this reference.');
    }
    call.candidate.references = call.candidate.references.filter((each) => each !== gone);
    markSection(call.candidate);
    return { id: gone.id };
  },
  [`GET ${references}/:id/download`]: (call) => {
    const document = found(known(call).document, 'document');
    return file(document, document.name, document.type);
  },

  [`GET ${quick}`]: ({ candidate }) => quickReferences(candidate),
  [`POST ${quick}`]: ({ candidate, body }: Call<CandidateReference>) => {
    const reference = fromQuick(body, nextId(candidate));
    candidate.references = [...candidate.references, reference];
    markSection(candidate);
    return { id: reference.id };
  },
  [`PUT ${quick}/:id`]: (call: Call<CandidateReference>) => {
    const before = known(call);
    const after = fromQuick(call.body, before.id, before);
    call.candidate.references = call.candidate.references.map((each) =>
      each === before ? after : each,
    );
    return { id: after.id };
  },

  // Gaps aren't offered as a source of references. The ids may go out as text or as numbers, and
  // the call below takes either, as it compares them as text.
  [`GET ${own}/workhistory/withoutGap/dropdown`]: ({ candidate }): ReferenceSourceDropdown => ({
    employmentHistories: candidate.profileFile.employments
      .filter((each) => each.employmentHistoryType !== 'GAP')
      .map(({ id, hospitalName }) => ({ value: idOf(candidate, id), label: hospitalName ?? '' })),
    minMonthRefAlert: true,
  }),
  [`GET ${own}/workhistory/:id`]: ({ candidate, params }) => {
    const employment = found(
      candidate.profileFile.employments.find(({ id }) => String(id) === params.id),
      'employment',
    );
    // The names follow the order of the master list, not that of the employment's ids; without ids
    // the joined text is empty.
    const units = specialties.filter(({ value }) => employment.specialtyIds?.includes(value));
    return {
      ...employment,
      presentlyEmployed: yesOf(candidate, employment.presentlyEmployed),
      specialtyNames: units.map(({ label }) => label).join(', '),
      workedAsCharge: employment.chargeNurse ?? null,
    };
  },
});
