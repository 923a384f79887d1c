/** A page that is not served securely has no clipboard, and a user may forbid it. */
export async function copyStringSafe(text: string): Promise<boolean> {
  try {
    await navigator.clipboard.writeText(text);
    return true;
  } catch {
    return false;
  }
}
