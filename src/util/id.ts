/**
 * An id as a service sent it: a text without blanks at its ends, or a number. Anything else is
 * none. So is a number too long for JavaScript: its last digits are lost, and it would name
 * somebody else's order.
 */
export function idOf(value: unknown): string | number | undefined {
  if (typeof value === 'string') return value.trim() || undefined;
  const isKept = typeof value === 'number' && value >= 0 && value <= Number.MAX_SAFE_INTEGER;
  return isKept ? value : undefined;
}

/** As `idOf`, where 0 stands for "none". */
export function idUnlessZero(value: unknown): string | number | undefined {
  const id = idOf(value);
  return id === 0 || id === '0' ? undefined : id;
}
