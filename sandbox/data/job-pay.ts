/*
 * Draws an hourly wage and expresses it in one of several forms, depending on career and job type.
 * The caller gets the chosen figures to show, and apart from them a weekly amount to sort and
 * filter by. Two draws are taken from the caller's dice each time, one for the wage and one for
 * the form, so the rest of the job doesn't depend on which form came up.
 */
import type { JobPay } from '../../src/app/core/jobs/job-record.ts';
import type { Dice } from './dice.ts';
import type { JobTypeId, OfferingId } from './masters.ts';

type Figures = Pick<
  JobPay,
  | 'billRate'
  | 'salary'
  | 'salaryMinimumBillRate'
  | 'hourlyRate'
  | 'hourlyLowBillRate'
  | 'hourlyHighBillRate'
  | 'weeklyRate'
  | 'weeklyPayRange'
  | 'hourlyPayRange'
>;

const dollars = (amount: number) => `$${amount.toLocaleString('en-US')}`;
const range = (low: number, high: number) => `${dollars(low)} - ${dollars(high)}`;

/** What an hour earns, from a new assistant to an anesthesiologist. */
const hourlyPay: Readonly<Record<OfferingId, readonly [low: number, high: number]>> = {
  NURSING: [44, 82],
  ALLIED: [40, 70],
  NONCLINICAL: [24, 48],
  ADVANCE_PRACTICE: [72, 118],
  PHYS_ADV_PRACTICE: [130, 260],
};
/**
 * Looked up by the label of the profession and preferred to the range of the career, which would
 * pay these two like other nurses.
 */
const payOfAssistants: Readonly<Record<string, readonly [low: number, high: number]>> = {
  'Licensed Practical Nurse': [32, 46],
  'Certified Nursing Assistant': [21, 31],
};

/** Facilities tell their pay in many ways: as ranges, as one figure, or not at all. */
export function payOf(
  dice: Dice,
  job: {
    readonly offeringId: OfferingId;
    readonly jobTypeId: JobTypeId;
    readonly profession: string;
    readonly scheduledHrsPerWeek: number;
  },
): { figures: Figures; weekly: number } {
  const { offeringId, jobTypeId, profession, scheduledHrsPerWeek: hours } = job;
  const hourly = dice.between(...(payOfAssistants[profession] ?? hourlyPay[offeringId]));
  // Decides between the forms: a provider's local job is paid as locums, but a travel job of
  // advanced practice still gets the contract forms.
  const provider = offeringId === 'PHYS_ADV_PRACTICE' || offeringId === 'ADVANCE_PRACTICE';
  const forms =
    jobTypeId === 'PERM'
      ? permanent(hourly, provider)
      : provider && jobTypeId === 'LOCAL'
        ? locums(hourly)
        : contract(hourly, hours);
  const figures = dice.pick(forms);
  // Who says nothing about the pay is found last by "highest pay" and by no wish for a weekly pay.
  const told = Object.keys(figures).length > 0 && figures.billRate !== 1;
  // At 60 an hour and 36 hours this is 2160, even if the figures show only a yearly salary.
  return { figures, weekly: told ? hourly * hours : 0 };
}

/**
 * The last form stands twice, so half of the contracts on average show plain figures without a
 * range. At 60 an hour for 36 hours the weekly range reads "$2,010 - $2,160".
 */
function contract(hourly: number, hours: number): readonly Figures[] {
  const weekly = hourly * hours;
  const weeklyPayRange = range(weekly - 150, weekly);
  return [
    { weeklyPayRange, weeklyRate: weekly, hourlyRate: hourly },
    { weeklyPayRange, hourlyPayRange: range(hourly - 4, hourly), weeklyRate: weekly },
    { weeklyRate: weekly, hourlyRate: hourly },
    { weeklyRate: weekly, hourlyRate: hourly },
  ];
}

function permanent(hourly: number, provider: boolean): readonly Figures[] {
  // Rounded to whole thousands: 60 an hour gives 124,800 and thus 125,000. The lower end below is
  // rounded the same way, to 104,000.
  const salary = Math.round((hourly * 2080) / 1000) * 1000;
  const yearly: readonly Figures[] = [
    { salary, salaryMinimumBillRate: Math.round(salary / 1200) * 1000 },
    { salary },
  ];
  // Providers always get a salary; only the longer list holds the empty form, which makes the
  // weekly amount 0.
  if (provider) return yearly;
  return [
    ...yearly,
    { salaryMinimumBillRate: salary },
    { hourlyLowBillRate: hourly - 8, hourlyHighBillRate: hourly },
    { hourlyHighBillRate: hourly },
    {},
  ];
}

/** A bill rate of 1 means that the pay is negotiable. */
const locums = (hourly: number): readonly Figures[] => [
  { billRate: 1 },
  { billRate: hourly + 40, hourlyRate: hourly },
  { billRate: hourly + 40, hourlyPayRange: range(hourly - 15, hourly) },
];
