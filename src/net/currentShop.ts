import { takeShopTicket } from '../session/appEvents';
import { getOnboardingSettleMp } from '../session/applicant';
import { person } from '../session/person';
import { changeSession, getShopId, getToken, rememberShopIds } from '../session/session';
import { idOf, idUnlessZero } from '../util/id';
import { isCnMobile11, textOf } from '../util/text';
import { type ApiFailure, type ApiResult, failure, noAnswer } from './answer';
import { PATHS } from './paths';
import { apiPostNoAuth, NO_ANSWER } from './sender';

/**
 * The id of the shop that requests are for. Where none is stored, the application of the stored
 * applicant tells it: its decoration information first, then its store-opening progress.
 */
export async function resolveShopIdFromLocalOrDecorate(): Promise<string | undefined> {
  const stored = await storedShopId();
  if (stored) return stored;

  const mobile = textOf(await getOnboardingSettleMp()).trim();
  if (!isCnMobile11(mobile)) return undefined;

  // A screen opens with many requests, and all of them want to know.
  const asked = underWay.get(mobile);
  if (asked) return asked;
  const answer = askForShopOf(mobile).finally(() => underWay.delete(mobile));
  underWay.set(mobile, answer);
  return answer;
}

/** Which shop is being asked for, by the mobile of its applicant. */
const underWay = new Map<string, Promise<string | undefined>>();

async function askForShopOf(mobile: string): Promise<string | undefined> {
  const context = await syncShopContextFromSettleDecorateInfo(mobile);
  const decorated = (context.ok && context.shopId) || (await storedShopId());
  if (decorated) return decorated;

  const { data } = await rememberShopOf(postSettleOpenProgress(mobile));
  return shopIdsOf(data).shopId ?? (await storedShopId());
}

/** As `resolveShopIdFromLocalOrDecorate`, but never fails: a store that cannot be read knows no shop. */
export function resolveShopIdFromDecorate(): Promise<string | undefined> {
  return resolveShopIdFromLocalOrDecorate().catch(() => undefined);
}

/**
 * For operations that name the current shop in their fields, each service in its own word. Without a
 * shop nothing is sent, and neither once another one was chosen while this one was looked up:
 *
 *   forShop((shop_id) => apiPost('user_merchant', PATHS.promotionList, { shop_id }));
 */
export async function forShop<Result>(
  ask: (shopId: string) => Promise<Result>,
  missing?: string,
): Promise<Result | ApiFailure> {
  const isSameShop = takeShopTicket();
  const shopId = await resolveShopIdFromDecorate();
  if (!isSameShop()) return noAnswer(NO_ANSWER);
  if (shopId) return ask(shopId);
  // Who is logged in and has no shop gets none by logging in again.
  const isLoggedIn = Boolean(await getToken().catch(() => undefined));
  return failure(missing ?? (isLoggedIn ? '当前账号还没有店铺' : '请先登录'));
}

type ShopContext = { ok: true; shopId?: string } | { ok: false; message: string };

/** Fetches the decoration information of an application and stores the ids that it carries. */
export async function syncShopContextFromSettleDecorateInfo(mobile: string): Promise<ShopContext> {
  if (!isCnMobile11(mobile.trim())) return { ok: false, message: '缺少有效入驻手机号' };
  const { data, message } = await rememberShopOf(postMerchantSettleDecorateInfo(mobile));
  if (!data) return { ok: false, message: message ?? '拉取店铺信息失败' };
  return { ok: true, shopId: shopIdsOf(data).shopId };
}

export function postMerchantSettleDecorateInfo(mobile: string): Promise<ApiResult> {
  return apiPostNoAuth('user_merchant', PATHS.settleDecorateInfo, { mp: mobile.trim() });
}

export function postSettleOpenProgress(mobile: string): Promise<ApiResult> {
  return apiPostNoAuth('user_merchant', PATHS.settleOpenProgress, { mp: mobile.trim() });
}

/**
 * Stores the ids of the shop that a settle-in answer is about, unless somebody else has begun to log in since.
 * Where the store is full, the answer counts.
 */
export async function rememberShopOf(question: Promise<ApiResult>): Promise<ApiResult> {
  const isSamePerson = person.watch();
  const answer = await question;
  await changeSession(async () => {
    if (isSamePerson()) await persistShopIdsFromDecorateInfo(answer.data);
  }).catch(() => {});
  return answer;
}

/**
 * Stores the shop, merchant and campus ids that a settle-in answer carries. Who has another shop open
 * stays there: only the merchant goes from one shop to another, with `enterShop`.
 */
export async function persistShopIdsFromDecorateInfo(info: unknown): Promise<void> {
  const openShop = await storedShopId();
  const ids = shopIdsOf(info);
  if (!openShop || openShop === ids.shopId) await rememberShopIds(ids);
}

/** The ids that a settle-in answer carries, as they are stored. */
export function shopIdsOf(info: unknown) {
  const { shop_id, commercial_id, school_id, schoolId, schoolID } = fieldsOf(info);
  return {
    shopId: positiveId(shop_id),
    commercialId: positiveId(commercial_id),
    schoolId: idUnlessZero(school_id ?? schoolId ?? schoolID),
  };
}

async function storedShopId(): Promise<string | undefined> {
  return textOf(await getShopId()).trim() || undefined;
}

/** The digits before the point: as a number, a long id would be rounded. */
function positiveId(value: unknown): string | undefined {
  return /^0*([1-9]\d*)(\.\d*)?$/.exec(textOf(idOf(value)))?.[1];
}

function fieldsOf(value: unknown): Record<string, unknown> {
  return typeof value === 'object' && value !== null ? { ...value } : {};
}
