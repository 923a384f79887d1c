import { createEvent } from './eventBus';

/** A push kit has a new token. */
export const pushTokenCame = createEvent<[token: unknown]>('merchantPushToken');
export const pushMessageCame = createEvent<[message: unknown]>('merchantPushMessage');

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
