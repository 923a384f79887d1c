import type { ApiResult } from '../../net/answer';
import { getOnboardingSettleMp } from '../../session/applicant';
import { isCnMobile11, textOf } from '../../util/text';
import { readAnswer } from '../outcome';
import { strFromApi } from '../values';
import { getAccountInfo } from './account';

type RoleField =
  'business_code' | 'grove_keeper' | 'delivery_type' | 'is_service_provider' | 'is_self_take_new';
type RoleFields = { readonly [Name in RoleField]?: unknown };

/** An account, or as much of one as a screen holds; what it lacks is taken from its shop. */
type RoleSource = (RoleFields & { readonly shop_detail?: RoleFields | null }) | null;

export type AccountRoles = ReturnType<typeof getAccountRoles>;

/** What kind of merchant an account is, and what the screens offer to that kind. */
export function getAccountRoles(account?: RoleSource) {
  const businessCode = resolveBusinessCode(account);
  const groveKeeper = resolveGroveKeeper(account);
  const deliveryType = resolveDeliveryType(account);
  const isServiceProvider = resolveIsServiceProvider(account) === '1';

  const isNormal = businessCode === '10001';
  const isSaas = businessCode === '10005';
  const isSaasBigB = businessCode === '10006';
  const isDormStore = businessCode === '30001' && groveKeeper !== '1';
  const isGroveKeeper = businessCode === '30001' && groveKeeper === '1';
  const isCampusCateringGoods = !(isSaas || isSaasBigB || isGroveKeeper || isServiceProvider);

  return {
    businessCode,
    groveKeeper,
    deliveryType,
    isServiceProvider,
    isNormal,
    isSaas,
    isSaasBigB,
    isDormStore,
    /** A 守苑人 shop, run from a dormitory. */
    isGroveKeeper,
    isNormalOrDormStore: isNormal || isDormStore,
    useShopPreferenceLayout: isSaas || isGroveKeeper,
    showSaasBasicExtraRows: isSaas,
    isCampusCateringGoods,
    goodsManagerSource: goodsSource({ isCampusCateringGoods, isGroveKeeper, isServiceProvider }),
    showSaasShareButton: isSaas,
    hideGoodsCreate: isSaasBigB && deliveryType === '0' && !isServiceProvider,
  };
}

function goodsSource(roles: {
  isCampusCateringGoods: boolean;
  isGroveKeeper: boolean;
  isServiceProvider: boolean;
}): '0' | '1' | '2' {
  if (roles.isCampusCateringGoods) return '0';
  return roles.isGroveKeeper && !roles.isServiceProvider ? '2' : '1';
}

/** The layout of the promotion forms. */
export function getReduceCreateUiMode(roles: AccountRoles): 'grouped' | 'detailed' {
  return roles.isNormalOrDormStore ? 'grouped' : 'detailed';
}

export function resolveBusinessCode(account?: RoleSource): string {
  return textOf(fieldOf(account, 'business_code')).trim();
}

export function resolveDeliveryType(account?: RoleSource): string {
  return textOf(fieldOf(account, 'delivery_type')).trim();
}

export function resolveGroveKeeper(account?: RoleSource): string {
  return textOf(fieldOf(account, 'grove_keeper')) || '0';
}

export function resolveIsServiceProvider(account?: RoleSource): '0' | '1' {
  return textOf(fieldOf(account, 'is_service_provider')).trim() === '1' ? '1' : '0';
}

export function resolveIsSelfTakeNew(account?: RoleSource): string | undefined {
  return strFromApi(fieldOf(account, 'is_self_take_new'));
}

function fieldOf(account: RoleSource | undefined, name: RoleField): unknown {
  return account?.[name] ?? account?.shop_detail?.[name];
}

/** How deep in an account a mobile number is looked for. */
const SEARCH_DEPTH = 8;

/**
 * The mobile number by which the platform knows the merchant's application: the account's own, its
 * shop's, the stored applicant's, else the first one that stands anywhere in the account. Only an account that
 * was read can have none.
 */
export async function resolveLoginMerchantMp(): Promise<ApiResult<string | undefined>> {
  const applicantMp = mobileIn(await getOnboardingSettleMp());
  const answer = await getAccountInfo();
  if (!answer.success && applicantMp) return { success: true, data: applicantMp };
  return readAnswer(answer, (account) => {
    const serviceTel = account.service_tel ?? account.shop_detail?.service_tel;
    return (
      mobileIn(account.mp) ??
      mobileIn(serviceTel) ??
      applicantMp ??
      findMobile(account, SEARCH_DEPTH)
    );
  });
}

/** The same for a shop that is being opened: who is known to apply for it goes before the account. */
export async function resolveApplicantMp(known?: string): Promise<ApiResult<string | undefined>> {
  const data = mobileIn(known) ?? mobileIn(await getOnboardingSettleMp());
  return data ? { success: true, data } : resolveLoginMerchantMp();
}

function findMobile(value: unknown, depth: number): string | undefined {
  if (typeof value !== 'object' || value === null) return mobileIn(value);
  if (depth === 0) return undefined;
  for (const inner of Object.values(value)) {
    const mobile = findMobile(inner, depth - 1);
    if (mobile) return mobile;
  }
  return undefined;
}

function mobileIn(value: unknown): string | undefined {
  const text = textOf(value).trim();
  return isCnMobile11(text) ? text : undefined;
}
