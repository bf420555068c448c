import { type Amount, amountOf } from '@app/core/money';
import type { JobPayDetails, JobPayDetailsMaster, OvertimeRates } from '../job-pay-package';
import { ALL_TAXED, type PackageChoice } from './package-rules';

/** US dollars an hour, the hours of a week, and what they make together. */
interface HourlyPay {
  readonly rate: number;
  readonly hours: number;
  readonly total: number;
}

interface Overtime extends HourlyPay {
  /** Hours a day, or 40 a week. */
  readonly above: 8 | 10 | 12 | 40;
}

/** What a week of one job earns. */
export interface WeeklyPay {
  readonly taxable: HourlyPay;
  readonly overtime: readonly Overtime[];
  readonly lodging: HourlyPay;
  /** Meals and incidentals. */
  readonly meals: HourlyPay;
  readonly gross: HourlyPay;
}

/** One row of a pay breakdown. */
export interface PayLine {
  readonly label: string;
  /** Shown as "$45.50/hr x 36hr" where the amount comes by the hour. */
  readonly rate?: number;
  readonly hours?: number;
  readonly amount: number;
  /** What the others make together. */
  readonly isTotal?: boolean;
}

/** The platform's figures; what it leaves to us is rounded to whole dollars. */
export function weeklyPay(figures: JobPayDetails): WeeklyPay {
  const scheduled = figure(figures.scheduledHrs_1);
  const hours = figure(figures.regularHrs_1) || scheduled;
  return {
    taxable: rounded(pay(figures.regularPayRate, hours)),
    overtime: [
      {
        above: 8,
        ...rounded(pay(figures.greaterThanEightPayRate, figures.greaterThanEightHrs_1)),
      },
      {
        above: 40,
        ...rounded(pay(figures.greaterThanFourtyPayRate, figures.greaterThanFourtyHrs_1)),
      },
    ],
    lodging: { rate: figure(figures.hourlyLodging_1), hours, total: figure(figures.lodgingAmount) },
    meals: { rate: figure(figures.hourlyMIE_1), hours, total: figure(figures.mealAmount) },
    gross: {
      rate: figure(figures.hourlyRate),
      hours: scheduled,
      total: figure(figures.weeklyPreTaxRevenue_1),
    },
  };
}

/** The same job with another week: only the hours and what they earn change, to the cent. */
export function estimatedPay(job: WeeklyPay, week: JobPayDetails, rates: OvertimeRates): WeeklyPay {
  const scheduled = figure(week.scheduledHrs_1);
  const taxable = pay(job.taxable.rate, figure(week.regularHrs_1) || scheduled);
  const overtime: readonly Overtime[] = [
    { above: 8, ...pay(rates.greaterThanEightPayRate, week.greaterThanEightHrs_1) },
    { above: 10, ...pay(rates.greaterThanTenPayRate, week.greaterThanTenHrs_1) },
    { above: 12, ...pay(rates.greaterThanTwelvePayRate, week.greaterThanTwelveHrs_1) },
    { above: 40, ...pay(rates.greaterThanFourtyPayRate, week.greaterThanFourtyHrs_1) },
  ];
  const parts = [taxable, ...overtime, job.lodging, job.meals];
  const total = parts.reduce((sum, part) => sum + part.total, 0);
  return { ...job, taxable, overtime, gross: { ...job.gross, hours: scheduled, total } };
}

/** The breakdown of a job's pay details. */
export function breakdown(
  figures: JobPayDetails,
  { housing, travelAmount }: PackageChoice,
  master: JobPayDetailsMaster,
): readonly PayLine[] {
  const { taxable, overtime, lodging, meals, gross } = weeklyPay(figures);
  const isShown = ({ above }: Overtime) =>
    above === 8 ? master.displayGreaterThanEightPayRate : master.displayGreaterThanFourtyPayRate;
  const hasMeals = meals.total && meals.rate && gross.hours && housing !== ALL_TAXED;
  return [
    ...(taxable.rate ? [hourly('Taxable Pay Rate:', taxable)] : []),
    ...overtime.filter((each) => each.total && isShown(each)).map(overtimeLine),
    hourly('Non-Taxable Lodging Stipend:', lodging),
    ...(hasMeals ? [hourly('Non-Taxable M&IE Stipend:', meals)] : []),
    ...(travelAmount ? [{ label: 'Travel Allowance:', amount: travelAmount }] : []),
    ...(gross.total ? [{ ...hourly('Gross Weekly Compensation:', gross), isTotal: true }] : []),
  ];
}

/** Of a staff job. */
export function salaryLines({ salary }: JobPayDetails = {}): readonly PayLine[] {
  return salary ? [{ label: 'Salary', amount: salary }] : [];
}

/** The same as an estimate: it tells only what earns something. */
export function estimate(
  { taxable, overtime, lodging, meals, gross }: WeeklyPay,
  housing: string | null | undefined,
): readonly PayLine[] {
  return [
    ...(taxable.rate ? [hourly('Taxable Pay Rate:', taxable)] : []),
    ...overtime.filter((each) => each.total).map(overtimeLine),
    { label: 'Non-Taxable Lodging Stipend:', amount: lodging.total },
    { label: 'Non-Taxable M&IE Stipend:', amount: housing === ALL_TAXED ? 0 : meals.total },
    { label: 'Estimated Weekly Compensation:', amount: gross.total, isTotal: true },
  ].filter(({ amount }) => amount !== 0);
}

/** What the platform leaves out, or sends as null, earns nothing. */
const figure = (amount: Amount): number => amountOf(amount) ?? 0;

function pay(rate: Amount, hours: Amount): HourlyPay {
  return { rate: figure(rate), hours: figure(hours), total: figure(rate) * figure(hours) };
}

const rounded = (part: HourlyPay): HourlyPay => ({ ...part, total: Math.round(part.total) });

const hourly = (label: string, { rate, hours, total }: HourlyPay): PayLine => ({
  label,
  rate,
  hours,
  amount: total,
});
const overtimeLine = (part: Overtime) => hourly(`Overtime >${part.above} Hours Pay Rate:`, part);
