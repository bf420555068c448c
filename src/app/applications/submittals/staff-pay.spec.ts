import { payLines } from './staff-pay';

const nurse = { offeringId: 'NURSING', jobTypeId: 'PERM', scheduledHours: '40 Hrs/Wk' };
const provider = { offeringId: 'ADVANCE_PRACTICE', jobTypeId: 'PERM' };
const office = { offeringId: 'NONCLINICAL', jobTypeId: 'PERM' };

it.each([
  [{ ...nurse, hourlyLowBillRate: 30, hourlyHighBillRate: 40 }, ['$30.00 - $40.00/HR']],
  [{ ...nurse, salary: 52_000 }, ['$25.00/HR']],
  // Hours outside of what counts as full time.
  [{ ...nurse, scheduledHours: 20, salaryMinimumBillRate: 1, salary: 2 }, ['Negotiable']],
  [nurse, ['Negotiable']],
  [{ ...nurse, jobTypeId: 'TRAVEL', weeklyRate: 2500, hourlyRate: 60 }, []],
  [{ ...provider, salaryMinimumBillRate: 200_000, salary: 250_000 }, ['$200K - $250K/YR']],
  [{ ...provider, hourlyPayRange: '$90 - $99' }, ['Negotiable', '$90 - $99/HR']],
  [{ ...provider, jobTypeId: 'TRAVEL', weeklyRate: 2500 }, ['$2,500.00/WK']],
  [{ ...provider, jobTypeId: 'LOCAL', billRate: '1', hourlyRate: 90 }, ['Negotiable']],
  [{ ...office, salary: 85_999, hourlyLowBillRate: 20 }, ['$85K/YR']],
  [{ ...office, hourlyLowBillRate: 20 }, ['$20.00/HR']],
])('%o pays %j', (card, lines) => {
  expect(payLines(card)).toEqual(lines);
});
