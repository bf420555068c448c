import type { HomePreference } from '@app/core/preference/job-preference';
import { missingChoice, toPreference } from './quick-search-rules';

const nurse = { professions: [{ value: 1, label: 'Registered Nurse' }] };
const icu = { specialties: [{ value: 13, label: 'Intensive Care Unit' }] };
const texas = { orgStates: [{ value: 44, label: 'Texas' }] };
const nursing: HomePreference = { offeringId: 'NURSING', jobType: null };
const perDiem: HomePreference = { ...nursing, ...nurse, jobType: 'PERDIEM' };

it.each<[string, HomePreference, boolean]>([
  ['nothing', { jobType: null }, false],
  ['a profession alone', { ...nursing, ...nurse }, false],
  ['a specialty without its profession', { ...nursing, ...icu }, false],
  ['a profession and a specialty', { ...nursing, ...nurse, ...icu }, true],
  ['a profession and a state', { ...nursing, ...nurse, ...texas }, true],
  ['per diem without a state', { ...perDiem, ...icu }, false],
  ['per diem with everything', { ...perDiem, ...icu, ...texas }, true],
])('of %s, a search can begin: %o', (_, choice, canSearch) => {
  expect(missingChoice(choice, true) === undefined).toBe(canSearch);
});

it('names what is missing as the fields of a physician do', () => {
  const physician = { offeringId: 'PHYS_ADV_PRACTICE', jobType: null };
  expect(missingChoice(physician, false)).toBe(
    'Choose a specialty, and a subspecialty or a state.',
  );
});

it('puts the quick search into the saved preference and keeps its other criteria', () => {
  const saved = { weeklyPay: 2000, clientNames: ['Cedar Ridge'], orgStates: [] };
  const careers = [
    { value: 'NURSING', label: 'Nursing' },
    { value: 'ALLIED', label: 'Allied' },
  ];
  expect(toPreference(saved, { ...nursing, ...nurse, ...texas }, careers, [])).toMatchObject({
    weeklyPay: 2000,
    clientNames: [],
    ...nurse,
    ...texas,
    jobTypes: [],
    offerings: [{ value: 'NURSING', isChecked: true }],
    selectedOffering: 'NURSING',
  });
});
