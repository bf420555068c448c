/*
 * Checks the pay titles by the figures that are set, first for a nurse's job, where only their
 * count and kind matter, then for a provider, where the job type, the hourly rate and the bill
 * rate have a say. The last test covers the shift text.
 */
import { displayShiftType, getTitleForRanges } from './job-pay-rules';
import type { JobPay } from './job-record';

describe('the pay title', () => {
  // A letter left out gives 0 for the salary and undefined for the others, so both forms of "not
  // set" are tried.
  const figures = (set: string): JobPay => ({
    salary: set.includes('S') ? 120_000 : 0,
    salaryMinimumBillRate: set.includes('s') ? 85_000 : undefined,
    hourlyHighBillRate: set.includes('H') ? 60 : undefined,
    hourlyLowBillRate: set.includes('h') ? 45 : undefined,
  });
  // With no hourlyRate, hourlyPayRange or billRate, its title rests on the figures alone.
  const nurse = { offeringId: 'NURSING', jobTypeId: 'TRAVEL', jobType: 'Travel' };
  const physician = { offeringId: 'PHYS_ADV_PRACTICE', jobTypeId: 'LOCAL', jobType: 'Locums' };

  // S and s: upper and lower salary; H and h: upper and lower hourly rate.
  it.each([
    ['Pay Negotiable', ['']],
    ['Up To', ['S', 's', 'H', 'h']],
    ['Pay Range', ['Ss', 'Hh', 'SsHh']],
    ['Pay Rates', ['SH', 'Sh', 'sH', 'sh', 'SsH', 'Ssh', 'SHh', 'sHh']],
  ])('is "%s" for the figures %s', (title, sets) => {
    for (const set of sets) expect(getTitleForRanges({ ...nurse, ...figures(set) })).toBe(title);
  });

  // Capitals matter: "Up to" comes from the provider's rule, "Up To" from the count of figures. In
  // the travel row the salary of 9 is the one figure counted, as hourlyRate isn't among those.
  it.each<[string, string, JobPay]>([
    ['one figure of a staff job', 'Pay', { ...physician, jobTypeId: 'PERM', salary: 250_000 }],
    ['an hourly rate', 'Up to', { ...physician, ...figures('Ss'), hourlyRate: 120 }],
    [
      'an hourly rate of a travel job',
      'Up To',
      { ...physician, jobTypeId: 'TRAVEL', salary: 9, hourlyRate: 120 },
    ],
    [
      'a bill rate of one',
      'Pay Negotiable',
      { ...physician, ...figures('SsHh'), hourlyRate: 120, billRate: '1.0' },
    ],
  ])('of a provider with %s is "%s"', (_, title, job) => {
    expect(getTitleForRanges(job)).toBe(title);
  });

  it('carries a star where it is asked for', () => {
    expect(getTitleForRanges({ ...nurse, ...figures('H') }, true)).toBe('Up To*');
  });
});

it('names a custom shift by its own text', () => {
  // The shift type only has to contain "Custom" for the shift's own text to be used.
  expect(displayShiftType({ shiftType: 'Custom Days', shift: '7a - 3p' })).toBe('7a - 3p');
  expect(displayShiftType({ shiftType: 'Days', shift: '7a - 7p' })).toBe('Days');
  expect(displayShiftType({})).toBeUndefined();
});
