import type { JobPayDetails } from '../job-pay-package';
import { longerPatterns, shiftPattern } from './shift-patterns';
import { breakdown, estimate, estimatedPay, type PayLine, weeklyPay } from './weekly-pay';

const job: JobPayDetails = {
  scheduledHrs_1: 36,
  regularPayRate: 45.675,
  hourlyRate: 70,
  hourlyLodging_1: 20,
  hourlyMIE_1: 5,
  lodgingAmount: 720,
  mealAmount: 180,
  weeklyPreTaxRevenue_1: 2544.3,
};
const long: JobPayDetails = {
  ...job,
  ...{ scheduledHrs_1: 48, regularHrs_1: 40, greaterThanFourtyHrs_1: 8 },
  greaterThanFourtyPayRate: 60,
};
const choice = { housing: 'STIPEND', isAllTaxed: false, benefitIds: [], travelAmount: 0 };
const master = { displayGreaterThanFourtyPayRate: true };

/** As "Taxable Pay Rate: 1644". */
const told = (lines: readonly PayLine[]) =>
  lines.map(({ label, amount }) => `${label} ${Number(amount.toFixed(2))}`);

describe('the pay breakdown', () => {
  it('rounds what the platform leaves to us, a half upwards', () => {
    expect(told(breakdown(job, choice, master))).toEqual([
      'Taxable Pay Rate: 1644',
      'Non-Taxable Lodging Stipend: 720',
      'Non-Taxable M&IE Stipend: 180',
      'Gross Weekly Compensation: 2544.3',
    ]);
    const half = { ...job, regularPayRate: 1644.5, scheduledHrs_1: 1 };
    expect(weeklyPay(half).taxable.total).toBe(1645);
  });

  it.each([
    ['overtime', long, choice, master, 'Overtime >40 Hours Pay Rate: 480', true],
    ['overtime that the job hides', long, choice, {}, 'Overtime >40 Hours Pay Rate: 480', false],
    [
      'meals of an all-taxed package',
      job,
      { ...choice, housing: 'NONE' },
      master,
      'Non-Taxable M&IE Stipend: 180',
      false,
    ],
    ['an allowance', job, { ...choice, travelAmount: 250 }, master, 'Travel Allowance: 250', true],
    ['no allowance', job, choice, master, 'Travel Allowance: 0', false],
  ])('tells %s or not', (_, figures, chosen, rules, line, isTold) => {
    expect(told(breakdown(figures, chosen, rules)).includes(line)).toBe(isTold);
  });
});

describe('the estimate of another week', () => {
  const rates = { greaterThanFourtyPayRate: 60 };
  const week = { scheduledHrs_1: 48, regularHrs_1: 36, greaterThanFourtyHrs_1: 8 };

  it('adds the hours to the cent and keeps the stipends', () => {
    const pay = estimatedPay(weeklyPay({ ...job, regularPayRate: 42.35 }), week, rates);
    expect(told(estimate(pay, 'STIPEND'))).toEqual([
      'Taxable Pay Rate: 1524.6',
      'Overtime >40 Hours Pay Rate: 480',
      'Non-Taxable Lodging Stipend: 720',
      'Non-Taxable M&IE Stipend: 180',
      'Estimated Weekly Compensation: 2904.6',
    ]);
  });

  it('counts all hours as regular when the platform doesn’t split them', () => {
    const pay = estimatedPay(weeklyPay(job), { scheduledHrs_1: 48 }, {});
    expect(pay.taxable.hours).toBe(48);
  });

  it.each([
    [3, 36, { shifts: 3, hours: 12 }],
    ['3', 40, { shifts: 3, hours: 13 }],
    [7, 126, { shifts: 7, hours: 18 }],
    [8, 80, undefined],
    [0, 36, undefined],
    [3, 60, undefined],
    [undefined, 36, undefined],
  ])('is possible for %s shifts of %s hours: %o', (shifts, hours, pattern) => {
    expect(shiftPattern(shifts, hours)).toEqual(pattern);
  });

  it('offers no shorter week than the job’s own', () => {
    const { shifts, hours } = longerPatterns({ shifts: 3, hours: 12 });
    expect([shifts[0], shifts.at(-1), hours[0], hours.at(-1)]).toEqual([3, 7, 12, 18]);
  });
});
