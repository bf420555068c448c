/*
 * Makes up a candidate's weekly pay statements, dated back from today. Weeks without work are
 * dropped first; each remaining week then gets hours and a gross amount, from which the deductions
 * and the take-home pay follow.
 */
import type { PayStatement } from '../../src/app/timesheets/my-pay/pay-statements.ts';
import { day } from './dates.ts';
import { Dice } from './dice.ts';

/** One a week, on Fridays, newest first; now and then a week was free. */
export function payStatementsOf(candidateId: number, weeks: number): PayStatement[] {
  // Days from today to the Friday of last week, weeks starting on Sunday: on a Wednesday 5 - 3 - 7
  // = -5, on a Saturday -8. It is never later than two days ago, so no statement lies in the
  // future.
  const friday = 5 - new Date().getDay() - 7;
  const dice = new Dice(candidateId);
  const weeksAgo = Array.from({ length: weeks }, (_, index) => index);
  return weeksAgo
    .filter(() => !dice.chance(12))
    .map((ago) => {
      const hours = dice.pick([36, 36, 36, 40, 48, 12.5]);
      const gross = round(hours * dice.between(52, 64));
      const taxes = round(gross * 0.218);
      const deduction = round(gross * 0.0465);
      return {
        id: candidateId * 1000 + weeks - ago,
        payDate: day(friday - 7 * ago),
        ...{ hours, gross, taxes, deduction },
        takeHome: round(gross - taxes - deduction),
      };
    });
}

const round = (dollars: number) => Math.round(dollars * 100) / 100;
