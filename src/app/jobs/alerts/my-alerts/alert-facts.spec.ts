import type { JobAlertPreference } from '@app/search/job-alert-records';
import { factsOf } from './alert-facts';

const daily = { value: 2, label: 'Daily', code: 'DAILY' };
const alert: JobAlertPreference = {
  preferenceId: 1,
  alertName: 'Near',
  active: true,
  frequencyId: 2,
  frequencyCode: 'DAILY',
  prnPreference: false,
};
const read = (change: Partial<JobAlertPreference>, frequencies = [daily]) =>
  factsOf({ ...alert, ...change }, frequencies).map(({ text }) => text);

it('An alert tells what it looks for, as far as it is known', () => {
  const criteria = {
    jobTypes: ['Travel', 'Permanent'],
    orgStateCode: ['TX', 'FL'],
    clientNames: ['St. Mary'],
    weeklyPay: 2200,
  };
  const facts = ['Staff, Travel', 'TX, FL', 'St. Mary', 'Daily', '$2,200+'];
  expect(read({ candidateJobPreferenceDTO: criteria })).toEqual(facts);
  expect(read({ candidateJobPreferenceDTO: { ...criteria, jobTypeIds: ['PERM'] } })).toEqual(
    facts.slice(0, -1),
  );
  const physician = { jobTypes: ['Local'], offeringIds: ['PHYS_ADV_PRACTICE'] };
  expect(read({ candidateJobPreferenceDTO: physician })[0]).toBe('Locums');
  expect(read({ prnPreference: true, candidateJobPreferenceDTO: criteria })[0]).toBe('Per Diem');
  expect(read({}, [])).toEqual(['Travel']);
  expect(read({ frequencyId: '2' })).toEqual(['Travel', 'Daily']);
});

it('Many places are counted', () => {
  const candidateJobPreferenceDTO = {
    orgStateCode: ['TX', 'FL', 'GA', 'NC'],
    clientNames: ['St. Mary', 'St. Ann'],
  };
  expect(read({ candidateJobPreferenceDTO })).toEqual(['Travel', '4', '2', 'Daily']);
});
