import type { JobPay } from '@app/core/jobs/job-record';
import { desiredPayUnits, hourlyAmount, yearlyAmount } from './desired-pay';

describe('the pay that a candidate wishes for', () => {
  const staff = { jobTypeId: 'PERM', offeringId: 'NURSING' };

  it.each<[string, JobPay | undefined, string]>([
    ['several jobs', undefined, ''],
    ['travel', { jobTypeId: 'TRAVEL', hourlyLowBillRate: 40 }, ''],
    ['local nursing', { jobTypeId: 'LOCAL', offeringId: 'NURSING' }, ''],
    ['provider locums', { jobTypeId: 'LOCAL', offeringId: 'ADVANCE_PRACTICE' }, 'HR'],
    ['staff by the hour', { ...staff, hourlyLowBillRate: '40' }, 'HR'],
    ['staff by the year', { ...staff, salaryMinimumBillRate: 85_000 }, 'YR'],
    ['staff by both', { ...staff, hourlyHighBillRate: 40, salary: 85_000 }, 'HR YR'],
    ['staff without figures', { ...staff, salary: 0 }, 'HR YR'],
  ])('is asked for %s by: %s', (_, job, units) => {
    expect(desiredPayUnits(job).join(' ')).toBe(units);
  });

  /** Types, or deletes with "<", at the end of what the field shows. */
  function shown(keys: string, format: (typed: string) => string): string[] {
    let text = '';
    return keys
      .split('')
      .map((key) => (text = format(key === '<' ? text.slice(0, -1) : text + key)));
  }

  it('fills an hourly amount from the cents', () => {
    expect(shown('12345', hourlyAmount)).toEqual(['0.01', '0.12', '1.23', '12.34', '123.45']);
    expect(shown('123456<', hourlyAmount).slice(-2)).toEqual(['123.45', '12.34']);
    expect(shown('4x<<', hourlyAmount)).toEqual(['0.04', '0.04', '', '']);
  });

  it('groups the thousands of a yearly amount, not its cents', () => {
    expect(shown('85000', yearlyAmount)).toEqual(['8', '85', '850', '8,500', '85,000']);
    expect(yearlyAmount('1234567')).toBe('123,456');
    expect(yearlyAmount('$1.2345')).toBe('1.2345');
  });
});
