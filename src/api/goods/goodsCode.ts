import { idOf } from '../../util/id';
import { isBlank, textOf } from '../../util/text';

/** The code of a dish, of one of its specifications or of a category: text, with every digit. */
export function normalizeSkuCodeFromApi(value: unknown): string | undefined {
  return textOf(idOf(value)) || undefined;
}

/** A code as the goods service takes it: a JSON number up to 15 digits, text beyond. */
export function wireCode(code: string): string | number {
  const number = Number(code);
  // "0012" stays text as well: it is not the code 12.
  return code.length < 16 && String(number) === code && Number.isFinite(number) ? number : code;
}

/** Some services write 0 where there is no code. */
export function isCode(code: string | undefined): code is string {
  return !isBlank(code) && Number(code) !== 0;
}
