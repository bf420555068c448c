import type { SelectOption } from '@app/core/select-option';
import {
  asSaved,
  forJobType,
  type JobKind,
  jobKind,
  type SearchPreference,
} from '@app/search/criteria-rules';
import { withStates } from '@app/search/location-rules';
import { choiceText } from '@app/ui/choice-field/choice-text';
import { asOffered, criteriaOf, differs, summaryOf, withOnlyJobType } from './form-rules';

const options = (...values: (string | number)[]): SelectOption[] =>
  values.map((value) => ({ value, label: String(value) }));
const nurse: SearchPreference = { offerings: options('NURSING') };
const physician: SearchPreference = { offerings: options('PHYS_ADV_PRACTICE') };
const place = { zipCodeDataId: 7, radius: 50, cityName: 'Austin' };

describe('another type of job', () => {
  const everything: SearchPreference = {
    ...place,
    orgStates: options(43),
    jobStartDate: '2027-02-01',
    contractLength: options(13),
    scheduledHours: options(36),
    weeklyPay: 2000,
    firstTimeTraveler: true,
    relocation: true,
  };
  const kept = (record: SearchPreference) =>
    Object.entries(record)
      .filter(([key, value]) => key in everything && (Array.isArray(value) ? value.length : value))
      .map(([key]) => key);

  it.each<[SearchPreference, string, JobKind, string]>([
    [nurse, 'TRAVEL', 'contract', 'relocation'],
    [nurse, 'LOCAL', 'contract', 'relocation'],
    [physician, 'LOCAL', 'locums', 'relocation jobStartDate contractLength scheduledHours'],
    [nurse, 'PERM', 'staff', 'contractLength weeklyPay firstTimeTraveler'],
    [
      nurse,
      'PERDIEM',
      'perDiem',
      'zipCodeDataId radius cityName orgStates contractLength scheduledHours weeklyPay firstTimeTraveler relocation',
    ],
  ])('of %j, %s, is %s and drops %s', (career, jobType, kind, dropped) => {
    const changed = forJobType({ ...career, ...everything }, options(jobType)[0]);
    expect(jobKind(changed)).toBe(kind);
    const all = Object.keys(everything);
    expect(kept(changed)).toEqual(all.filter((key) => !dropped.split(' ').includes(key)));
  });

  it('shows its own criteria', () => {
    const shown = (kind: JobKind) =>
      Object.entries(criteriaOf(kind)).flatMap(([key, isShown]) => (isShown ? key : []));
    expect(shown('any')).toEqual(shown('contract'));
    expect(shown('locums')).toEqual(['weeklyPay']);
    expect(shown('staff')).toEqual(['jobStartDate', 'scheduledHours', 'bonus']);
    expect(shown('perDiem')).toEqual(['jobStartDate']);
    expect(shown('several')).toEqual([]);
  });
});

it('sums up the advanced criteria, each in its own form', () => {
  const long = { value: 5, label: 'The Hospital of the Holy Spirit' };
  const summary = summaryOf({
    ...nurse,
    ...place,
    shiftTypes: options(1),
    orgStates: options('Texas', 'Ohio'),
    clients: [long],
    weeklyPay: 1500,
    jobStartDate: '2027-02-01',
    firstTimeTraveler: true,
    signOn: false,
    traumaLevel: [],
    addressData: [{ city: 'Austin', zipcodeDataId: 7 }],
  });
  expect(summary.map(({ text }) => text)).toEqual([
    '50 Miles',
    'States (2)',
    'The Hospital of the Holy ...',
    '$1500+',
    '02/01/27',
    'FTT Friendly',
    'Austin',
  ]);
});

it('names two choices and counts more', () => {
  expect([[], options('Texas', 'Ohio'), options(1, 2, 3)].map(choiceText)).toEqual([
    '',
    'Texas, Ohio',
    '3 selected',
  ]);
});

it('keeps a city only with its own state', () => {
  const inTexas = { ...place, orgStates: options(43) };
  expect(withStates(inTexas, options(43))).toMatchObject(place);
  for (const states of [options(35), options(43, 35), []]) {
    expect(withStates(inTexas, states)).toMatchObject({ zipCodeDataId: null, radius: null });
  }
});

it('searches within the city again once its distance is removed', () => {
  const chosen = { ...place, addressData: [{ city: 'Austin', zipcodeDataId: 7 }] };
  const around = asSaved(chosen);
  expect(around.cityName).toBeNull();
  expect(asSaved({ ...around, radius: null }).cityName).toBe('Austin');
});

describe('a stored search', () => {
  it('keeps what is still offered, under its name of today; a missing list says nothing', () => {
    const stored = { professions: options(1, 99), specialties: options(13), weeklyPay: 2000 };
    const professions = [
      { value: 1, label: 'Registered Nurse' },
      { value: 2, label: 'Practical Nurse' },
    ];
    expect(asOffered(stored, { professions, specialties: undefined })).toEqual({
      ...stored,
      professions: [{ ...professions[0], isChecked: true }],
    });
  });

  it.each([
    [nurse, ['TRAVEL', 'PERM'], ['TRAVEL'], []],
    [nurse, ['PERM'], [], ['PERM']],
    [physician, ['LOCAL', 'PERM'], [], ['PERM']],
    [physician, ['LOCAL', 'PERM'], ['LOCAL'], ['LOCAL']],
    [physician, ['LOCAL', 'PERM'], ['TRAVEL'], ['PERM']],
    [{ ...physician, jobTypes: options('LOCAL') }, ['LOCAL', 'PERM'], ['PERM'], ['LOCAL']],
  ])('of %j, offered %j, by who does %j, is for %j', (record, offered, own, chosen) => {
    const { jobTypes } = withOnlyJobType(record, options(...offered), own);
    expect((jobTypes ?? []).map(({ value }) => value)).toEqual(chosen);
  });
});

it.each<[SearchPreference, SearchPreference, boolean]>([
  [{ shiftTypes: options(1) }, { shiftTypes: [] }, true],
  [{ shiftTypes: null }, { shiftTypes: options(1) }, true],
  [{ shiftTypes: [] }, {}, false],
  [{ shiftTypes: options(2, 1) }, { shiftTypes: options(1, 2) }, false],
  [{ weeklyPay: 2000 }, { weeklyPay: 0 }, false],
  [{ weeklyPay: 2000 }, { weeklyPay: 1500 }, true],
  [{ radius: 50 }, { radius: '50' }, false],
  [{ addressData: [{ zipcodeDataId: 7 }] }, { addressData: [{ zipcodeDataId: 7 }] }, false],
])('%j beside the alert %j: changed %s', (search, alert, isChanged) => {
  expect(differs(search, alert)).toBe(isChanged);
});
