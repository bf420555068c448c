import type { CandidateJobPreferenceDTO, JobPreferenceRecord } from './job-preference';
import {
  compateCandidatePrefWithMasterData,
  countablePreference,
  getLocalJobPreferences,
  getPreferanceDTO,
  parsePreference,
  readPreference,
  setSchedulerJsonInRequest,
  setSchedulerJsonInRequestForShift,
} from './job-preference-convert';

const options = (...values: (string | number)[]) =>
  values.map((value) => ({ value, label: `${value}` }));
const nurse = options('NURSING');
const physician = options('PHYS_ADV_PRACTICE');

function convert(record: JobPreferenceRecord, choice?: { alertForm: boolean }) {
  const request = setSchedulerJsonInRequest({ searchRequest: JSON.stringify(record) }, choice);
  return {
    ids: JSON.parse(request.schedulerJson) as CandidateJobPreferenceDTO,
    record: JSON.parse(request.searchRequest) as JobPreferenceRecord,
  };
}

describe('the preference in ids', () => {
  it.each([
    ['travel wins', nurse, ['PERM', 'TRAVEL'], ['TRAVEL']],
    ['per diem wins over local', nurse, ['LOCAL', 'PERDIEM'], ['PERDIEM']],
    ['physicians keep staff jobs alone', physician, ['PERM', 'LOCAL'], ['PERM']],
    ['physicians without staff jobs keep none', physician, ['TRAVEL', 'LOCAL'], []],
    ['a single type stays', physician, ['LOCAL'], ['LOCAL']],
  ])('searches by one job type: %s', (_, offerings, chosen, kept) => {
    const { ids, record } = convert({ offerings, jobTypes: options(...chosen), weeklyPay: 2000 });
    expect(ids.jobTypeIds).toEqual(kept);
    expect(record.jobTypes).toEqual(options(...kept));
    expect(ids.weeklyPay).toBe(kept.length > 0 ? 2000 : null);
  });

  it.each<[JobPreferenceRecord, Partial<CandidateJobPreferenceDTO>]>([
    [
      { radius: '25', cityName: 'Austin' },
      { radius: 25, cityName: null },
    ],
    [
      { radius: 0, cityName: 'Austin' },
      { radius: null, cityName: 'Austin' },
    ],
    [{ hospitalSize: options('500,null') }, { hospitalSize: [500, null] }],
    [{ hospitalSize: options('0,100') }, { hospitalSize: [0, 100] }],
    [
      { hospitalSize: null, professions: null },
      { hospitalSize: [], professionIds: [] },
    ],
    [
      { prnPreference: true, shiftDate: '2099-01-05' },
      { jobStartDate: '2099-01-05', shiftDate: '2099-01-05' },
    ],
    [{ relocation: null }, { relocation: null }],
  ])('writes %j as %j', (record, expected) => {
    expect(convert(record).ids).toMatchObject(expected);
  });

  it('leaves out what the preference does not know, and the names that only alerts use', () => {
    const { ids } = convert({});
    expect(ids).not.toHaveProperty('relocation');
    expect(ids).not.toHaveProperty('shiftDate');
    expect(ids).not.toHaveProperty('jobDuration');
  });

  it('repeats hours, length, start and distance for alerts', () => {
    const record = {
      scheduledHours: options(36),
      contractLength: options(13),
      jobStartDate: '2099-01-05',
      radius: 25,
    };
    expect(convert(record, { alertForm: true }).ids).toMatchObject({
      scheduledHours: [36],
      jobDuration: [13],
      startDate: '2099-01-05',
      distanceZipcode: 25,
    });
  });

  it.each([undefined, null, '', 'null'])('takes the text %j as no preference', (searchRequest) => {
    const request = setSchedulerJsonInRequest({ searchRequest });
    expect(JSON.parse(request.schedulerJson)).toMatchObject({ offeringIds: [], weeklyPay: null });
    expect(setSchedulerJsonInRequestForShift({ searchRequest }).schedulerJson).toBe('{}');
  });
});

