import { settings } from '../settings';

export const WECHAT_APP_ID = settings.weChat.appId;
export const WECHAT_UNIVERSAL_LINK = settings.weChat.universalLink;
export const WECHAT_DEFAULT_PARTNER_ID = settings.weChat.defaultPartnerId;

/**
 * Touches the network once, so that a phone which asks for the permission asks now and not in the
 * middle of the login. Nothing waits for the outcome.
 */
export function probeNetworkPermissionEarly(): void {
  void probe();
}

/** Payment and sharing ask for this first. The kit needs no registration, so it is always done. */
export async function ensureWeChatRegistered(): Promise<boolean> {
  return true;
}

const UNCACHED = { cache: 'no-store' } as const;

async function probe(): Promise<void> {
  for (const address of settings.networkProbes) {
    if (await answers(address)) return;
  }
}

async function answers(address: string): Promise<boolean> {
  try {
    const { status } = await fetch(address, { method: 'HEAD', ...UNCACHED });
    return status < 500;
  } catch {
    return fetch(address, { method: 'GET', ...UNCACHED }).then(
      () => true,
      () => false,
    );
  }
}
