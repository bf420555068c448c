import type { SelectOption } from '@app/core/select-option';
import {
  preferenceLabel,
  preferenceOptions,
  startingWith,
  unlistedChoices,
  withChoice,
} from './multi-select-rules';

const rn = { label: 'Registered Nurse', value: 1 };
const master = {
  offerings: [
    { label: 'Allied', value: 'ALLIED', sortOrder: 2 },
    { label: 'Nursing', value: 'NURSING', sortOrder: 1 },
  ],
  specialties: [
    { label: 'Med Surg', value: 12, professionId: 1 },
    { label: 'ICU', value: 11, professionId: 1 },
    { label: 'X-ray', value: 21, professionId: 2 },
  ],
  jobTypes: [
    { label: 'Travel', value: 'TRAVEL' },
    { label: 'Per diem', value: 'PERDIEM' },
  ],
};
const labels = (options: readonly SelectOption[]) => options.map((each) => each.label);

describe('The options of a job preference', () => {
  it('are careers in their own order and all else by name', () => {
    expect(labels(preferenceOptions('offerings', master, {}, true))).toEqual(['Nursing', 'Allied']);
    expect(labels(preferenceOptions('jobTypes', master, {}, true))).toEqual(['Per diem', 'Travel']);
    expect(preferenceOptions('shifts', master, {}, true)).toEqual([]);
  });

  it('leave out per diem where the agency has none', () => {
    expect(labels(preferenceOptions('jobTypes', master, {}, false))).toEqual(['Travel']);
  });

  it('are the specialties of the chosen professions, under their names', () => {
    const preference = { professions: [rn] };
    const [icu, ...others] = preferenceOptions('specialties', master, preference, true);
    expect(icu && preferenceLabel('specialties', icu, preference)).toBe('Registered Nurse-ICU');
    expect(labels(others)).toEqual(['Med Surg']);
    expect(preferenceOptions('specialties', master, {}, true)).toEqual([]);
  });

  it('are ticked as saved, with the saved label', () => {
    const saved = { jobTypes: [{ label: 'Journey', value: 'TRAVEL', isChecked: true }] };
    expect(preferenceOptions('jobTypes', master, saved, false)).toEqual(saved.jobTypes);
  });

  it('are found by how they begin', () => {
    expect(labels(startingWith(master.specialties, ' me'))).toEqual(['Med Surg']);
    const unnamed = { ...rn, label: null as unknown as string };
    expect(startingWith([...master.specialties, unnamed], 'surg')).toEqual([]);
  });
});

it('A choice that the list doesn’t hold stays, but not per diem where the agency has none', () => {
  const perDiem = { label: 'PRN', value: 'PERDIEM' };
  const old = { label: 'Seasonal', value: 'SEASONAL' };
  const preference = { jobTypes: [{ label: 'Travel', value: 'TRAVEL' }, old, perDiem] };
  const lists = { jobTypes: [{ label: 'Travel', value: 'TRAVEL' }] };
  expect(unlistedChoices('jobTypes', lists, preference, false)).toEqual([old]);
  expect(unlistedChoices('jobTypes', lists, preference, true)).toEqual([old, perDiem]);
});

it('Saving professions drops the specialties of the old ones', () => {
  const before = { professions: [], specialties: master.specialties };
  expect(withChoice(before, 'professions', [rn])).toEqual({
    professions: [{ ...rn, isChecked: true }],
    specialties: [],
  });
});
