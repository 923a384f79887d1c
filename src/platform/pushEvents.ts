/** Events on the app's bus: a push kit has a new token, and a message came. */
export const EVT_PUSH_TOKEN = 'merchantPushToken';
export const EVT_PUSH_MESSAGE = 'merchantPushMessage';

/** The tokens under which a phone's push kits can be reached. */
export interface CachedPushTokens {
  /** Of the phone maker's own kit. */
  vendorToken?: unknown;
  brandTypeHint?: unknown;
  isMiui?: unknown;
  isEmui?: unknown;
  getuiToken?: unknown;
  deviceType?: unknown;
}
