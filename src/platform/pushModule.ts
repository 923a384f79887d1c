import { NativeModules } from 'react-native';
import type { CachedPushTokens } from './pushEvents';

interface PushModule {
  initPushSdks?(): Promise<unknown>;
  getCachedPushTokens?(): Promise<CachedPushTokens | null | undefined>;
}

/** Without one, nobody tells this phone what happens on others. */
export function hasPushKit(): boolean {
  return Boolean(pushModule());
}

/** Starts the push kits. The module, and each of its calls, may be missing or fail. */
export async function initPushSdks(): Promise<void> {
  try {
    await pushModule()?.initPushSdks?.();
  } catch {
    // Without push the app still loads what is new whenever the merchant comes back to it.
  }
}

export async function getCachedPushTokens(): Promise<CachedPushTokens> {
  try {
    return (await pushModule()?.getCachedPushTokens?.()) ?? {};
  } catch {
    return {};
  }
}

function pushModule(): PushModule | null | undefined {
  return NativeModules.QivMerchantPush;
}
