/*
 * Lets a candidate take on skill checklists, answer them and submit them. The shared `checklists`
 * hold the questions, while each candidate has copies of their own that hold answers, the
 * submitted mark and a signature. Saving goes through one function whether the copy is made on the
 * spot or found by its id. Every change to the copies must be followed by `markSection`, which
 * works out the profile's step anew from them.
 */
import type {
  CandidateChecklist,
  CandidateChecklistList,
  ChecklistAnswer,
  ChecklistAssignRequest,
  ChecklistSaveRequest,
} from '../src/app/profile/skills/skill-records.ts';
import type { Candidate } from './data/candidates.ts';
import { checklists, type OwnChecklist } from './data/skills.ts';
import { type Call, found, inWords, require } from './service.ts';

const all = '/vask-service/v1/checklist/candidate/:candidate';
const one = '/vask-service/v1/checklist/:checklist/candidate/:candidate';

/**
 * Accepts ids from paths and from records alike by comparing text; an unknown or absent id ends in
 * a 404.
 */
const checklistNamed = (id: string | number | undefined) =>
  found(
    checklists.find((each) => String(each.id) === String(id)),
    'checklist',
  );

/**
 * Gives back the candidate's copy if there is one, so that calling it twice neither adds a second
 * nor loses answers. A new copy gets the highest id plus one, with 901 as the first.
 */
function assign(candidate: Candidate, id: number): OwnChecklist {
  const { id: checklistId } = checklistNamed(id);
  const known = candidate.checklists.find((each) => each.checklistId === checklistId);
  if (known) return known;
  const last = Math.max(900, ...candidate.checklists.map((each) => each.id));
  const copy: OwnChecklist = { id: last + 1, checklistId, answers: [], submitted: false };
  candidate.checklists = [...candidate.checklists, copy];
  return copy;
}

/** Done once everything that was taken on is submitted. */
function markSection({ checklists, profileSteps }: Candidate): void {
  // The length is tested because `every` is true for an empty list, and a candidate without
  // checklists would count as done.
  profileSteps.skillChecklist = checklists.length > 0 && checklists.every((each) => each.submitted);
}

function save({ candidate, body }: Call<ChecklistSaveRequest>, copy: OwnChecklist) {
  require(body, 'answerJSON');
  // Answers arrive as JSON text. Text that cannot be parsed throws here, before the copy is
  // touched.
  copy.answers = JSON.parse(body.answerJSON) as ChecklistAnswer[];
  copy.submitted = body.submitted;
  if (body.submitted) {
    require(body, 'disclaimerText', 'completionDate');
    const { disclaimerText, completionDate, candidateInitial, candidateFullName } = body;
    // The signature is written only on submitting; saving a draft leaves an earlier one in place.
    copy.signature = { disclaimerText, completionDate, candidateInitial, candidateFullName };
  }
  markSection(candidate);
  return { id: copy.id };
}

/** What candidates say of their own skills. */
export const skillRoutes = inWords({
  [`GET ${all}`]: ({ candidate }): CandidateChecklistList => ({
    candidateCheckLists: candidate.checklists.map(({ id, checklistId, submitted }) => ({
      name: checklistNamed(checklistId).name,
      organizationCheckListId: checklistId,
      checklistCandidateId: id,
      canDeleteChecklist: !submitted,
    })),
    otherCheckLists: checklists.map(({ id, name, type }) => ({
      name,
      type,
      organizationCheckListId: id,
    })),
  }),

  // What is submitted stays, ticked or not.
  [`POST ${all}`]: ({ candidate, body }: Call<ChecklistAssignRequest>) => {
    // The body names the full selection, and the set drops ids given twice. With 1 submitted and 2
    // and 3 in progress, a wish for 3 and 4 leaves 1, 3 and 4; the answers in 2 are lost, those in
    // 3 stay.
    const wanted = new Set(body.organizationCheckListIds);
    candidate.checklists = candidate.checklists.filter(
      ({ checklistId, submitted }) => submitted || wanted.has(checklistId),
    );
    for (const id of wanted) assign(candidate, id);
    markSection(candidate);
  },

  [`DELETE ${all}/candidateCheckListId/:copy`]: ({ candidate, params }) => {
    const gone = found(
      candidate.checklists.find(({ id }) => String(id) === params.copy),
      'checklist',
    );
    // The flag is worked out after the removal: taking away the one unsubmitted copy can complete
    // the section.
    candidate.checklists = candidate.checklists.filter((each) => each !== gone);
    markSection(candidate);
  },

  [`GET ${one}`]: ({ candidate, params }): CandidateChecklist => {
    const { id, name, sections, frequencyVisible } = checklistNamed(params.checklist);
    const copy = candidate.checklists.find((each) => each.checklistId === id);
    // A copy that was taken on but has no answers yet gives a null id together with an
    // `answerJSON` of '[]'; without a copy both are null.
    return {
      ...copy?.signature,
      name,
      frequencyVisible,
      candidateCheckListId: copy?.answers.length ? copy.id : null,
      questionnaire: JSON.stringify(sections),
      answerJSON: copy ? JSON.stringify(copy.answers) : null,
    };
  },
  // `assign` runs before `save`, so answers can be sent for a checklist that the candidate has not
  // taken on before.
  [`POST ${one}`]: (call: Call<ChecklistSaveRequest>) =>
    save(call, assign(call.candidate, Number(call.params.checklist))),
  // The copy's id alone decides what is saved, and only among this candidate's copies;
  // `:checklist` in the path is not read.
  [`PUT ${one}/candidateCheckListId/:copy`]: (call: Call<ChecklistSaveRequest>) =>
    save(
      call,
      found(
        call.candidate.checklists.find(({ id }) => String(id) === call.params.copy),
        'checklist',
      ),
    ),
});
