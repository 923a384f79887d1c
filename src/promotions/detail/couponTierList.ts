import { type ApiRecord, entriesOf, isApiRecord } from '../../api/values';
import { isBlank } from '../../util/text';
import { detailScalarString } from '../kit/detailText';
import { WRAPPERS } from '../kit/mergeShopActivityDetailPayload';

/** The coupons of a promotion, wherever the service put them. */
export function extractCouponListFromDetail(detail: ApiRecord): readonly unknown[] {
  for (const record of [detail, ...WRAPPERS.map((name) => detail[name])]) {
    for (const name of isApiRecord(record) ? LIST_NAMES : []) {
      const tiers = tiersIn((record as ApiRecord)[name]);
      if (tiers.length > 0) return tiers;
    }
  }
  return findCouponTierArrayDeep(detail) ?? [];
}

const LIST_NAMES = [
  'coupon',
  'coupon_list',
  'couponList',
  'coupons',
  'coupon_info_list',
  'couponInfoList',
  'coupon_detail_list',
  'couponDetailList',
  'promotion_coupon_list',
  'promotionCouponList',
];

/** A list, a single coupon, or either as JSON text. */
function tiersIn(value: unknown): readonly unknown[] {
  if (isApiRecord(value)) return looksLikeTier(value) ? [value] : [];
  if (typeof value !== 'string' || !/^\s*[[{]/.test(value)) return entriesOf(value);
  try {
    const parsed: unknown = JSON.parse(value);
    if (!isApiRecord(parsed)) return entriesOf(parsed);
    const { coupon, coupon_list, couponList, list } = parsed;
    return entriesOf(coupon ?? coupon_list ?? couponList ?? list);
  } catch {
    return [];
  }
}

const DEEPEST = 10;

function findCouponTierArrayDeep(value: unknown, depth = 0): readonly unknown[] | undefined {
  if (depth > DEEPEST) return undefined;
  if (Array.isArray(value)) return looksLikeTier(value[0]) ? value : undefined;
  for (const inner of isApiRecord(value) ? Object.values(value) : []) {
    const found = findCouponTierArrayDeep(inner, depth + 1);
    if (found) return found;
  }
  return undefined;
}

function looksLikeTier(value: unknown): boolean {
  return (
    isApiRecord(value) && TIER_FIELDS.some((name) => !isBlank(detailScalarString(value[name])))
  );
}

const TIER_FIELDS = [
  'coupon_name',
  'couponName',
  'amount_condition',
  'amountCondition',
  'amount',
  'coupon_amount',
  'couponAmount',
  'coupon_num',
  'couponNum',
  'left_num',
  'leftNum',
];
