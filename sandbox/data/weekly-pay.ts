import type { CustomPayPackageDTO } from '../../src/app/core/preference/job-preference.ts';
import type { JobPayDetails } from '../../src/app/jobs/job-pay-package.ts';
import type { Job } from './jobs.ts';
import { payPackageOptions, weeklyCosts } from './pay-package.ts';

/** Hours of a shift, and shifts of a week. */
interface Week {
  readonly hours: number;
  readonly shifts: number;
}

/** Shifts last 12 hours; who works 40 hours comes on five days. */
export const weekOf = ({ scheduledHrsPerWeek: hours }: Job): Week =>
  hours === 40 ? { hours: 8, shifts: 5 } : { hours: 12, shifts: hours / 12 };

/** California pays long days better, other states only long weeks. */
export function hoursOf(week: Week, stateCode: string) {
  const scheduled = week.hours * week.shifts;
  const isDaily = stateCode === 'CA';
  const above = (hours: number) => Math.max(week.hours - hours, 0) * week.shifts;
  const [long, longest] = isDaily ? [above(8) - above(12), above(12)] : [0, 0];
  const regular = Math.min(scheduled - long - longest, 40);
  return {
    scheduledHrs_1: scheduled,
    regularHrs_1: regular,
    greaterThanEightHrs_1: long,
    greaterThanTenHrs_1: 0,
    greaterThanTwelveHrs_1: longest,
    greaterThanFourtyHrs_1: scheduled - long - longest - regular,
  };
}

export const overtimeRates = (rate: number) => ({
  greaterThanEightPayRate: rate * 1.5,
  greaterThanTenPayRate: rate * 1.5,
  greaterThanTwelvePayRate: rate * 2,
  greaterThanFourtyPayRate: rate * 1.5,
});

/** Down to a quarter of a dollar, so that weeks come out in whole dollars. */
const quarters = (amount: number) => Math.floor(amount * 4) / 4;
const cents = (amount: number) => Math.round(amount * 100) / 100;

/** Of what the job pays, these parts come tax-free; housing that is provided has its price. */
const taxFree: Readonly<Record<string, { lodging: number; meals: number; kept: number }>> = {
  STIPEND: { lodging: 0.3, meals: 0.12, kept: 1 },
  HOTEL: { lodging: 0, meals: 0.12, kept: 0.72 },
  APARTMENT: { lodging: 0, meals: 0.12, kept: 0.75 },
  NONE: { lodging: 0, meals: 0, kept: 0.95 },
};

/** The figures of one package. Benefits and the travel allowance are paid out of the same sum. */
export function payDetailsOf(job: Job, wanted: CustomPayPackageDTO): JobPayDetails {
  const housing = wanted.dealSheetHousingTypeId ?? 'STIPEND';
  const { lodging, meals, kept } = taxFree[housing] ?? { lodging: 0, meals: 0, kept: 1 };
  const hours = hoursOf(weekOf(job), job.stateCode);
  const { scheduledHrs_1: scheduled, regularHrs_1: regular } = hours;
  const weekly = cents((job.weekly || scheduled * 52) * kept - costsOf(job, wanted));
  const hourlyLodging = quarters((weekly * lodging) / regular);
  const paidHours = regular + (scheduled - regular) * 1.5;
  const rate = quarters((weekly * (1 - meals) - hourlyLodging * regular) / paidHours);
  const taxable = rate * paidHours;
  const lodgingAmount = hourlyLodging * regular;
  // What is left by rounding goes to the meals.
  const mealAmount = meals ? cents(weekly - taxable - lodgingAmount) : 0;
  const gross = taxable + lodgingAmount + mealAmount;
  const taxes = taxable * (payPackageOptions.takeHomePercentage / 100);
  return {
    dealSheetHousingTypeId: housing,
    benefitIds: wanted.benefitIds ?? [],
    totalAmount: wanted.totalAmount ?? 0,
    takeHomePercentage: payPackageOptions.takeHomePercentage,
    ...hours,
    regularPayRate: rate,
    ...overtimeRates(rate),
    hourlyRate: cents(gross / scheduled),
    hourlyLodging_1: hourlyLodging,
    hourlyMIE_1: cents(mealAmount / regular),
    lodgingAmount,
    mealAmount,
    weeklyPreTaxRevenue_1: gross,
    weeklyTakeHomeTaxRevenue_1: cents(gross - taxes),
    salary: job.salary,
  };
}

function costsOf(
  { contractWeeks = 13 }: Job,
  { benefitIds = [], totalAmount }: CustomPayPackageDTO,
) {
  const benefits = benefitIds.reduce((sum, id) => sum + (weeklyCosts[id] ?? 0), 0);
  return benefits + Number(totalAmount ?? 0) / contractWeeks;
}
