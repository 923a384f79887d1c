/** The platform's notices are not connected yet, so none is unread. Never fails. */
export async function fetchMerchantNoticeUnreadCountResilient(): Promise<number> {
  return 0;
}
