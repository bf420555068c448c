import type { JobPreferenceRecord } from '@app/core/preference/job-preference';
import { getBodyWithPreferences, withOpenings } from './job-search-calls';

const options = (...values: (string | number)[]) =>
  values.map((value) => ({ value, label: `${value}` }));

const body = (preference: JobPreferenceRecord, query = {}) =>
  getBodyWithPreferences(preference, query);

describe('The body of a job search', () => {
  it.each<[JobPreferenceRecord, object, object]>([
    [{ orgStates: null }, {}, { orgStateIds: [], hospitalSize: [], clientNames: [] }],
    [{ hospitalSize: options('0,100', '500,null') }, {}, { hospitalSize: [0, 100] }],
    [{ hospitalSize: options('500,null') }, {}, { hospitalSize: [500, null] }],
    [{ cityName: 'Austin', radius: '50' }, {}, { cityName: null, radius: '50' }],
    [{ cityName: 'Austin' }, {}, { cityName: 'Austin' }],
    [{ jobTypes: options('PERM'), weeklyPay: 2000 }, { jobType: 'TRAVEL' }, { weeklyPay: null }],
    [
      { jobTypes: options('PERM', 'LOCAL'), weeklyPay: 2000, signOn: true },
      {},
      { weeklyPay: 2000, signOn: true },
    ],
    [
      { jobTypes: options('PERM'), relocation: true },
      { jobType: 'TRAVEL' },
      { jobTypeIds: ['TRAVEL'], relocation: false },
    ],
    [{ jobTypes: options('LOCAL') }, { jobType: '' }, { jobTypeIds: ['LOCAL'] }],
  ])('of %j with %j holds %j', (preference, query, expected) => {
    expect(body(preference, query)).toMatchObject(expected);
  });
});

it('leaves out full jobs, but none whose openings are not counted', () => {
  const jobs = [2, 0, undefined].map((availableOpenings, jobId) => ({ jobId, availableOpenings }));
  expect(withOpenings(jobs).map((each) => each.jobId)).toEqual([0, 2]);
});
