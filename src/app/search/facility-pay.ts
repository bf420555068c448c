import type { PayLine } from '@app/core/jobs/job-pay-lines';
import { dollars } from '@app/core/money';
import type { ClientShiftSummary } from './facility-records';

type ShiftPay = Pick<
  ClientShiftSummary,
  'minRate' | 'maxRate' | 'minShiftPay' | 'maxShiftPay' | 'regularPayRateRange'
>;

/** What a shift and an hour earn at a facility. */
export function facilityPay(facility: ShiftPay): readonly PayLine[] {
  return [
    { amount: shiftPay(facility), unit: '' },
    { amount: hourlyPay(facility), unit: '/HR' },
  ].filter((line) => line.amount);
}

/** Shifts that pay alike at different rates, or the other way round, tell nothing sure. */
function shiftPay({ minRate, maxRate, minShiftPay, maxShiftPay }: ShiftPay): string {
  if (!minRate || !minShiftPay || !maxShiftPay) return '';
  if ((minRate === maxRate) !== (minShiftPay === maxShiftPay)) return '';
  return range(minShiftPay, maxShiftPay);
}

function hourlyPay({ regularPayRateRange, minRate, maxRate }: ShiftPay): string {
  return regularPayRateRange || (minRate ? range(minRate, Math.max(minRate, maxRate ?? 0)) : '');
}

function range(low: number, high: number): string {
  return low === high ? dollars.format(low) : `${dollars.format(low)} - ${dollars.format(high)}`;
}
