/** The text form of a value; null and absent values give the empty text. */
export function textOf(value: unknown): string {
  return value === null || value === undefined ? '' : String(value);
}

/** The text form of a text, a number or a boolean; a record or a list has none. */
export function plainText(value: unknown): string | undefined {
  return ['string', 'number', 'boolean'].includes(typeof value) ? String(value) : undefined;
}

export function isBlank(value: unknown): boolean {
  return textOf(value).trim() === '';
}

/** The beginning of a text. An emoji at the cut is left out, not halved. */
export function cutText(text: string, length: number): string {
  return text.slice(0, length).replace(/[\uD800-\uDBFF]$/, '');
}

/** How long a field lets its text become. A phone would cut what is longer already, as if it were typed. */
export function lengthLimit(limit: number | undefined, text = ''): number | undefined {
  return limit && Math.max(limit, text.length);
}

/** No line ends at a hyphen or a star, as within a day, between begin and end of a span, or in "米饭*2". */
export function unbroken(text: string): string {
  return text.replace(/[-*]/g, '\u2060$&\u2060');
}

/** So many Chinese characters always fit on a line. */
const SURE_LINE = 12;

/** No line ends within a Chinese phrase, only after its sign, unless the phrase needs two lines itself. */
export function brokenAfterSigns(text: string): string {
  if (text.length <= SURE_LINE) return text;
  return text.replace(/[\u4e00-\u9fff]{2,}/g, (phrase) =>
    phrase.length > SURE_LINE ? phrase : [...phrase].join('\u2060'),
  );
}

/** A long number that needs two lines goes on below from its middle. */
export function halved(number: string): string {
  const middle = Math.ceil(number.length / 2);
  return `${number.slice(0, middle)}\u200b${number.slice(middle)}`;
}

/** The other spelling of a name: "bankId" gives "bank_id". */
export function snakeCase(name: string): string {
  return name.replace(/[A-Z]/g, (letter) => `_${letter.toLowerCase()}`);
}

/** Whether a text is the address of a web page or of a picture there. */
export function isRemoteHttpUrl(text: string): boolean {
  return /^https?:\/\//i.test(text.trim());
}

export function digitsOnly(text: string): string {
  return text.replace(/\D/g, '');
}

/** A mobile number as the platform knows it: eleven digits, the first a 1. */
export function isCnMobile11(value: unknown): boolean {
  return /^1\d{10}$/.test(textOf(value).trim());
}
