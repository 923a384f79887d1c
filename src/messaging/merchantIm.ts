/** The chat with customers is not connected yet: no session, no conversations, nothing unread. */
export async function bootstrapMerchantImAfterLogin(): Promise<void> {}

export async function logoutMerchantIm(): Promise<void> {}

export async function getMerchantImTotalUnread(): Promise<number> {
  return 0;
}

/** Tells the unread total at once and on every change; the returned function ends it. */
export function subscribeMerchantImUnread(listener: (total: number) => void): () => void {
  listener(0);
  return () => {};
}

/** Loads the conversations again soon: something about them changed. */
export function requestMerchantImConversationsRefresh(): void {}

/** The services moved to other hosts. */
export async function resetMerchantImForDomainChange(): Promise<void> {}
