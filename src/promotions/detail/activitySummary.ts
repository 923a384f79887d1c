import type { PromotionConfigOption } from '../../api/promotions/promotionActConfig';
import { activityStatusText } from '../../api/promotions/shopPromotions';
import { type ApiRecord, apiCoalesce, entriesOf, isApiRecord } from '../../api/values';
import { isBlank } from '../../util/text';
import { detailFirstString, detailScalarString } from '../kit/detailText';
import type { ShopActivityDetail } from '../kit/mergeShopActivityDetailPayload';
import { MAX_GROUP_TIERS } from '../kit/promotionLimits';
import {
  IS_ACTIVED_OPTIONS,
  PARTNER_OPTIONS,
  TERMINAL_OPTIONS,
  VALID_TIME_OPTIONS,
} from '../kit/promotionOptions';
import { shopActivityPromotionTypeLabel } from '../kit/promotionTypes';
import { extractCouponListFromDetail } from './couponTierList';

interface SummaryRow {
  label: string;
  value: string;
}

/** All that can be read of a promotion, for the kinds that this app knows nothing special about. */
export function activitySummary(detail: ShopActivityDetail): SummaryRow[] {
  const type = activityTypeOf(detail);
  const first = (...names: string[]) => detailFirstString(detail, names);
  const listed = (...names: string[]) =>
    entriesOf(apiCoalesce(...names.map((name) => detail[name])));
  const [firstCoupon, ...otherCoupons] = extractCouponListFromDetail(detail);
  const coupon = isApiRecord(firstCoupon) ? firstCoupon : {};
  const ofCoupon = (...names: string[]) => detailFirstString(coupon, names);
  const tiers = listed('reduce_info', 'reduceInfo');
  const goods = listed('goods_list', 'goodsList');
  const groups = listed('promotion_slot', 'promotionSlot');
  const status = first('status');

  const rows: [label: string, value: string][] = [
    ['活动名称', first('promotion_name', 'promotionName', 'name')],
    ['开始时间', first(...BEGIN_TIMES)],
    ['结束时间', first(...END_TIMES)],
    ['状态', activityStatusText({ show_status: first(...STATUS_TEXTS), status }) || status],
    [ACTIVITY_ID, first('promotion_id', 'promotionId', 'id')],
    ['创建时间', first('created_at', 'createdAt', 'create_time', 'createTime')],
    ['活动类型', typeText(type)],
    ['覆盖端', titleOf(TERMINAL_OPTIONS, first('terminal'))],
    ['参与人群', titleOf(PARTNER_OPTIONS, first('partner'))],
    ['领券适用人群', titleOf(PARTNER_OPTIONS, first('for_user', 'forUser'))],
    [type === '12' ? '拼团截止' : '有效时长', hoursText(first('valid_time', 'validTime'))],
    ['超范围仍优惠', titleOf(IS_ACTIVED_OPTIONS, first('is_actived', 'isActived'))],
    ['自动过滤', yesOrNo(first('is_auto_filter', 'isAutoFilter'))],
    ['时段类型', openTypeText(first('open_type', 'openType'))],
    ['分时段', shortened(first('time_setting', 'timeSetting'))],
    ['每单限购总数', limitText(first('num_per_order', 'numPerOrder'))],
    ['单日可参与次数', limitText(first('order_num_per_day', 'orderNumPerDay'))],
    ['活动期每人限购订单', limitText(first('order_num_total', 'orderNumTotal'))],
    ['满减梯度', tiersText(tiers, 6, reduceTierText)],
    ['参与商品', goods.length > 0 ? `${goods.length} 个` : ''],
    ['商品概要', goodsText(goods[0], detailFirstString(detail, ['type']).trim() || type)],
    ['拼团档位', tiersText(groups, MAX_GROUP_TIERS, groupTierText)],
    ['券档位', firstCoupon ? `共 ${otherCoupons.length + 1} 条` : ''],
    ['首张券', couponText(coupon)],
    ['首张券人群', titleOf(PARTNER_OPTIONS, ofCoupon('for_user', 'forUser'))],
    ['首张券有效天数', ofCoupon('ttl', 'couponTtl')],
    ['首张券发行量', ofCoupon('coupon_num', 'couponNum')],
  ];
  return rows.filter(([, value]) => !isBlank(value)).map(([label, value]) => ({ label, value }));
}

