const ESCAPED_BY_US = /[!'()~]/g;
const EMOJI_OR_HALF = /[\uD800-\uDBFF][\uDC00-\uDFFF]|[\uD800-\uDFFF]/g;

/**
 * Percent-encodes a text as UTF-8, leaving only letters, digits and "-", "_", ".", "*" as they
 * are: what the services expect of a query and, with "+" for a space, of a form.
 */
export function percentEncode(text: string): string {
  return encodeURIComponent(withoutHalves(text)).replace(
    ESCAPED_BY_US,
    (character) => `%${character.charCodeAt(0).toString(16).toUpperCase()}`,
  );
}

/** A field's length limit may cut an emoji in two, and no UTF-8 can hold the half. */
function withoutHalves(text: string): string {
  return text.replace(EMOJI_OR_HALF, (found) => (found.length === 1 ? '\uFFFD' : found));
}

/** A form body; fields without a value are left out. */
export function formEncode(fields: Readonly<Record<string, unknown>>): string {
  return Object.entries(fields)
    .filter(([, value]) => value !== undefined && value !== null)
    .map(([name, value]) => `${formPart(name)}=${formPart(String(value))}`)
    .join('&');
}

function formPart(text: string): string {
  return percentEncode(text).replace(/%20/g, '+');
}
