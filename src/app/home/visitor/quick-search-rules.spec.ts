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

it('puts the quick search into the saved preference, and keeps of the others what fits it', () => {
  const careers = [
    { value: 'NURSING', label: 'Nursing' },
    { value: 'ALLIED', label: 'Allied' },
  ];
  const inAustin = { cityName: 'Austin', radius: 50, orgStates: texas.orgStates };
  const saved = { offerings: careers.slice(0, 1), weeklyPay: 2000, clients: nurse.professions };
  const search = (choice: HomePreference) =>
    toPreference({ ...saved, ...inAustin }, { ...nurse, ...choice }, careers, []);
  expect(search({ ...nursing, ...texas })).toMatchObject({
    ...inAustin,
    ...nurse,
    weeklyPay: 2000,
    clients: [],
    jobTypes: [],
    offerings: [{ value: 'NURSING', isChecked: true }],
    selectedOffering: 'NURSING',
  });
  const florida = { orgStates: [{ value: 10, label: 'Florida' }] };
  expect(search({ ...nursing, ...florida })).toMatchObject({
    ...florida,
    cityName: null,
    radius: null,
    weeklyPay: 2000,
  });
  expect(search({ ...nursing, offeringId: 'ALLIED', ...texas })).toMatchObject({
    ...texas,
    radius: null,
    weeklyPay: 0,
  });
});
