/** A browser has no toast. */
export function showSystemToast(_text: string): boolean {
  return false;
}
