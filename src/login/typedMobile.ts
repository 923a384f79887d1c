import { digitsOnly } from '../util/text';
import { typedMobile as withinCountry } from '../util/typed';

const LENGTH = 11;

/** What a field keeps of a mobile number that was typed, or pasted with blanks, dashes and +86. */
export function typedMobile(text: string): string {
  return digitsOnly(withinCountry(text)).slice(0, LENGTH);
}

export function isWholeMobile(mobile: string): boolean {
  return mobile.length === LENGTH;
}
