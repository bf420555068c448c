/** Writes an amount as "$1,234.50". */
export const dollars = new Intl.NumberFormat('en-US', { style: 'currency', currency: 'USD' });

const wholeDollars = new Intl.NumberFormat('en-US', {
  style: 'currency',
  currency: 'USD',
  maximumFractionDigits: 0,
});

/**
 * "$999.50", from a thousand on in whole thousands, "$85K". A text that holds no number comes back as it is.
 */
export function inThousands(amount: number | string | null | undefined): string {
  if (amount === '') return '';
  const text = String(amount ?? '').replace(/^\$/, '');
  const value = text.trim() === '' ? Number.NaN : Number(text);
  if (Number.isNaN(value)) {
    console.warn(`ThousandMaskPipe: Unable to transform data\n${String(amount)} is no number`);
    return String(amount ?? '');
  }
  if (value < 1000) return dollars.format(value);
  return `${wholeDollars.format(Math.trunc(value / 1000))}K`;
}
