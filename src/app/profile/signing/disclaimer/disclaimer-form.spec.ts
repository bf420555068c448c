import type { AgencyDisclaimer } from '../complete-and-sign-records';
import { asksReason, toAnswers, toEntries } from './disclaimer-form';

const disclaimer: AgencyDisclaimer = {
  id: 7,
  signature: 'Priya Nair',
  answerDate: '2026-03-08T00:00:00',
  questions: [
    { questionId: 1, question: 'Everywhere?', allState: true },
    { questionId: 2, question: 'In Texas?', stateCodes: ['TX'], reasonFor: 'YES' },
    { questionId: 3, question: 'Nowhere?', stateCodes: null },
  ],
  additionalQuestions: [
    { questionId: 4, question: 'Years?', type: 'NUMBER' },
    { questionId: 5, question: 'States?', type: 'MULTISELECTSTATE' },
  ],
  answers: [
    { questionId: 2, answer: 'YES', reason: 'A mistake.' },
    { questionId: 3, answer: 'NO' },
    { questionId: 4, answer: '6' },
    { questionId: 5, answer: null, multipleAnswers: ['TX', 'OH'] },
  ],
};
const states = [
  { value: 1, label: 'Ohio', code: 'OH' },
  { value: 2, label: 'Texas', code: 'TX' },
];

describe('the agency’s questionnaire', () => {
  it.each([
    ['TX', [1, 2]],
    ['CA', [1]],
    [null, [1, 2, 3]],
  ])('asks those who live in %s the questions %o', (state, asked) => {
    const { questions } = toEntries(disclaimer, state);
    expect(questions.map((each) => each.questionId)).toEqual(asked);
  });

  it('sends back what was answered before, but nothing of hidden questions', () => {
    expect(toAnswers(toEntries(disclaimer, 'TX'), 7, states)).toEqual({
      agencyCandidateDisclaimerId: 7,
      signature: 'Priya Nair',
      answerDate: '2026-03-08',
      answers: [
        { questionId: 1, answer: null, reason: null },
        { questionId: 2, answer: 'YES', reason: 'A mistake.' },
        { questionId: 4, answer: 6, multipleAnswers: [] },
        { questionId: 5, answer: null, multipleAnswers: ['OH', 'TX'] },
      ],
      travelers: [],
    });
  });

  it.each([
    ['YES', 'YES', true],
    ['YES', 'NO', false],
    ['NO', 'NO', true],
    ['BOTH', null, true],
    ['YES', null, false],
    [null, 'YES', false],
  ] as const)('with a reason for %s and the answer %s asks why: %s', (reasonFor, answer, asks) => {
    expect(asksReason({ reasonFor, answer })).toBe(asks);
  });
});
