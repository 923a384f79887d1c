import { GOODS_IMAGE_FIELD_KEYS } from '../../api/goods/goodsImageFields';
import { type ApiRecord, apiCoalesce, entriesOf, isApiRecord } from '../../api/values';
import { leadingNumber } from '../../util/numbers';
import { isBlank } from '../../util/text';
import { detailScalarString, isPlaceholderStatScalar } from './detailText';
import {
  firstGoodsImageRawFromPromotionGoodsRow,
  goodsListIdFromDetailRow,
} from './promotedGoodsRow';

/** A saved promotion with all its fields side by side, under the names that the service gave them. */
export type ShopActivityDetail = Record<string, unknown>;

/** Where the service may have put the fields of a promotion, by kind and age. */
export const WRAPPERS = [
  'promotion',
  'promotion_info',
  'promotionInfo',
  'activity',
  'activity_info',
  'activityInfo',
  'detail',
  'info',
  'result',
  'data',
] as const;

const DATA_LEVELS = 5;

/**
 * Brings the fields of a promotion side by side. What stands on top wins, except that the longer
 * list of goods or coupons and the larger number of coupons do, wherever they stand.
 */
export function mergeShopActivityDetailPayload(payload: ApiRecord): ShopActivityDetail {
  const merged: ShopActivityDetail = { ...payload };
  for (const wrapper of WRAPPERS.map((name) => payload[name])) pull(merged, wrapper);
  let { data } = merged;
  for (let level = 0; level < DATA_LEVELS && isApiRecord(data); level += 1) {
    pull(merged, data);
    data = data.data;
  }
  liftReduceStatsFromNested(merged);
  return merged;
}

function pull(merged: ShopActivityDetail, source: unknown): void {
  if (!isApiRecord(source)) return;
  for (const [name, value] of Object.entries(source)) {
    const rule = RULES[name] ?? fillIn;
    rule(merged, value, name);
  }
}

type Rule = (merged: ShopActivityDetail, value: unknown, name: string) => void;

const RULES: Readonly<Record<string, Rule>> = {
  coupon_list: takeCoupons,
  couponList: takeCoupons,
  coupon: takeCoupons,
  goods_list: takeGoods,
  goodsList: takeGoods,
  coupon_num: takeLarger,
  couponNum: takeLarger,
};

function fillIn(merged: ShopActivityDetail, value: unknown, name: string): void {
  const held = merged[name] ?? undefined;
  // A text that is blank gives way to another text, not to a record.
  const isOpen = held === undefined || (isBlank(held) && !isApiRecord(value));
  if (isOpen && value !== null && value !== undefined) merged[name] = value;
}

function takeCoupons(merged: ShopActivityDetail, list: unknown): void {
  const held = [merged.coupon_list ?? merged.couponList, merged.coupon].map(entriesOf);
  if (entriesOf(list).length <= Math.max(...held.map(({ length }) => length))) return;
  merged.coupon_list = list;
  merged.coupon = list;
}

function takeGoods(merged: ShopActivityDetail, value: unknown): void {
  const list = entriesOf(value);
  const held = entriesOf(merged.goods_list ?? merged.goodsList);
  const isBetter =
    list.length > held.length ||
    (list.length === held.length && pictured(list).length > pictured(held).length);
  if (!isBetter) return;
  merged.goods_list = enrichGoodsListWithThumbsFrom(held, list);
  merged.goodsList = merged.goods_list;
}

function takeLarger(merged: ShopActivityDetail, value: unknown, name: string): void {
  if (parseCouponStatNumericLoose(value) > parseCouponStatNumericLoose(merged[name])) {
    merged[name] = value;
  }
}

/** For comparing counts such as "1,200张"; what is no number is less than any. */
export function parseCouponStatNumericLoose(value: unknown): number {
  return (
    leadingNumber(detailScalarString(value).replace(/[，张]/g, '')) ?? Number.NEGATIVE_INFINITY
  );
}

function pictured(goods: readonly unknown[]): ApiRecord[] {
  return goods.filter(isApiRecord).filter(firstGoodsImageRawFromPromotionGoodsRow);
}

/** The goods, and on those without a picture the one that a donor has for the same dish. */
function enrichGoodsListWithThumbsFrom(
  donors: readonly unknown[],
  goods: readonly unknown[],
): unknown[] {
  const donorOf = new Map(
    // The first of a dish counts.
    pictured(donors)
      .reverse()
      .map((donor) => [goodsListIdFromDetailRow(donor), donor]),
  );
  donorOf.delete('');
  return goods.map((row) => {
    const donor = donorOf.get(goodsListIdFromDetailRow(row));
    if (!donor || !isApiRecord(row) || firstGoodsImageRawFromPromotionGoodsRow(row)) return row;
    const filled: ApiRecord = {
      ...row,
      ...Object.fromEntries(
        GOODS_IMAGE_FIELD_KEYS.filter((name) => isBlank(row[name]) && !isBlank(donor[name])).map(
          (name) => [name, donor[name]],
        ),
      ),
    };
    return firstGoodsImageRawFromPromotionGoodsRow(filled)
      ? filled
      : { ...filled, thumbnail: firstGoodsImageRawFromPromotionGoodsRow(donor) };
  });
}

/** The figures of a 满减 stand as 0 on top while the true ones are one level down. */
function liftReduceStatsFromNested(merged: ShopActivityDetail): void {
  const { promotion_info, promotionInfo, info, activity, detail, result, data } = merged;
  const inner = isApiRecord(data) ? data : {};
  const nests = [
    ...[promotion_info, promotionInfo, info, activity, detail, result, data],
    ...[inner.data, inner.promotion_info, inner.promotionInfo],
  ].filter(isApiRecord);
  for (const names of REDUCE_FIGURES) {
    const figureIn = (record: ApiRecord) => apiCoalesce(...names.map((name) => record[name]));
    if (!isZeroLike(figureIn(merged))) continue;
    const figure = nests.map(figureIn).find((value) => !isZeroLike(value));
    if (figure !== undefined) merged[names[0]] = figure;
  }
}

const REDUCE_FIGURES = [
  ['join_times', 'joinTimes'],
  ['join_order_times', 'joinOrderTimes'],
  ['merchants_cost', 'merchantsCost'],
] as const;

function isZeroLike(figure: unknown): boolean {
  const text = detailScalarString(figure).replace(/[,，]/g, '');
  return isPlaceholderStatScalar(text) || leadingNumber(text) === 0;
}