it('writes a per-diem filter in ids', () => {
  const filter = { shifts: options(3), radius: '10', cityName: 'Austin', shiftDate: '2099-01-05' };
  const request = setSchedulerJsonInRequestForShift({
    searchRequest: JSON.stringify(filter),
  });
  expect(JSON.parse(request.schedulerJson)).toMatchObject({
    shiftIds: [3],
    offeringIds: [],
    radius: '10',
    cityName: null,
    shiftDate: '2099-01-05',
  });
});

it('searches without a weekly pay where only staff jobs are wanted', () => {
  const search = (...types: string[]) =>
    getLocalJobPreferences(0, 10, { jobTypes: options(...types), weeklyPay: 2000 });
  expect(search('PERM').weeklyPay).toBeNull();
  expect(search('TRAVEL').weeklyPay).toBe(2000);
  expect(Object.keys(getLocalJobPreferences(20, 10))).toEqual(['sortingDto']);
});

it('counts travel jobs for people who look for per diem or for no type of job', () => {
  const travel = [{ value: 'TRAVEL', label: 'Travel' }];
  const perDiem = { offerings: options('ALLIED'), jobTypes: options('PERDIEM') };
  expect(countablePreference(perDiem)).toEqual({ ...perDiem, jobTypes: travel });
  expect(countablePreference({}, true)).toMatchObject({
    offerings: [{ value: 'NURSING' }],
    jobTypes: travel,
  });
  const local = { jobTypes: options('LOCAL', 'PERDIEM') };
  expect(countablePreference(local, true)).toBe(local);
});

describe('a stored preference', () => {
  const read = (record: JobPreferenceRecord) =>
    readPreference({ searchRequest: JSON.stringify(record) }, [
      { value: 'PHYS_ADV_PRACTICE', label: 'Physicians' },
    ]);

  it.each(['null', '{}', '"null"', '{"jobTypes":[', undefined])(
    'is empty when its text is %s',
    (searchRequest) => {
      expect(readPreference({ searchRequest })).toEqual(getPreferanceDTO());
    },
  );

  it('names job types and career as they are called today', () => {
    const jobTypes = options('PERM', 'LOCAL', 'TRAVEL');
    const labels = (record: JobPreferenceRecord) => record.jobTypes?.map((each) => each.label);
    expect(labels(read({ offerings: nurse, jobTypes }))).toEqual(['Staff', 'Local', 'TRAVEL']);
    const provider = read({ offerings: physician, jobTypes });
    expect(labels(provider)).toEqual(['Staff', 'Locums', 'TRAVEL']);
    expect(provider.offerings?.[0]?.label).toBe('Physicians');
    expect(read({ offerings: nurse }).jobTypes).toEqual([]);
  });
});

it('reads what older apps have stored', () => {
  const searchRequest = '{"jobTypes":"null","offerings":"NURSING","cityName":"null","shifts":null}';
  expect(parsePreference(searchRequest)).toEqual({
    jobTypes: null,
    offerings: null,
    cityName: null,
    shifts: null,
  });
  expect(setSchedulerJsonInRequest({ searchRequest }).schedulerJson).toContain('"jobTypeIds":[]');
});

describe('choices that are no longer offered', () => {
  const specialty = (value: number, professionId: number) => ({ value, label: '', professionId });
  const record = {
    professions: options(1, 2),
    specialties: [specialty(11, 1), specialty(12, 1), specialty(21, 2)],
  };

  it('go, and with a profession its specialties', () => {
    const offered = { professions: options(1), specialties: options(11, 21) };
    const { selectedPreferences, removedAnyPref } = compateCandidatePrefWithMasterData(
      offered,
      record,
    );
    expect(selectedPreferences.professions).toEqual(options(1));
    expect(selectedPreferences.specialties).toEqual([specialty(11, 1)]);
    expect(removedAnyPref).toBe(true);
  });

  it.each([
    ['everything is offered', { professions: options(1, 2), specialties: options(11, 12, 21) }],
    ['the offer is unknown', { professions: [], specialties: [] }],
  ])('are none when %s', (_, offered) => {
    expect(compateCandidatePrefWithMasterData(offered, record)).toEqual({
      selectedPreferences: record,
      removedAnyPref: false,
    });
  });
});
