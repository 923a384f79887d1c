import { textOf } from './text';

/** The whole number that a text begins with ("12.9" gives 12, "7kg" gives 7), or nothing. */
export function leadingInt(value: unknown): number | undefined {
  if (typeof value === 'number') return Number.isFinite(value) ? Math.trunc(value) : undefined;
  if (typeof value !== 'string') return undefined;
  const digits = /^\s*([+-]?\d+)/.exec(value)?.[1];
  return digits === undefined ? undefined : Number(digits);
}

/** A number, or a text that is a number as a whole; anything else, a blank text included, is nothing. */
export function toNumber(value: unknown): number | undefined {
  if (typeof value === 'string' && value.trim() === '') return undefined;
  if (typeof value !== 'number' && typeof value !== 'string') return undefined;
  const number = Number(value);
  return Number.isFinite(number) ? number : undefined;
}

/** Yuan with two decimals; what is no number counts as 0. */
export function money(value: unknown): string {
  return (toNumber(value) ?? 0).toFixed(2);
}

/** The number that a text begins with, thousands commas left out: "1,234.5元" gives 1234.5. */
export function leadingNumber(value: unknown): number | undefined {
  const number = Number.parseFloat(textOf(value).replaceAll(',', ''));
  return Number.isFinite(number) ? number : undefined;
}

/** The amount that a text begins with, with two decimals: "1,234.5元" gives "1234.50". */
export function leadingAmount(value: unknown): string | undefined {
  // Half a cent below zero is nothing, not "-0.00".
  return leadingNumber(value)
    ?.toFixed(2)
    .replace(/^-(0\.00)$/, '$1');
}
