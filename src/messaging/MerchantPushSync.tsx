/** Keeps the push registration in step while it is mounted. Push messages are not connected yet. */
export function MerchantPushSync(): null {
  return null;
}
