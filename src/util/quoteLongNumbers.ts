/** More digits than a number keeps: a whole literal of more than 15 characters, outside strings. */
const LONG_NUMBER = /(?=[-+.\deE]{16})-?(?:0|[1-9]\d*)(?:\.\d+)?(?:[eE][-+]?\d+)?(?![-+.\deE])/g;

/**
 * Puts quotes around the long numbers of a JSON text, so that parsing keeps 64-bit ids whole.
 * Skips from string to string and looks only at gaps in which a long number has room, because
 * whole menus pass through here.
 */
export function quoteLongNumbers(json: string): string {
  let quoted = '';
  let copied = 0;
  let position = 0;
  while (position < json.length) {
    const quote = json.indexOf('"', position);
    const gapEnd = quote < 0 ? json.length : quote;
    if (gapEnd - position > 15) {
      const gap = json.slice(position, gapEnd);
      quoted += json.slice(copied, position) + gap.replace(LONG_NUMBER, '"$&"');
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
