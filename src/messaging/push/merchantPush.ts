import { type PushToken, registerMpnsDevice, unregisterMpnsDevice } from '../../api/push/devices';
import type { CachedPushTokens } from '../../platform/pushEvents';
import { getCachedPushTokens } from '../../platform/pushModule';
import { createLatest } from '../../util/latest';
import { createSerialQueue } from '../../util/serialQueue';

const XIAOMI = 0;
const HUAWEI = 1;
const GETUI = 2;

/**
 * Where the phone's push kits reach it: the phone maker's own, and Getui. Both outlive a logout, and
 * are registered again for whoever logs in next.
 */
const tokens: { vendor?: PushToken; getui?: PushToken } = {};

/** Registrations run one after the other: the last one decides which shop this phone hears of. */
const inTurn = createSerialQueue();
const logouts = createLatest();

/** Registers this phone for the open shop. Never fails: whatever starts it next tries again. */
export async function syncMerchantPushRegistration(): Promise<void> {
  const isStillLoggedIn = logouts.watch();
  await rememberCached();
  await inTurn(async () => {
    if (isStillLoggedIn()) await Promise.all(known().map(registerMpnsDevice));
  });
}

/** A kit reports a token: registers it at once. */
export async function acceptPushToken(event: unknown): Promise<void> {
  const { token, brandType, deviceType } = Object(event);
  if (!token) return;
  const found = {
    token: String(token),
    brandType: numberOr(GETUI, brandType),
    deviceType: numberOr(0, deviceType),
  };
  remember(found);
  await inTurn(() => registerMpnsDevice(found));
}

/** Before the login is forgotten: nobody who finds the phone hears of the shop any more. */
export async function disconnectMerchantPushBeforeLogout(): Promise<void> {
  logouts.drop();
  await rememberCached();
  await inTurn(() => Promise.all(known().map(unregisterMpnsDevice)));
}

async function rememberCached(): Promise<void> {
  for (const token of readTokens(await getCachedPushTokens())) remember(token);
}

function remember(token: PushToken): void {
  tokens[token.brandType === GETUI ? 'getui' : 'vendor'] = token;
}

function known(): PushToken[] {
  return [tokens.vendor, tokens.getui].filter((token) => token !== undefined);
}

function readTokens(cached: CachedPushTokens): PushToken[] {
  const { vendorToken, getuiToken } = cached;
  const deviceType = numberOr(0, cached.deviceType);
  const brandType = brandOf(cached);
  return [
    ...(vendorToken && brandType !== undefined
      ? [{ token: String(vendorToken), brandType, deviceType }]
      : []),
    ...(getuiToken ? [{ token: String(getuiToken), brandType: GETUI, deviceType }] : []),
  ];
}

/** Without a brand nobody knows through which kit to reach the phone. */
function brandOf({ brandTypeHint, isMiui, isEmui }: CachedPushTokens): number | undefined {
  if (typeof brandTypeHint === 'number' && brandTypeHint >= 0) return brandTypeHint;
  if (isMiui) return XIAOMI;
  return isEmui ? HUAWEI : undefined;
}

function numberOr(otherwise: number, value: unknown): number {
  return typeof value === 'number' ? value : otherwise;
}
