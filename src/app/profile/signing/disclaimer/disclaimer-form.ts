import { applyEach, hidden, maxLength, schema } from '@angular/forms/signals';
import { formatDate, getDate } from '@app/core/calculations';
import { judge, patternFault, requireAnswer } from '@app/core/forms/form-rules';
import type { StateOption } from '@app/core/profile/profile-master-data';
import type {
  AgencyDisclaimer,
  DisclaimerAdditionalQuestion,
  DisclaimerAnswers,
  DisclaimerQuestion,
} from '../complete-and-sign-records';

/** A question that is answered by yes or no, with what the candidate says to it. */
export interface QuestionEntry {
  readonly questionId: number;
  readonly question: string;
  readonly reasonFor: NonNullable<DisclaimerQuestion['reasonFor']> | null;
  readonly answer: 'YES' | 'NO' | null;
  readonly reason: string;
}

interface AdditionalEntry {
  readonly questionId: number;
  readonly question: string;
  readonly type: DisclaimerAdditionalQuestion['type'];
  readonly options: readonly { readonly label: string; readonly value: string }[];
  readonly answer: string | number | null;
  /** State codes. */
  readonly multipleAnswers: readonly string[];
}

/** The questionnaire as it is filled in. */
interface DisclaimerEntries {
  readonly questions: readonly QuestionEntry[];
  readonly additional: readonly AdditionalEntry[];
  readonly signature: string | null;
  readonly answerDate: string | null;
}

export const NO_ENTRIES: DisclaimerEntries = {
  questions: [],
  additional: [],
  signature: null,
  answerDate: null,
};

/** The questions for those who live in this state, with the answers that were saved. */
export function toEntries(
  disclaimer: AgencyDisclaimer,
  stateCode: string | null,
): DisclaimerEntries {
  const answerTo = (id: number) => disclaimer.answers?.find((each) => each.questionId === id);
  const questions = (disclaimer.questions ?? [])
    .filter(
      ({ allState, stateCodes }) =>
        stateCode === null || allState === true || stateCodes?.includes(stateCode),
    )
    .map(({ questionId, question, reasonFor }): QuestionEntry => {
      const { answer, reason } = answerTo(questionId) ?? {};
      return {
        questionId,
        question,
        reasonFor: reasonFor ?? null,
        answer: answer === 'YES' || answer === 'NO' ? answer : null,
        reason: reason ?? '',
      };
    });
  const additional = (disclaimer.additionalQuestions ?? []).map(
    ({ questionId, question, type, options }): AdditionalEntry => ({
      questionId,
      question,
      type,
      options: (options ?? []).map(({ optionText }) => ({ label: optionText, value: optionText })),
      answer: answerTo(questionId)?.answer ?? null,
      multipleAnswers: answerTo(questionId)?.multipleAnswers ?? [],
    }),
  );
  return {
    questions,
    additional,
    signature: disclaimer.signature ?? null,
    answerDate: formatDate(getDate(disclaimer.answerDate) ?? new Date()),
  };
}

/** Whether this answer has to be explained. */
export function asksReason({ answer, reasonFor }: Pick<QuestionEntry, 'answer' | 'reasonFor'>) {
  return reasonFor === 'BOTH' || (answer !== null && answer === reasonFor);
}

export function questionText({ question, reasonFor }: QuestionEntry): string {
  if (reasonFor === 'YES') return `${question} If Yes, Please Explain`;
  return reasonFor === 'NO' ? `${question} If No, Please Explain` : question;
}

/** What is sent; states go in the order of their list. */
export function toAnswers(
  { questions, additional, signature, answerDate }: DisclaimerEntries,
  agencyCandidateDisclaimerId: number,
  states: readonly StateOption[],
): DisclaimerAnswers {
  return {
    agencyCandidateDisclaimerId,
    signature: signature ?? '',
    answerDate: answerDate ?? '',
    answers: [
      ...questions.map(({ questionId, answer, reason }) => ({
        questionId,
        answer,
        reason: reason || null,
      })),
      ...additional.map(({ questionId, type, answer, multipleAnswers }) => ({
        questionId,
        answer: type === 'NUMBER' && answer !== null ? Number(answer) : answer,
        multipleAnswers:
          type === 'MULTISELECTSTATE'
            ? states.map(({ code }) => code).filter((code) => multipleAnswers.includes(code))
            : multipleAnswers,
      })),
    ],
    travelers: [],
  };
}

/** Additional questions are answered one and all; yes and no may stay open. */
const answered: readonly AdditionalEntry['type'][] = ['TEXT', 'NUMBER', 'SINGLESELECT'];

/** What the agency needs before the questionnaire can be signed. */
export const disclaimerRules = schema<DisclaimerEntries>((path) => {
  applyEach(path.questions, ({ answer, reason, reasonFor }) => {
    hidden(reason, {
      when: ({ valueOf }) =>
        !asksReason({ answer: valueOf(answer), reasonFor: valueOf(reasonFor) }),
    });
    requireAnswer(reason);
    maxLength(reason, 1000);
  });
  applyEach(path.additional, ({ answer, multipleAnswers, type }) => {
    requireAnswer(answer, { when: ({ valueOf }) => answered.includes(valueOf(type)) });
    judge(answer, ({ value, valueOf }) =>
      valueOf(type) === 'NUMBER'
        ? patternFault(value(), /^\d{1,2}(\.\d+)?$/, 'Please enter a number from 0 to 99.')
        : undefined,
    );
    requireAnswer(multipleAnswers, {
      when: ({ valueOf }) => valueOf(type) === 'MULTISELECTSTATE',
    });
  });
  requireAnswer(path.signature);
  requireAnswer(path.answerDate);
});
