import { toExperience, toStored } from './experience';

it.each([
  ['5.10', { years: '5', months: '10' }, '5.10'],
  ['5', { years: '5', months: '00' }, '5.00'],
  [5.5, { years: '5', months: '5' }, '5.5'],
  [null, { years: '', months: '' }, '0.0'],
])('%o is %o, and is stored as %s', (stored, experience, sent) => {
  expect(toExperience(stored)).toEqual(experience);
  expect(toStored(experience)).toBe(sent);
});
