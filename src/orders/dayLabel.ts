import { digitsOnly } from '../util/text';

/** "3.7" for the 7th of March, from either form of a day. */
export function dayLabel(day: string): string {
  const digits = digitsOnly(day);
  return `${Number(digits.slice(4, 6))}.${Number(digits.slice(6, 8))}`;
}
