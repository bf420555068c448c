import { type Amount, amountOf } from '@app/core/money';

export interface AmountBounds {
  /** Not set: 0, null or absent. */
  readonly minValue?: Amount;
  readonly maxValue?: Amount;
}

/** The bound that an amount breaks, and which one that is. No allowance at all is always possible. */
export function brokenBound(
  value: Amount,
  { minValue, maxValue }: AmountBounds,
): { readonly name: 'minimum' | 'maximum'; readonly value: number } | undefined {
  const [amount, least, most] = [amountOf(value), amountOf(minValue), amountOf(maxValue)];
  if (!amount) return undefined;
  if (least && amount < least) return { name: 'minimum', value: least };
  if (most && amount > most) return { name: 'maximum', value: most };
  return undefined;
}
