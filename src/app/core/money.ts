/**
 * Writes an amount as "$1,234.50". Made by hand, because the first `Intl.NumberFormat` holds up a phone for a
 * tenth of a second and more.
 */
export const dollars = { format: (amount: number): string => write(amount, 2) };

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
