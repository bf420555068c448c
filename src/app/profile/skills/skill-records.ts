/** A checklist that the candidate has taken on. */
export interface AssignedChecklist {
  readonly name: string;
  readonly organizationCheckListId: number;
  /** The candidate's copy, by which it is removed. */
  readonly checklistCandidateId: number;
  readonly canDeleteChecklist?: boolean | null;
}

/** A checklist that the candidate may take on; `type` is the group in which it is offered. */
export interface OfferedChecklist {
  readonly type: string;
  readonly name: string;
  readonly organizationCheckListId: number;
}

export interface CandidateChecklistList {
  readonly candidateCheckLists?: readonly AssignedChecklist[] | null;
  readonly otherCheckLists?: readonly OfferedChecklist[] | null;
}

export interface ChecklistAssignRequest {
  /** All that are ticked, also those taken on before. */
  readonly organizationCheckListIds: readonly number[];
  readonly answerJson: '[]';
  readonly pending: true;
}

export interface ChecklistQuestion {
  readonly id: number | string;
  readonly question: string;
  /** The keys of its two ratings. */
  readonly expId: string;
  readonly frqId: string;
}

export interface ChecklistSection {
  readonly id: number | string;
  readonly sectionName: string;
  /** None at the top. */
  readonly parentSectionId?: number | string | null;
  readonly questions?: readonly ChecklistQuestion[] | null;
  readonly subSections?: readonly ChecklistSection[] | null;
  /** What can be chosen for every question of the section. */
  readonly expOptions?: readonly (number | string)[] | null;
  readonly freqOptions?: readonly (number | string)[] | null;
}

/** One rating: the question's key and what was chosen. */
export type ChecklistAnswer = Readonly<Record<string, string | number>>;

export interface ChecklistSignature {
  /** To the disclosure statement. */
  readonly disclaimerText: 'Yes' | 'No' | null;
  /** "YYYY-MM-DD" */
  readonly completionDate: string | null;
  readonly candidateInitial: string | null;
  readonly candidateFullName: string | null;
}

/** One checklist with the candidate's answers. */
export interface CandidateChecklist extends Partial<ChecklistSignature> {
  readonly name?: string | null;
  /** None before the first save. */
  readonly candidateCheckListId?: number | null;
  /** JSON text of a list of sections. */
  readonly questionnaire?: string | null;
  /** JSON text of a list of answers. */
  readonly answerJSON?: string | null;
  /** How often somebody does it counts as much as how well. */
  readonly frequencyVisible?: boolean | null;
}

export interface ChecklistSaveRequest extends Partial<ChecklistSignature> {
  readonly answerJSON: string;
  readonly completed: boolean;
  readonly submitted: boolean;
  readonly pending: false;
}
