import type { Fact } from '@app/ui/fact-list/facts';
import type { JobDetailsRecord } from '../job-details-record';
import {
  compensationFacts,
  employerBenefits,
  facilityFacts,
  hasUnit,
  overviewFacts,
  requestFacts,
  unitFacts,
} from './job-facts';

const now = new Date(2027, 0, 26, 15);
const travel: JobDetailsRecord = {
  jobId: 9001,
  offeringId: 'NURSING',
  jobTypeId: 'TRAVEL',
  jobType: 'Travel',
  startDate: '2027-01-30',
  state: 'Texas',
  scheduledHrsPerWeek: 36,
  duration: '13 weeks',
  availableOpenings: 2,
};
const staff = { ...travel, jobTypeId: 'PERM', jobType: 'Permanent' };
const office = { ...staff, offeringId: 'NONCLINICAL', profession: 'Corporate' };
const provider = { ...staff, offeringId: 'PHYS_ADV_PRACTICE', credentialing: 'Six weeks' };
const locums = { ...provider, jobTypeId: 'LOCAL', jobType: 'Locums', shiftPerWeek: 3 };

const inWords = (facts: readonly Fact[]) => facts.map(({ label, value }) => `${label}: ${value}`);

describe('the facts of a job', () => {
  it.each([
    ['2026-12-01', 'ASAP'],
    ['2027-01-27', 'ASAP'],
    ['2027-01-28', '1 day to start'],
    ['2027-01-29', '2 days to start'],
    ['2027-01-30', '01-30-2027'],
  ])('say of a start on %s, asked on January 26 at 3 PM, "%s"', (startDate, text) => {
    const facts = inWords(overviewFacts({ ...travel, startDate }, now));
    expect(facts).toContain(`Start Date: ${text}`);
  });

  it.each<[string, JobDetailsRecord, string]>([
    [
      'travel',
      travel,
      'Start Date: 01-30-2027, Hrs/WK: 36, License Required: Texas, Length: 13 weeks, Job ID: 9001, Openings: 2',
    ],
    [
      'travel with a compact licence',
      { ...travel, licenseStates: 'Texas or compact', startDate: undefined, duration: null },
      'Hrs/WK: 36, License Required: Texas or compact, Job ID: 9001, Openings: 2',
    ],
    [
      'an office job by salary',
      { ...office, salary: 90_000, removeStateLicense: true },
      'Start Date: 01-30-2027, Job ID: 9001, Openings: 2',
    ],
    [
      'an office job by the hour',
      { ...office, hourlyLowBillRate: 30, removeStateLicense: true },
      'Start Date: 01-30-2027, Hrs/WK: 36, Job ID: 9001, Openings: 2',
    ],
    [
      'provider staff',
      provider,
      'Start Date: 01-30-2027, License Required: Texas, Credentialing: Six weeks, Job ID: 9001, Openings: 2',
    ],
    [
      'provider locums',
      { ...locums, hourlyHighBillRate: 1 },
      'Shifts/WK: 3, License Required: Texas, Credentialing: Six weeks, Job ID: 9001',
    ],
  ])('are for %s those that count there', (_, job, facts) => {
    expect(inWords(overviewFacts(job, now)).join(', ')).toBe(facts);
  });

  it.each<[string, JobDetailsRecord, string[]]>([
    [
      'ranges',
      { ...staff, salaryMinimumBillRate: 85e3, salary: 12e4, hourlyLowBillRate: 40 },
      ['Salary Range: $85,000.00 - $120,000.00/YR', 'Hourly Rate: $40/HR'],
    ],
    [
      'hourly pay and a bonus',
      { ...staff, hourlyLowBillRate: 40, hourlyHighBillRate: 55.5, relocationPackage: true },
      ['Hourly Range: $40 - $55.5/HR', 'Relocation Package: Yes'],
    ],
    ['a provider', { ...provider, salary: 25e4 }, ['Pay: $250,000.00/YR']],
    ['vacation alone', { ...staff, vacation: 'Five weeks' }, []],
    ['a contract', { ...travel, salary: 12e4 }, []],
  ])('tell the pay of staff with %s', (_, job, facts) => {
    expect(inWords(compensationFacts(job))).toEqual(facts);
  });

  it('repeat what the candidate asked for, with a comma after each of several days', () => {
    const timeOffs = ['03/05/2027', '2027-03-12'];
    const asked = { ...travel, timeOffs, appliedJobStartDate: '2027-02-01' };
    expect(inWords(requestFacts(asked))).toEqual([
      'Time off requests: 03/05/2027, 03/12/2027,',
      'Start Date: 02/01/2027',
    ]);
    expect(inWords(requestFacts({ ...travel, timeOffs: ['03/05/2027'] }))).toEqual([
      'Time off requests: 03/05/2027',
    ]);
  });

  it('leave unit and facility to clinical jobs, and a cancellation policy to contracts', () => {
    const facilityDetails = { facilityBeds: 200, cancellationPolicy: 'One shift', noOfBeds: 12 };
    const known = { patientRatio: 4, facilityDetails };
    expect(inWords(unitFacts({ ...travel, ...known }))).toEqual([
      'Patient Ratio: Up to 4',
      'Unit Beds: 12',
    ]);
    expect(inWords(unitFacts({ ...provider, ...known }))).toEqual(['Unit Beds: 12']);
    expect(unitFacts({ ...office, ...known })).toEqual([]);
    expect(hasUnit({ ...office, ...known })).toBe(false);
    expect(hasUnit({ ...office, certificates: 'Notary' })).toBe(true);
    expect(facilityFacts({ ...travel, ...known })).toHaveLength(2);
    expect(facilityFacts({ ...staff, ...known })).toHaveLength(1);
    const policyAlone = { ...travel, facilityDetails: { cancellationPolicy: 'One shift' } };
    expect(facilityFacts(policyAlone)).toEqual([]);
  });

  it('name benefits only where the agency employs', () => {
    const agencyBenefits = 'Weekly pay\r\n\n401(k)';
    expect(employerBenefits({ ...travel, agencyBenefits })).toEqual(['Weekly pay', '401(k)']);
    for (const job of [staff, locums, { ...travel, msp: 'Tallgrass' }]) {
      expect(employerBenefits({ ...job, agencyBenefits })).toEqual([]);
    }
  });
});
