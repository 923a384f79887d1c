/** A browser has no native side: the stored consent is the only one. */
export async function readNativeConsent(): Promise<boolean> {
  return false;
}

export async function recordNativeConsent(): Promise<void> {}
