import { calculateHourlyEquivalent, isProvider } from '@app/core/calculations';
import { isProviderLocumsWithBillRateOne } from '@app/core/jobs/job-pay-rules';
import { type Amount, amountOf, dollars, inThousands } from '@app/core/money';
import { JobType } from '@app/core/options';
import type { SubmittalCard } from '../submittal-records';

type Pay = Partial<SubmittalCard>;

/** The pay is a matter of talks. */
function isHidePayDetails({ offeringId, jobTypeId, billRate }: Pay): boolean {
  return isProviderLocumsWithBillRateOne(offeringId, jobTypeId, billRate);
}

/** As "$30.00 - $40.00/HR" or "$200K - $250K/YR". */
function staffPayRange(card: Pay): string {
  const isStaff = card.jobTypeId === JobType.Staff;
  if (isHidePayDetails(card)) return 'Negotiable';
  return payText(card, isStaff) || (isStaff ? 'Negotiable' : '');
}

function payText(card: Pay, isStaff: boolean): string {
  const yearly = range(inThousands, '/YR', card.salaryMinimumBillRate, card.salary);
  const hourly = range(dollars.format, '/HR', card.hourlyLowBillRate, card.hourlyHighBillRate);
  if (isStaff && isProvider(card.offeringId)) return yearly;
  if (isStaff && card.offeringId === 'NONCLINICAL') return yearly || hourly;
  return hourly || hourlyEquivalent(card);
}

function hourlyEquivalent({ salaryMinimumBillRate, salary, scheduledHours = '' }: Pay): string {
  const ends = [salaryMinimumBillRate, salary].map((yearly) =>
    calculateHourlyEquivalent(scheduledHours, amountOf(yearly)),
  );
  return range(dollars.format, '/HR', ...ends);
}

/** "low - high", or the one that is set. */
function range(
  format: (amount: Amount) => string,
  unit: string,
  ...ends: readonly Amount[]
): string {
  const text = ends.filter((end) => amountOf(end)).map(format);
  return text.length > 0 ? text.join(' - ') + unit : '';
}

/** What a card tells of the pay, one line each; a nurse's contract tells nothing here. */
export function payLines(card: Pay): readonly string[] {
  const { offeringId, jobTypeId, weeklyRate, hourlyPayRange, hourlyRate } = card;
  const isHidden = isHidePayDetails(card);
  const isOfProvider = isProvider(offeringId);
  const hourly = hourlyPayRange || range(dollars.format, '', hourlyRate);
  return [
    isOfProvider && jobTypeId === JobType.Travel && range(dollars.format, '/WK', weeklyRate),
    (jobTypeId === JobType.Staff || isHidden) && staffPayRange(card),
    isOfProvider && !isHidden && hourly && `${hourly}/HR`,
  ].filter((line): line is string => Boolean(line));
}
