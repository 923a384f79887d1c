import { URL } from '../../platform/urls';
import { settings } from '../../settings';
import { wording } from '../../util/wording';

/**
 * The addresses of a face check. It takes place on a page of an outside provider, which at the end
 * leads to a page of the service, the callback, with the result in its query.
 */

export function addressIn(text: string): URL | undefined {
  try {
    return new URL(text);
  } catch {
    return undefined;
  }
}

/** Whether a page is the provider's own, which never is the end. */
export function isTencentFaceH5EntryUrl({ hostname }: URL): boolean {
  return settings.faceCheck.providerWords.some((word) => hostname.includes(word));
}

/** Whether an address is that of the callback, as the service has it unless it names another. */
export function isFaceidGatewayCallbackUrl(address: URL): boolean {
  const path = address.pathname.toLowerCase();
  const isCallback = path.includes('/pub/commercial/faceidcallback');
  return (isCallback || /\/faceidcallback\/?$/.test(path)) && !isTencentFaceH5EntryUrl(address);
}

/** Whether a page leads to the callback, which then is for the app to ask for. */
export function isFaceidBusinessCallbackNavigation(text: string, callbackUrl: string): boolean {
  const address = addressIn(text);
  const callback = addressIn(callbackUrl);
  if (!address) return false;
  const isNamed = address.host === callback?.host && pathOf(address) === pathOf(callback);
  return isNamed || isFaceidGatewayCallbackUrl(address);
}

/** Whether a page that is not the callback tells the end of the check as well. */
export function shouldTreatFaceidLoadedUrlAsDone(text: string, doneUrlSubstring = ''): boolean {
  const address = addressIn(text);
  if (!address) return false;
  const code = codeOf(address);
  if (code) return code === '0';
  const path = doneUrlSubstring.replace(/\/+$/, '');
  return !!path && pathOf(address).includes(path) && !isTencentFaceH5EntryUrl(address);
}

export function pathOf({ pathname }: URL): string {
  return pathname.replace(/\/+$/, '');
}

/** The result that an address carries. A page that changes nothing but its fragment has it there. */
function codeOf({ searchParams, hash }: URL): string | null {
  const inFragment = hash.includes('?')
    ? addressIn(`https://a/${hash.slice(hash.indexOf('?'))}`)
    : undefined;
  return searchParams.get('code') ?? inFragment?.searchParams.get('code') ?? null;
}

const SUCCESS = /[?&]faceid[_-]?(result=success|done=1)(?!\w)/i;

/**
 * The callback to ask for once the page has ended at an address: that address, or the callback with what
 * the provider has to say, about the check with this order number.
 */
export function resolveFaceidCallbackFetchUrl(
  text: string,
  callbackUrl: string,
  orderNo: string,
): string | undefined {
  const ended = addressIn(text);
  if (!ended) return undefined;
  const address = isFaceidGatewayCallbackUrl(ended)
    ? ended
    : (buildFaceidCallbackUrlFromTencentRedirect(ended, callbackUrl) ?? ended);
  const { searchParams } = address;
  if (!searchParams.get('orderNo') && !searchParams.get('order_no')) {
    searchParams.set('orderNo', orderNo);
  }
  const isTestHost = settings.faceCheck.plainHttpDomains.some((domain) =>
    `.${address.hostname}`.endsWith(`.${domain}`),
  );
  if (!isTestHost) address.protocol = 'https:';
  return address.href;
}

/**
 * Some ends of a check only name their result: makes the callback's address from it, unless the check
 * failed.
 */
function buildFaceidCallbackUrlFromTencentRedirect(
  redirect: URL,
  callbackUrl: string,
): URL | undefined {
  const callback = addressIn(callbackUrl);
  const code = redirect.searchParams.get('code');
  if (!callback || (code && code !== '0')) return undefined;
  const isGiven = new Set(callback.searchParams.keys());
  for (const [name, value] of redirect.searchParams) {
    if (!isGiven.has(name)) callback.searchParams.append(name, value);
    isGiven.add(name);
  }
  if (!isGiven.has('code') && SUCCESS.test(redirect.href)) callback.searchParams.set('code', '0');
  return callback;
}

const INVALID = wording('回调地址无效', '人脸核验未完成，请重试');

const OTHER_ORDER = wording('订单号与本次核身不一致', '人脸核验未完成，请重试');

/** Why a callback must not be asked for, if there is a reason. Where the service named one, only its host is trusted. */
export function verifyFaceidCallbackRedirect(
  text: string | undefined,
  orderNo: string,
  namedCallbackUrl?: string,
): string | undefined {
  const address = text === undefined ? undefined : addressIn(text);
  const named = namedCallbackUrl ? addressIn(namedCallbackUrl) : undefined;
  if (!address || !/^https?:$/.test(address.protocol)) return INVALID;
  if (namedCallbackUrl && named?.host !== address.host) return INVALID;
  const { searchParams } = address;
  const code = searchParams.get('code');
  if (code && code !== '0')
    return wording(`人脸核身未通过（code=${code}）`, '人脸核身未通过，请重试');
  const order = searchParams.get('orderNo') ?? searchParams.get('order_no');
  return order && order !== orderNo ? OTHER_ORDER : undefined;
}
