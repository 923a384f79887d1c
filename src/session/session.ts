import { getItem, removeItem, removeItems, setItem } from '../platform/keyValueStore';
import { getSecret, removeSecret, setSecret } from '../platform/secretStore';
import { createSerialQueue } from '../util/serialQueue';
import { textOf } from '../util/text';
import { loggedOut } from './appEvents';
import { person } from './person';
import { clearPrinterPreferences } from './printerPreferences';

const TOKEN = '@qiv_token';
const SHOP_ID = '@qiv_shop_id';
const ACCOUNT_ID = '@qiv_account_id';
const SCHOOL_ID = '@qiv_school_id';
const COMMERCIAL_ID = '@qiv_commercial_id';
const BUSINESS_CODE = '@qiv_business_code';
const LOGOUT = '@qiv_logout_under_way';

/** What tells whose app it is: the login and its shop. */
export const OWNER_KEYS: readonly string[] = [TOKEN, SHOP_ID];

type Reader = () => Promise<string | undefined>;
/** Stores the value as text; nothing is stored as the empty text, which reads as logged out. */
type Writer = (value: unknown) => Promise<void>;

export const getToken: Reader = () => getSecret(TOKEN);
export const setToken: Writer = (value) => setSecret(TOKEN, textOf(value));

export const getShopId: Reader = () => getItem(SHOP_ID);
export const setShopId: Writer = (value) => setItem(SHOP_ID, textOf(value));

export const getAccountId: Reader = () => getItem(ACCOUNT_ID);
export const setAccountId: Writer = (value) => setItem(ACCOUNT_ID, textOf(value));

export const getSchoolId: Reader = () => getItem(SCHOOL_ID);
export const setSchoolId: Writer = (value) => setItem(SCHOOL_ID, textOf(value));

export const getCommercialId: Reader = () => getItem(COMMERCIAL_ID);
export const setCommercialId: Writer = (value) => setItem(COMMERCIAL_ID, textOf(value));

/** Keeps what is told of the open shop. What is not told stays. */
export async function rememberShopIds(ids: {
  shopId?: unknown;
  schoolId?: unknown;
  commercialId?: unknown;
}): Promise<void> {
  if (ids.shopId) await setShopId(ids.shopId);
  if (ids.schoolId) await setSchoolId(ids.schoolId);
  if (ids.commercialId) await setCommercialId(ids.commercialId);
}

export const getBusinessCode: Reader = () => getItem(BUSINESS_CODE);

/** Trims the code; a blank one removes what was stored. */
export const setBusinessCode: Writer = (value) => {
  const code = textOf(value).trim();
  return code ? setItem(BUSINESS_CODE, code) : removeItem(BUSINESS_CODE);
};

/** What belongs together changes together: no token ever stands beside the shop of another login. */
export const changeSession = createSerialQueue();

/** What the merchant reads where it can't be stored: whoever has a full phone can make room. */
export function whyNotStored(fault: unknown, otherwise: string): string {
  // Phones and browsers have only their words for it in common.
  return /full|quota/i.test(String(fault)) ? '手机存储空间已满，请清理后重试' : otherwise;
}

/** A logout waits for the push service. Should the phone end the app meanwhile, the next start goes on with it. */
export async function isLogoutUnderWay(): Promise<boolean> {
  return Boolean(await getItem(LOGOUT));
}

export function beginLogout(): Promise<void> {
  return setItem(LOGOUT, '1');
}

/**
 * Forgets the login with everything that belongs to its shop; the applicant record stays. A login
 * that is still under way leaves nothing behind either.
 */
export function clearAuth(): Promise<void> {
  person.drop();
  loggedOut.emit();
  return changeSession(forgetLogin);
}

/** What is stored of a login. */
export async function forgetLogin(): Promise<void> {
  await removeSecret(TOKEN);
  await forgetShop();
}

/** What is stored of a shop, for whoever comes after its merchant. */
export async function forgetShop(): Promise<void> {
  await removeItems([SHOP_ID, ACCOUNT_ID, SCHOOL_ID, COMMERCIAL_ID, BUSINESS_CODE, LOGOUT]);
  await clearPrinterPreferences().catch(() => {});
}
