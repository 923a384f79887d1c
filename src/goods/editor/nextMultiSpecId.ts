let count = 0;

/** Tells the entries of a dish's lists apart while the app runs. It is never sent. */
export function nextMultiSpecId(prefix: string): string {
  count += 1;
  return `${prefix}-${count}`;
}
