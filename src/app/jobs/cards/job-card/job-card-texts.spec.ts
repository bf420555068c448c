import type { JobRecord } from '@app/core/jobs/job-record';
import { jobCardTexts } from './job-card-texts';

const now = new Date(2027, 0, 26, 22);
const travel: JobRecord = {
  jobId: 1,
  offeringId: 'NURSING',
  jobTypeId: 'TRAVEL',
  jobType: 'Travel',
  duration: '13 weeks',
  scheduledHours: '36 Hrs/Wk',
  shiftType: 'Nights',
  availableOpenings: 3,
  distance: 12,
  cme: true,
};
const staff: JobRecord = {
  ...travel,
  jobTypeId: 'PERM',
  jobType: 'Permanent',
  duration: undefined,
};
const office: JobRecord = { ...staff, offeringId: 'NONCLINICAL', profession: 'Corporate' };
const provider = { offeringId: 'ADVANCE_PRACTICE', jobTitle: 'Hospitalist' };

describe('the card of a job', () => {
  it.each([
    { startDate: '2027-01-31', start: '01/31/2027\u00a0| 13\u00a0Weeks' },
    { startDate: '2027-01-29', start: '2 days to start\u00a0| 13\u00a0Weeks' },
    { startDate: '2027-01-27', start: 'ASAP\u00a0| 13\u00a0Weeks' },
    { startDate: '2026-12-01', start: 'ASAP\u00a0| 13\u00a0Weeks' },
    { startDate: undefined, start: 'ASAP\u00a0| 13\u00a0Weeks' },
  ])('of a contract from $startDate says "$start"', ({ startDate, start }) => {
    expect(jobCardTexts({ ...travel, startDate }, 'search', now).start).toBe(start);
  });

  it.each<[string, JobRecord, object]>([
    ['a contract', travel, { bonuses: '', distance: '12 miles from home', shift: 'Nights' }],
    [
      'an open end',
      { ...travel, startDate: '2027-01-31', duration: null },
      { start: '01/31/2027' },
    ],
    ['the nearest', { ...travel, distance: 0 }, { distance: 'Less than a mile from home' }],
    ['an unknown way', { ...travel, distance: undefined }, { distance: undefined }],
    ['one opening', { ...travel, availableOpenings: 1 }, { work: ['36 Hrs/Wk'] }],
    [
      'staff with bonuses',
      { ...staff, relocationPackage: 'Yes' },
      { bonuses: 'Relocation | CME', start: undefined, work: ['36 Hrs/Wk', '3\u00a0Openings'] },
    ],
    [
      'staff with every bonus',
      { ...staff, relocationPackage: 1, signOnBonusDetails: 1, studentLoan: 1 },
      { bonuses: 'Relocation | Sign On | Student Loan' },
    ],
    [
      'an office job by salary',
      { ...office, salary: 90_000 },
      { work: ['Full Time', '3\u00a0Openings'] },
    ],
    [
      'an office job by the hour',
      { ...office, hourlyHighBillRate: 40 },
      { work: ['36 Hrs/Wk', '3\u00a0Openings'] },
    ],
    [
      'provider staff',
      { ...staff, ...provider },
      { title: 'Hospitalist', work: [], distance: undefined, shift: undefined },
    ],
    [
      'provider locums',
      { ...travel, ...provider, jobTypeId: 'LOCAL' },
      { title: 'Hospitalist', work: [], distance: undefined, shift: 'Nights', start: undefined },
    ],
  ])('tells of %s what matters there', (_, job, expected) => {
    expect(jobCardTexts(job, 'search', now)).toMatchObject(expected);
  });

  it.each([
    [travel, 'Registered Nurse\u00a0| ICU\u00a0- Travel'],
    [staff, 'Registered Nurse\u00a0| ICU\u00a0- Staff'],
  ])('names the type of a job among those of all types', (job, role) => {
    const named = { ...job, profession: 'Registered Nurse', specialty: 'ICU' };
    expect(jobCardTexts(named, 'saved', now, { isMixed: true }).role).toBe(role);
  });

  it('marks a featured job as nothing else in the featured row', () => {
    const job = { ...travel, autoOffer: true, hotJob: true, applied: true };
    const marks = { isFeatured: true, isAutoOffer: false, isHot: false, isApplied: false };
    expect(jobCardTexts(job, 'featured', now)).toMatchObject({ ...marks, work: ['Nights'] });
  });
});
