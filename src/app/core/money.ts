/** As the platform writes it: 1234.5, "1234.50" or "$1,234.50". */
export type Amount = number | string | null | undefined;

/** The number in an amount; none where it holds no number. */
export function amountOf(amount: Amount): number | undefined {
  const text = String(amount ?? '').replace(/[$,\s]/g, '');
  const value = text ? Number(text) : Number.NaN;
  return Number.isFinite(value) ? value : undefined;
}

/**
 * Writes an amount as "$1,234.50", and nothing for what is none. Made by hand, because the first `Intl.NumberFormat`
 * holds up a phone for a tenth of a second and more.
 */
export const dollars = {
  format: (amount: Amount): string => {
    const value = amountOf(amount);
    return value === undefined ? '' : write(value, 2);
  },
};

/**
 * "$999.50", from a thousand on in whole thousands, "$85K". A text that holds no number comes back as it is.
 */
export function inThousands(amount: Amount): string {
  if (amount === '') return '';
  const value = amountOf(amount);
  if (value === undefined) {
    console.warn(`ThousandMaskPipe: Unable to transform data\n${String(amount)} is no number`);
    return String(amount ?? '');
  }
  if (value < 1000) return dollars.format(value);
  return `${write(Math.trunc(value / 1000), 0)}K`;
}

function write(amount: number, decimals: number): string {
  // Moved as text: as a product, 1.005 would lie below the half cent. What is left of a difference, like
  // 5.5e-17, is written with an exponent already.
  const size = Math.abs(amount) < 1e-6 ? 0 : Math.abs(amount);
  const cents = Math.round(Number(`${size}e${decimals}`));
  const digits = String(cents).padStart(decimals + 1, '0');
  const whole = digits.slice(0, digits.length - decimals).replace(/\B(?=(\d{3})+$)/g, ',');
  const part = decimals > 0 ? `.${digits.slice(-decimals)}` : '';
  return `${amount < 0 && cents > 0 ? '-' : ''}$${whole}${part}`;
}
