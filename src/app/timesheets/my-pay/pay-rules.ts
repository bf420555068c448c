import type { PayStatement } from './pay-statements';

/** One part of the gross pay. */
export interface PayShare {
  readonly label: string;
  /** Rounded to two decimals. */
  readonly percent: number;
  readonly colour: string;
}

export function getPercentage(part: number | null | undefined, gross: number | null | undefined) {
  return part && gross ? Math.round((10_000 * part) / gross) / 100 : 0;
}

export function payShares(statement: PayStatement): readonly PayShare[] {
  const { takeHome, deduction, taxes, gross } = statement;
  return [
    { label: 'Take Home', percent: getPercentage(takeHome, gross), colour: '#3BAA50' },
    { label: 'Deductions', percent: getPercentage(deduction, gross), colour: '#6624ED' },
    { label: 'Taxes', percent: getPercentage(taxes, gross), colour: '#5F92FF' },
  ];
}

export const monthNames = 'Jan Feb Mar Apr May Jun Jul Aug Sep Oct Nov Dec'.split(' ');

/** Of one year; 1 to 12. */
export interface StatementMonth {
  readonly month: number;
  readonly year: number;
}

export const monthTitle = ({ month, year }: StatementMonth) => `${monthNames[month - 1]} ${year}`;
