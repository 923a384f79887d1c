import { typedAmount } from '../../util/typed';

/** As `typedAmount`, to reckon with: yuan or percent. */
export function typedNumber(text: string): number | undefined {
  const amount = typedAmount(text);
  return amount === undefined ? undefined : Number(amount);
}
