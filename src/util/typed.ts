import { digitsOnly } from './text';

/**
 * What somebody typed, as it is sent. Thumbs, a Chinese keyboard and the clipboard write one number in
 * many ways; what can't be read for sure is no number, and the form says so. A field keeps the text as it
 * was typed, and the save reads it once.
 *
 * Answers of the services are read by `numbers.ts`, which takes a number out of any text.
 */

/** Yuan, a weight, a percentage: "1,234.50", "１２。5", "12.". Undefined unless it has at most two decimals. */
export function typedAmount(text: string): string | undefined {
  const plain = withoutThousands(ordinary(text)).replace(/\.$/, '');
  return /^\d+(\.\d{1,2})?$/.test(plain) ? withoutLeadingZeros(plain) : undefined;
}

/** A whole number: "1,000", "２０". */
export function typedCount(text: string): number | undefined {
  const plain = withoutThousands(ordinary(text));
  return /^\d{1,15}$/.test(plain) ? Number(plain) : undefined;
}

/** Degrees of a place, with as many decimals as one has. They may lie south of the equator. */
export function typedDegrees(text: string): string | undefined {
  const plain = ordinary(text);
  return /^-?\d{1,3}(\.\d+)?$/.test(plain) ? plain : undefined;
}

/** A mobile number as it is called within the country: "+86 138-0013-8000" gives "13800138000". */
export function typedMobile(text: string): string {
  const plain = typedCode(text).replace(/[-()]/g, '');
  return plain.replace(/^(\+|00)?86(?=1\d{10}$)/, '');
}

/** A name, or other words. */
export function typedWords(text: string): string {
  return text.trim();
}

/** A bank card, an account or the number of a machine: blanks and line breaks don't belong to it. */
export function typedCode(text: string): string {
  return ordinary(text).replace(/\s/g, '');
}

/** A number of which each digit counts, as that of an order or a table: "１２ 号" gives "12". */
export function typedDigits(text: string): string {
  return digitsOnly(ordinary(text));
}

/** Where money is paid to: a card, or an account of a company. Undefined unless it is a number. */
export function typedBankAccount(text: string): string | undefined {
  const plain = typedCode(text).replaceAll('-', '');
  return /^\d{8,32}$/.test(plain) ? plain : undefined;
}

/**
 * What nobody touched goes back as it came, whatever it is: "027-87541234、13800138000" is no single phone,
 * and "免费" may be a fee of long ago.
 */
export function unlessSame<Value>(
  text: string,
  opened: string | undefined,
  read: (typed: string) => Value,
): Value | string {
  return text === opened ? text : read(text);
}

/** Full-width characters count as ordinary ones. What the clipboard hides between them is gone. */
function ordinary(text: string): string {
  return text
    .normalize('NFKC')
    .replaceAll('。', '.')
    .replace(/[\u200b-\u200f\u202a-\u202e\u2060-\u2069\ufeff]/g, '')
    .trim();
}

/** A comma means thousands, or nothing that can be read. */
function withoutThousands(text: string): string {
  return /^\d{1,3}(,\d{3})+(\.|$)/.test(text) ? text.replaceAll(',', '') : text;
}

function withoutLeadingZeros(number: string): string {
  return number.replace(/^0+(?=\d)/, '');
}
