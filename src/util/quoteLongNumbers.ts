/** More digits than a number keeps: a whole literal of more than 15 characters, outside strings. */
const LONG_NUMBER = /(?=[-+.\deE]{16})-?(?:0|[1-9]\d*)(?:\.\d+)?(?:[eE][-+]?\d+)?(?![-+.\deE])/g;

/** Most answers have none, and are spared the rest. A text can look like one here. */
const MAY_HOLD_LONG_NUMBER = /(?:^|[:,[\s])[-\d][-+.\deE]{15}/;

/** Puts quotes around every long number of a JSON text, so that parsing leaves it as text. */
export function quoteLongNumbers(json: string): string {
  return quoteNumbers(json, () => true);
}

/** Puts quotes around those whole numbers only whose last digits parsing would lose. */
export function quoteLongIds(json: string): string {
  return quoteNumbers(json, (literal) => {
    return /^-?\d+$/.test(literal) && !Number.isSafeInteger(Number(literal));
  });
}

/**
 * Skips from string to string and looks only at gaps in which a long number has room, because
 * whole menus pass through here.
 */
function quoteNumbers(json: string, isQuoted: (literal: string) => boolean): string {
  if (!MAY_HOLD_LONG_NUMBER.test(json)) return json;
  const quote = (literal: string) => (isQuoted(literal) ? `"${literal}"` : literal);
  let quoted = '';
  let copied = 0;
  let position = 0;
  while (position < json.length) {
    const textStart = json.indexOf('"', position);
    const gapEnd = textStart < 0 ? json.length : textStart;
    if (gapEnd - position > 15) {
      const gap = json.slice(position, gapEnd);
      quoted += json.slice(copied, position) + gap.replace(LONG_NUMBER, quote);
      copied = gapEnd;
    }
    position = stringEnd(json, gapEnd);
  }
  return quoted + json.slice(copied);
}

function stringEnd(json: string, openingQuote: number): number {
  let quote = json.indexOf('"', openingQuote + 1);
  while (quote > 0 && isEscaped(json, quote)) quote = json.indexOf('"', quote + 1);
  return quote < 0 ? json.length : quote + 1;
}

function isEscaped(json: string, index: number): boolean {
  let backslashes = 0;
  while (json[index - backslashes - 1] === '\\') backslashes += 1;
  return backslashes % 2 === 1;
}
