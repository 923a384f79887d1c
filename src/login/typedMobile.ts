import { digitsOnly } from '../util/text';

const LENGTH = 11;

/** What a field keeps of a mobile number that was typed, or pasted with blanks and dashes. */
export function typedMobile(text: string): string {
  return digitsOnly(text).slice(0, LENGTH);
}

export function isWholeMobile(mobile: string): boolean {
  return mobile.length === LENGTH;
}
