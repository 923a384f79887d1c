import { plainText } from '../../util/text';
import { typedAmount } from '../../util/typed';

/** As `typedAmount`, to reckon with: yuan or percent. */
export function typedNumber(text: string): number | undefined {
  const amount = typedAmount(text);
  return amount === undefined ? undefined : Number(amount);
}

/** A saved number as it may be typed: a service that reckons with fractions tells 8.1 as 8.100000000000001. */
export function savedNumber(value: unknown): string {
  return typeof value === 'number'
    ? String(Number(value.toFixed(2)))
    : (plainText(value)?.trim() ?? '');
}
