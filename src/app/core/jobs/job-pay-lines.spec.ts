import { type JobCardVariant, payLines, payTitle } from './job-pay-lines';
import type { JobRecord } from './job-record';

type Figures = Omit<JobRecord, 'jobId'>;

const staff = {
  offeringId: 'NURSING',
  jobTypeId: 'PERM',
  jobType: 'Permanent',
  scheduledHrsPerWeek: 40,
  scheduledHours: '40 Hrs/Wk',
} satisfies Figures;
const travel = { offeringId: 'NURSING', jobTypeId: 'TRAVEL', jobType: 'Travel' } satisfies Figures;
const physician = { ...staff, offeringId: 'PHYS_ADV_PRACTICE' } satisfies Figures;
const office = { ...staff, offeringId: 'NONCLINICAL' } satisfies Figures;

function told(job: Figures, variant: JobCardVariant): string[] {
  const lines = payLines(job, variant).map(({ amount, unit, note }) =>
    [amount + unit, note].filter(Boolean).join(', '),
  );
  return [payTitle(job), ...lines];
}

describe('the pay on a card', () => {
  const salaries = { salaryMinimumBillRate: 85_000, salary: 120_000 };
  const rates = { hourlyLowBillRate: 30, hourlyHighBillRate: 45 };

  it.each<[JobCardVariant, Figures, string[]]>([
    [
      'search',
      { ...staff, ...salaries },
      ['Pay Range', '$85K - $120K/YR', '$40.87 - $57.69 /HR, Hourly Equivalent'],
    ],
    [
      'search',
      { ...staff, salaryMinimumBillRate: 85_000 },
      ['Up To', '$85K/YR', '$40.87 /HR, Hourly Equivalent'],
    ],
    ['featured', { ...staff, salaryMinimumBillRate: 85_000 }, ['Up To', '$85K/YR']],
    [
      'otherTypes',
      { ...staff, salaryMinimumBillRate: 85_000 },
      ['Up To', '$85K', '$40.87 /HR, Hourly Equivalent'],
    ],
    [
      'search',
      { ...staff, ...rates },
      ['Pay Range', '$62K - $93K/YR, Salary Equivalent', '$30.00 - $45.00/HR'],
    ],
    [
      'search',
      { ...staff, hourlyHighBillRate: '45', scheduledHrsPerWeek: '36' },
      ['Up To', '$84K/YR, Salary Equivalent', '$45.00/HR'],
    ],
    [
      'search',
      { ...staff, hourlyLowBillRate: 30, scheduledHrsPerWeek: 30 },
      ['Up To', '$30.00 /HR'],
    ],
    ['search', { ...physician, ...rates }, ['Pay Range', '$30.00 - $45.00/HR']],
    ['search', { ...office, ...rates }, ['Pay Range', '$30.00 - $45.00/HR']],
    [
      'otherTypes',
      { ...office, ...rates },
      ['Pay Range', '$62K - $93K/YR, Salary Equivalent', '$30.00 - $45.00/HR'],
    ],
    ['search', { ...physician, salary: 250_000 }, ['Pay', '$250K/YR']],
    ['search', staff, ['Pay Negotiable']],
    [
      'search',
      { ...travel, weeklyPayRange: '$2,000 - $2,150', weeklyRate: 2150, hourlyRate: 55 },
      ['Estimated Pay', '$2,000 - $2,150/WK', '$55.00/HR'],
    ],
    ['search', { ...travel, weeklyRate: 2150 }, ['Estimated Pay', '$2,150.00/WK']],
    [
      'search',
      { ...travel, weeklyPayRange: '$2,000 - $2,150', hourlyPayRange: '$50 - $55' },
      ['', '$2,000 - $2,150/WK', '$50 - $55/HR'],
    ],
    [
      'search',
      { ...travel, offeringId: 'PHYS_ADV_PRACTICE', weeklyRate: 9000, hourlyRate: 225 },
      ['Estimated Pay', '$9,000.00/WK', '$225.00/HR'],
    ],
    [
      'search',
      { offeringId: 'PHYS_ADV_PRACTICE', jobTypeId: 'LOCAL', billRate: '1', hourlyRate: 200 },
      ['Pay Negotiable'],
    ],
  ])('in the list "%s" of %j reads %j', (variant, job, expected) => {
    expect(told(job, variant)).toEqual(expected);
  });
});
