/** As the platform sends amounts: a number, a text, or nothing. */
export type Amount = number | string | null | undefined;

export interface AmountBounds {
  /** Not set: 0, null or absent. */
  readonly minValue?: Amount;
  readonly maxValue?: Amount;
}

/** None where the value holds no number. */
export function toAmount(value: Amount): number | null {
  const amount = Number.parseFloat(String(value ?? ''));
  return Number.isNaN(amount) ? null : amount;
}

/** The bound that an amount breaks, and which one that is. No allowance at all is always possible. */
export function brokenBound(
  value: Amount,
  { minValue, maxValue }: AmountBounds,
): { readonly name: 'minimum' | 'maximum'; readonly value: number } | undefined {
  const [amount, least, most] = [toAmount(value), toAmount(minValue), toAmount(maxValue)];
  if (!amount) return undefined;
  if (least && amount < least) return { name: 'minimum', value: least };
  if (most && amount > most) return { name: 'maximum', value: most };
  return undefined;
}
