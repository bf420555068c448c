import { type Answers, NO_ANSWERS, toRequest, withAgency } from './feedback-rules';

it.each<[Partial<Answers>, object]>([
  [{}, { pros: 'None', cons: 'None', improvement: 'None' }],
  [
    { pros: ['Other', 'Friendly team'], prosOther: ' the view ', cons: ['Parking', 'Noise'] },
    { pros: 'Friendly team, Other -  the view ', cons: 'Parking, Noise' },
  ],
  [{ cons: ['Other'], consOther: '  ' }, { cons: 'None' }],
  [{ consOther: 'left behind' }, { cons: 'None' }],
  [{ improvement: '  ' }, { improvement: 'None' }],
  [
    { clientId: 502, rating: 4 },
    { clientId: 502, rating: 4, candidateId: 17 },
  ],
])('feedback of %o is sent as %o', (answers, sent) => {
  const of = { feedbackType: 'FACILITY', candidateId: 17 };
  expect(toRequest({ ...NO_ANSWERS, ...answers }, of)).toMatchObject(sent);
});

it('names the agency once in each text', () => {
  const question = 'Does [Agency] help? [Agency]';
  expect(
    withAgency({ question, questionType: 'pros', options: ['[Agency] pays'] }, 'Pay$&'),
  ).toEqual({
    question: 'Does Pay$& help? [Agency]',
    questionType: 'pros',
    options: ['Pay$& pays'],
  });
});
