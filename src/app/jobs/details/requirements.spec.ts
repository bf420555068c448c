import type { JobDetailsRecord } from '../job-details-record';
import type { JobMatchDetails } from '../job-replies';
import { matchingRequirements, missingRequirements } from './requirements';

const travel: JobDetailsRecord = { jobId: 1, jobType: 'Travel', jobTypeId: 'TRAVEL' };
const staff = { ...travel, jobType: 'Permanent', jobTypeId: 'PERM' };

describe('what the facility asks for', () => {
  it.each<[string, JobMatchDetails, JobDetailsRecord, string[], string[]]>([
    ['no experience', {}, travel, [], ['Travel Experience']],
    [
      'a friendly facility',
      { firstTimeTravelerFriendly: true },
      travel,
      ['First Time Traveler Friendly'],
      [],
    ],
    ['experience', { candidateTravelExperience: true }, travel, [], []],
    ['null for no names', { matching: null, missing: null }, staff, [], []],
    ['staff', { matching: ['RN', null], missing: [null, 'BLS'] }, staff, ['RN'], ['BLS']],
    ['an office', { matching: ['RN'] }, { ...travel, offeringId: 'NONCLINICAL' }, [], []],
    ['a provider', { missing: ['MD'] }, { ...staff, offeringId: 'ADVANCE_PRACTICE' }, [], []],
  ])('is told with %s', (_, match, job, matching, missing) => {
    expect(matchingRequirements(job, match).map(({ name }) => name)).toEqual(matching);
    expect(missingRequirements(job, match, () => true).map(({ name }) => name)).toEqual(missing);
  });

  it.each([
    ['ICU Skills Checklist and License', 'Skills Checklist'],
    ['Charting Certification', 'Charting'],
    ['License or Certification', 'Certification'],
    ['Texas License', 'License'],
    ['Pediatrics', undefined],
  ])('is mended for "%s" in: %s', (name, place) => {
    const match = { missing: [name], candidateTravelExperience: true };
    expect(missingRequirements(travel, match, () => true)).toEqual([{ name, mendedIn: place }]);
    // An agency may not show that part of the profile.
    expect(missingRequirements(travel, match, () => false)).toEqual([{ name }]);
  });
});
