/**
 * Push messages are not connected yet: nothing starts a push kit and no push token is ever stored,
 * so there is none to take back at a logout.
 */
export async function initAndroidPushSdksAfterPrivacy(): Promise<void> {}

export async function disconnectMerchantPushBeforeLogout(): Promise<void> {}
