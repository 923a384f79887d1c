import { filledText, recordReader } from '../../api/read';
import { leadingAmount, leadingNumber } from '../../util/numbers';
import { textOf } from '../../util/text';
import { normalizeDateTimeForPromoApi } from './activityTimes';

/** The kinds of promotion that the platform runs. They come as numbers. */
const LABELS = new Map<unknown, string>([
  [1, '特价促销'],
  [2, '折扣促销'],
  [3, '平台赠品'],
  [4, '商家满减'],
  [5, '平台领券'],
  [6, '店内领券'],
  [7, '配送费减免'],
  [8, '优惠券包'],
  [12, '拼团活动'],
]);

export function platformPromotionNumericTypeLabel(type: unknown): string {
  return LABELS.get(type) ?? '';
}

/** A moment with its seconds, whether it came with them or without. */
export const formatPlatformPromoDetailDateTime = normalizeDateTimeForPromoApi;

/** A dish in a promotion of the platform, its figures as a card shows them. */
export function platformPromoDetailGoodsRowFromApi(row: unknown) {
  const { name = '-', specification = '', cost, sell, dailyLimit, stock } = readGoods(row);
  return {
    name,
    specification,
    costYuan: formatPlatformPromoYuanCell(cost),
    sellYuan: formatPlatformPromoYuanCell(sell),
    dailyLimit: formatPlatformPromoJianCell(dailyLimit),
    stock: formatPlatformPromoJianCell(stock),
  };
}

const readGoods = recordReader({
  name: filledText('goods_name', 'name', 'good_name', 'product_name'),
  specification: filledText('specification', 'spec', 'goods_spec', 'sku_name', 'spec_name'),
  cost: filledText(
    'costing',
    'activity_cost_price',
    'promotion_cost_price',
    'cost_price',
    'activity_cost',
    'subsidy_price',
    'subsidy_amount',
    'activity_subsidy',
    'merchant_subsidy',
  ),
  sell: filledText(
    'selling_price',
    'activity_selling_price',
    'activity_price',
    'promotion_price',
    'sale_price',
  ),
  /** What the service calls the stock is how much of it may go in a day. */
  dailyLimit: filledText(
    'stock',
    'day_activity_limit',
    'today_activity_limit',
    'daily_activity_limit',
    'num_per_day',
    'day_limit',
    'daily_limit',
    'today_limit',
    'day_max',
    'per_day_num',
  ),
  stock: filledText('remain_stock', 'left_stock', 'surplus_stock', 'today_remain_stock'),
});

export function formatPlatformPromoYuanCell(value: unknown): string {
  const text = textOf(value).trim();
  if (/[¥￥]/.test(text)) return text;
  const amount = leadingAmount(text);
  return amount === undefined ? text || '-' : `¥ ${amount}`;
}

export function formatPlatformPromoJianCell(value: unknown): string {
  const text = textOf(value).trim();
  if (text.includes('件')) return text;
  const count = leadingNumber(text);
  return count === undefined ? text || '-' : `${Math.round(count)}件`;
}
