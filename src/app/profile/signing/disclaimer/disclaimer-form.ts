import { applyEach, hidden, maxLength, schema } from '@angular/forms/signals';
import { judge, patternFault, requireAnswer } from '@app/core/forms/form-rules';
import { type AdditionalEntry, type DisclaimerEntries, asksReason } from './disclaimer-entries';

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
