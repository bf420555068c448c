import { formatDate } from '@app/core/calculations';

/**
 * When a record was last changed, as its list says it. That is a moment, and no day: what was saved on the evening of
 * December 31 is of January in Greenwich.
 */
export function updatedLine(moment: string | null | undefined): string[] {
  const month = formatDate(moment, 'MM/YYYY');
  return month ? [`Updated ${month}`] : [];
}
