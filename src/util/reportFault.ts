/** A fault in our own code: whoever works on it reads it, a merchant's phone stays silent. */
export function reportFault(fault: unknown): void {
  // biome-ignore lint/suspicious/noConsole: the one place that writes there, and only while developing.
  if (__DEV__) console.error(fault);
}
