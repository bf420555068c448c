/*
 * Checks the short texts that the map shows: the pay of jobs, the pay of shifts, and when a job
 * starts. The job cases run through the real title and line rules, so a change to those shows up
 * here too.
 */
import { startText } from './job-texts';
import type { MapRecord } from './map-record';
import { jobPay, shiftPay } from './map-texts';

const travel = { offeringId: 'NURSING', jobTypeId: 'TRAVEL', jobType: 'Travel' };
const staff = { offeringId: 'NURSING', jobTypeId: 'PERM', jobType: 'Permanent' };
const locums = { offeringId: 'PHYS_ADV_PRACTICE', jobTypeId: 'LOCAL', jobType: 'Locums' };

// Some rows show what the map leaves out. A nurse's hourly staff pay of 30 yields no line, so its
// title turns into "Pay Negotiable", while the same kind of pay outside the clinic is told. The
// weekly 9000 of locums is dropped, and a ready range wins over the weekly rate of 2150.
it.each<[string, MapRecord, string]>([
  [
    'a travel job',
    { ...travel, weeklyRate: 2150, hourlyRate: 53.75 },
    'Estimated Pay: $2,150.00/WK, $53.75/HR',
  ],
  [
    'ready ranges',
    { ...travel, weeklyPayRange: '$2K - $3K', weeklyRate: 2150 },
    'Estimated Pay: $2K - $3K/WK',
  ],
  ['a travel job without amounts', travel, ': '],
  ['one staff salary', { ...staff, salaryMinimumBillRate: 80_000 }, 'Up To: $80K/YR'],
  [
    'a staff salary range',
    { ...staff, salaryMinimumBillRate: 80_000, salary: 120_000 },
    'Pay Range: $80K - $120K/YR',
  ],
  ['hourly staff pay of a nurse', { ...staff, hourlyLowBillRate: 30 }, 'Pay Negotiable: '],
  [
    'hourly staff pay outside the clinic',
    { ...staff, offeringId: 'NONCLINICAL', hourlyLowBillRate: 30, hourlyHighBillRate: '45' },
    'Pay Range: $30.00 - $45.00/HR',
  ],
  ['a staff job without amounts', staff, 'Pay Negotiable: '],
  ['locums', { ...locums, weeklyRate: 9000, hourlyRate: 225 }, 'Up To: $225.00/HR'],
  [
    'locums with a bill rate of one',
    { ...locums, hourlyRate: 225, billRate: 1 },
    'Pay Negotiable: ',
  ],
])('tells the pay of %s', (_, job, text) => {
  // Label and lines are joined into one text, so a job without either reads ": ".
  const { label, lines } = jobPay(job);
  expect(`${label}: ${lines.join(', ')}`).toBe(text);
});

// Equal rates shrink to one amount. The estimate wins over the rates for an application, and
// counts for nothing otherwise.
it.each<[MapRecord, boolean, string[]]>([
  [{ minRate: 45, maxRate: 60 }, false, ['$45.00 - $60.00/HR']],
  [{ minRate: 45, maxRate: 45 }, false, ['$45.00/HR']],
  [{ minRate: 45, maxRate: 60, estimatedPay: '$52.10' }, true, ['$52.10/HR']],
  [{ estimatedPay: '$52.10' }, false, []],
])('tells the pay of the shift %j', (shift, isApplication, lines) => {
  expect(shiftPay(shift, isApplication)).toEqual({
    label: lines.length ? 'Estimated Pay' : '',
    lines,
  });
});

// Full days count: from noon on February 1 the start of February 2 is 12 hours off and still
// "ASAP", that of February 3 is 36 hours off and makes one day.
it.each([
  [undefined, 'ASAP'],
  ['2027-01-31', 'ASAP'],
  ['2027-02-02', 'ASAP'],
  ['2027-02-03', '1 day to start'],
  ['2027-02-04', '2 days to start'],
  ['2027-02-05', '02/05/2027'],
])('seen on February 1st at noon, a start on %s reads "%s"', (startDate, text) => {
  expect(startText(startDate, new Date(2027, 1, 1, 12))).toBe(text);
});
