import type { ChecklistAnswer, ChecklistQuestion, ChecklistSection } from './skill-records';

/** What was chosen, by the keys of the questions, in the order in which they were first answered. */
export type Ratings = ReadonlyMap<string, string>;
export type RatingKind = 'EXP' | 'FREQ';

/** Throws where the text can't be read: taken for "nothing answered", the next save would make it so. */
function readList(text: string | null | undefined): readonly unknown[] {
  const value: unknown = text ? JSON.parse(text) : [];
  return Array.isArray(value) ? value : [];
}

export function readSections(questionnaire: string | null | undefined): ChecklistSection[] {
  return readList(questionnaire) as ChecklistSection[];
}

export function readRatings(answerJSON: string | null | undefined): Ratings {
  const answers = readList(answerJSON) as ChecklistAnswer[];
  return new Map(
    answers.flatMap((answer) =>
      Object.entries(answer).map(([key, value]): [string, string] => [key, String(value)]),
    ),
  );
}

export function writeRatings(ratings: Ratings): string {
  return JSON.stringify([...ratings].map(([key, value]) => ({ [key]: value })));
}

export const keyOf = (question: ChecklistQuestion, kind: RatingKind): string =>
  kind === 'EXP' ? question.expId : question.frqId;

/** The questions of a section and of all that lies below it. */
export function questionsOf(section: ChecklistSection): ChecklistQuestion[] {
  return [...(section.questions ?? []), ...(section.subSections ?? []).flatMap(questionsOf)];
}

/** A section and all that lies below it. */
export function withSubSections(section: ChecklistSection): ChecklistSection[] {
  return [section, ...(section.subSections ?? []).flatMap(withSubSections)];
}

interface Progress {
  readonly answered: number;
  readonly wanted: number;
  /** 0 to 100 */
  readonly percentage: number;
}

function progressOf(
  questions: readonly ChecklistQuestion[],
  kinds: readonly RatingKind[],
  ratings: Ratings,
): Progress {
  const keys = questions.flatMap((question) => kinds.map((kind) => keyOf(question, kind)));
  const answered = keys.filter((key) => ratings.has(key)).length;
  const percentage = keys.length > 0 ? (100 * answered) / keys.length : 0;
  return { answered, wanted: keys.length, percentage };
}

/** Of the whole checklist. Where the frequency doesn't count, its ratings may stay open. */
export function checklistProgress(
  sections: readonly ChecklistSection[],
  ratings: Ratings,
  { frequencyVisible }: { readonly frequencyVisible?: boolean | null },
): Progress {
  const kinds: RatingKind[] = frequencyVisible ? ['EXP', 'FREQ'] : ['EXP'];
  const progress = progressOf(sections.flatMap(questionsOf), kinds, ratings);
  return { ...progress, percentage: Math.round(progress.percentage * 10) / 10 };
}

/** Of one section, in which both ratings count always. */
export function sectionProgress(section: ChecklistSection, ratings: Ratings): Progress {
  return progressOf(questionsOf(section), ['EXP', 'FREQ'], ratings);
}

/** "16.67%" */
export const percentText = (percentage: number): string => `${Math.round(percentage * 100) / 100}%`;

/** The ratings that differ from those that the platform holds. */
export function unsavedRatings(ratings: Ratings, saved: Ratings): Ratings {
  return new Map([...ratings].filter(([key, value]) => saved.get(key) !== value));
}

/** Takes back what was changed in a section; other sections keep their changes. */
export function withoutChanges(
  ratings: Ratings,
  saved: Ratings,
  section: ChecklistSection,
): Ratings {
  const keys = new Set(questionsOf(section).flatMap(({ expId, frqId }) => [expId, frqId]));
  return new Map(
    [...ratings].flatMap(([key, value]): [string, string][] => {
      const kept = keys.has(key) ? saved.get(key) : value;
      return kept === undefined ? [] : [[key, kept]];
    }),
  );
}

/** 1 is A, 27 is AA. */
function letters(position: number): string {
  const last = String.fromCharCode(65 + ((position - 1) % 26));
  return position > 26 ? letters(Math.floor((position - 1) / 26)) + last : last;
}

/**
 * The label of a section at a place of its level: letters and numbers take turns with the depth. `above` is the
 * label of the section around it.
 */
export function getSectionIndex(
  position: number,
  section: ChecklistSection,
  above: string | number,
): string | number {
  if (!section.parentSectionId) return letters(position);
  return typeof above === 'string' ? position : letters(position).toLowerCase();
}

/** The label of a question; those of a top section are counted after its sub-sections. */
export function getQuestionIndex(
  position: number,
  section: ChecklistSection,
  above: string | number,
): string {
  if (!section.parentSectionId) {
    const before = typeof above === 'string' ? (section.subSections?.length ?? 0) : 0;
    return String(position + before);
  }
  return typeof above === 'string' ? letters(position).toLowerCase() : `(${position})`;
}