/** The one row that can be copied. */
export const ACTIVITY_ID = '活动ID';

const BEGIN_TIMES = [
  ...['promotion_begin_time', 'promotionBeginTime', 'begin_time', 'beginTime'],
  ...['start_time', 'startTime'],
];

const END_TIMES = [...['promotion_end_time', 'promotionEndTime', 'end_time', 'endTime']];

const STATUS_TEXTS = ['show_status', 'showStatus', 'status_text', 'statusText'];

export function activityTypeOf(detail: ShopActivityDetail): string {
  return detailFirstString(detail, [
    ...['promotion_type', 'promotionType', 'activity_type', 'activityType', 'type'],
  ]).trim();
}

function typeText(type: string): string {
  const label = shopActivityPromotionTypeLabel(type);
  return label ? `${label}（${type}）` : type;
}

function titleOf(options: readonly PromotionConfigOption[], value: string): string {
  const chosen = value.trim();
  if (!chosen) return '';
  return options.find((option) => option.value === chosen)?.title ?? `值 ${chosen}`;
}

function hoursText(hours: string): string {
  return VALID_TIME_OPTIONS.find(({ value }) => value === hours.trim())?.title ?? withUnit(hours);
}

function withUnit(hours: string): string {
  return isBlank(hours) ? '' : `${hours.trim()} 小时`;
}

function yesOrNo(value: string): string {
  return { 0: '否', 1: '是' }[value.trim()] ?? value;
}

function openTypeText(value: string): string {
  if (isBlank(value)) return '';
  return value.trim() === '1' ? '全程' : `类型 ${value.trim()}`;
}

function shortened(text: string): string {
  return text.length > 100 ? `${text.slice(0, 100)}…` : text;
}

function limitText(limit: string): string {
  return ['9999', '99999'].includes(limit.trim()) ? '' : limit;
}

function tiersText(
  tiers: readonly unknown[],
  most: number,
  textOfTier: (tier: ApiRecord) => string | undefined,
): string {
  const texts = tiers.filter(isApiRecord).flatMap((tier) => textOfTier(tier) ?? []);
  if (texts.length > 0) return texts.slice(0, most).join('；');
  return tiers.length > 0 ? `共 ${tiers.length} 档` : '';
}

/** "满30减3" */
function reduceTierText(tier: ApiRecord): string | undefined {
  const meet = detailFirstString(tier, ['meet_price', 'meetPrice', 'condition']);
  const cut = detailFirstString(tier, ['cut_price', 'cutPrice', 'reduce']);
  return meet && cut ? `满${meet}减${cut}` : undefined;
}

function groupTierText(tier: ApiRecord): string | undefined {
  const [number, discount] = [tier.number, tier.discount].map(detailScalarString);
  return number && discount ? `${number}人·折扣${discount}` : undefined;
}

function goodsText(goods: unknown, type: string): string {
  if (!isApiRecord(goods)) return '';
  const name = detailFirstString(goods, ['goods_name', 'goodsName', 'name']);
  const discount = detailScalarString(goods.discount);
  const price = detailFirstString(goods, ['selling_price', 'sellingPrice', 'salePrice']);
  if (type === '2' && discount) return joined(name, `折扣 ${discount}`);
  if (type === '1' && price) return joined(name, `促销价 ${price}`);
  return joined(name, discount && `优惠 ${discount}`, price && `售价 ${price}`);
}

function joined(...parts: string[]): string {
  return parts.filter(Boolean).join(' · ');
}

function couponText(coupon: ApiRecord): string {
  const threshold = detailFirstString(coupon, ['amount_condition', 'amountCondition']);
  const amount = detailFirstString(coupon, ['amount', 'coupon_amount', 'couponAmount']);
  return threshold || amount ? `门槛 ${threshold || '-'} · 面额 ${amount || '-'}` : '';
}
