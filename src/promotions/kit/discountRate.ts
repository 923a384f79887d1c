import { leadingNumber } from '../../util/numbers';

/** What is left of a price, as it is called in shops: 85 percent is "8.50折". */
export function discountRate(percent: unknown): string | undefined {
  const left = leadingNumber(percent) ?? 0;
  return left > 0 ? `${(Math.round(left * 10) / 100).toFixed(2)}折` : undefined;
}
