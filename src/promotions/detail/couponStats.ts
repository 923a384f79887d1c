import { type ApiRecord, isApiRecord } from '../../api/values';
import {
  detailFirstString,
  detailScalarString,
  isPlaceholderStatScalar,
  parseCouponStatNum,
} from '../kit/detailText';
import { parseCouponStatNumericLoose } from '../kit/mergeShopActivityDetailPayload';
import { extractCouponListFromDetail } from './couponTierList';
import { type Figure, nestedFigure, statFigure } from './statFigure';

/** What one kind of coupon has brought and cost, as the service wrote it; a dash for what is missing. */
export interface CouponStatRow extends CouponTierStats {
  label: string;
}

export type CouponTierStats = Record<StatKind, string>;
type StatKind = (typeof KINDS)[number];
const KINDS = ['stock', 'received', 'used', 'cost'] as const;

const MOST_ROWS = 20;

/** A row for each kind of coupon. The figures of a single one may stand with the promotion itself. */
export function couponStatRows(detail: ApiRecord): CouponStatRow[] {
  const tiers = extractCouponListFromDetail(detail);
  const rows = tiers
    .slice(0, MOST_ROWS)
    .filter(isApiRecord)
    .map((tier) => {
      if (tiers.length > 1) return { label: labelOf(tier), ...statsOf(tier) };
      const whole = mergeCouponTierWithRootForStats(tier, detail);
      return { label: labelOf(whole), ...withStockFrom(detail, statsOf(whole, detail)) };
    });
  return rows.length > 0 ? rows : [rowOfPromotion(detail)];
}

/** The sums of the columns; dashes where no row has any figure. */
export function couponStatTotals(rows: readonly CouponStatRow[]): CouponTierStats {
  const hasFigures = rows.some((row) => KINDS.some((kind) => row[kind] !== '-'));
  return byKind((kind) => (hasFigures ? sumOfFigures(rows.map((row) => row[kind])) : '-'));
}

/** With as many decimals as the figures have, so that 1.1 and 2.2 make 3.3. */
function sumOfFigures(figures: readonly string[]): string {
  const amounts = figures.map(parseCouponStatNum);
  const decimals = amounts.map((amount) => String(amount).split('.')[1]?.length ?? 0);
  const sum = amounts.reduce((total, amount) => total + amount, 0);
  return String(Number(sum.toFixed(Math.max(...decimals))));
}

function byKind(figureOf: (kind: StatKind) => string): CouponTierStats {
  return {
    stock: figureOf('stock'),
    received: figureOf('received'),
    used: figureOf('used'),
    cost: figureOf('cost'),
  };
}

function statsOf(tier: ApiRecord, detail: ApiRecord = {}): CouponTierStats {
  return byKind((kind) => {
    const figures = FIGURES[kind].map((find) => find(tier) ?? find(detail));
    return (
      figures.find((figure) => figure !== undefined) ??
      pickCouponStatLoose(tier, kind) ??
      pickCouponStatLoose(detail, kind) ??
      '-'
    );
  });
}

const NESTS = [
  'coupon_stat',
  'coupon_statistics',
  'coupon_statistic',
  'statistics',
  'stat',
  'couponStat',
  'couponStatInfo',
  'stat_info',
  'coupon_stat_info',
];

const couponFigure = (...names: string[]) => nestedFigure(NESTS, statFigure(...names));

/** Each figure, and what stands in for it. */
const FIGURES: Record<StatKind, Figure[]> = {
  stock: [
    couponFigure(
      ...['left_num', 'stock', 'remain_num', 'remain_stock', 'coupon_stock', 'left_stock'],
      ...['stock_num', 'remain', 'coupon_remain', 'surplus_num', 'residue_num', 'remaining'],
      ...['remain_count', 'coupon_remain_num'],
    ),
    // How many there were at first, where nobody says how many are left.
    couponFigure('coupon_num', 'total_num'),
  ],
  received: [
    couponFigure(
      ...['send_num', 'receive_num', 'received_num', 'get_num', 'coupon_receive_num', 'claim_num'],
      ...['get_coupon_num', 'receive_coupon_num', 'coupon_get_num', 'received'],
    ),
  ],
  used: [
    couponFigure(
      ...['used_num', 'use_num', 'used', 'coupon_use_num', 'use_coupon_num', 'coupon_used_num'],
    ),
  ],
  cost: [
    couponFigure(
      ...['promotion_cost', 'merchant_cost', 'merchants_cost', 'activity_cost', 'cost'],
      ...['coupon_cost', 'activity_cost_fee', 'merchant_cost_fee', 'fee'],
    ),
  ],
};

/** A figure whose name only sounds like it. */
function pickCouponStatLoose(record: ApiRecord, kind: StatKind): string | undefined {
  const { sounds, unless } = NAMES[kind];
  const nests = NESTS.slice(0, 6).map((nest) => record[nest]);
  const fields: ApiRecord = Object.assign({ ...record }, ...nests.filter(isApiRecord));
  const found = Object.entries(fields).find(
    ([name, value]) => sounds.test(name) && !unless?.test(name) && !isPlaceholderStatScalar(value),
  );
  return found && detailScalarString(found[1]);
}

const NAMES: Record<StatKind, { sounds: RegExp; unless?: RegExp }> = {
  stock: {
    sounds: /remain|stock|left|surplus|residue|coupon_?num/i,
    unless: /receive|get|claim|use|cost|fee|merchant/i,
  },
  received: { sounds: /send_num|receive|get_num|claim|coupon_get|getcoupon/i },
  used: { sounds: /use_num|coupon_use|usecoupon|(^|_)used(_|$)/i, unless: /unused/i },
  // Not the merchant's own name or number.
  cost: { sounds: /cost|fee|merchant/i, unless: /id$|name$/i },
};

/** The one kind of coupon of a promotion: of two counts the larger one holds. */
function mergeCouponTierWithRootForStats(tier: ApiRecord, detail: ApiRecord): ApiRecord {
  const larger = COUNTS.filter(
    (name) =>
      !isPlaceholderStatScalar(detail[name]) &&
      (isPlaceholderStatScalar(tier[name]) ||
        parseCouponStatNumericLoose(detail[name]) > parseCouponStatNumericLoose(tier[name])),
  );
  return { ...tier, ...Object.fromEntries(larger.map((name) => [name, detail[name]])) };
}

const COUNTS = [
  ...['left_num', 'leftNum', 'send_num', 'sendNum', 'coupon_num', 'couponNum'],
  ...['remain_num', 'remainNum', 'remain_stock', 'remainStock', 'stock', 'stock_num', 'stockNum'],
  ...['receive_num', 'received_num', 'get_num', 'use_num', 'used_num'],
  ...['promotion_cost', 'promotionCost', 'merchant_cost', 'merchants_cost', 'cost'],
];

/** A stock that nobody told is looked for all over the promotion. A 0 was told: all are gone. */
function withStockFrom(detail: ApiRecord, stats: CouponTierStats): CouponTierStats {
  return stats.stock === '-' ? { ...stats, stock: findDeep(detail, STOCK_ANYWHERE) ?? '-' } : stats;
}

const STOCK_ANYWHERE = statFigure(
  ...['coupon_num', 'remain_num', 'coupon_stock', 'left_stock', 'coupon_remain_num'],
  ...['total_coupon_num', 'issue_num', 'coupon_total'],
);

const DEEPEST = 14;

function findDeep(value: unknown, find: Figure, depth = 0): string | undefined {
  if (depth > DEEPEST || typeof value !== 'object' || value === null) return undefined;
  const found = isApiRecord(value) ? find(value)?.trim() : undefined;
  if (found) return found;
  for (const inner of Object.values(value)) {
    const deeper = findDeep(inner, find, depth + 1);
    if (deeper) return deeper;
  }
  return undefined;
}

/** "新人券", else "满20减5". */
function labelOf(tier: ApiRecord): string {
  const name = detailFirstString(tier, ['coupon_name', 'couponName']).trim();
  return name || amountsLabel(tier) || '-';
}

function amountsLabel(tier: ApiRecord): string {
  const condition = detailFirstString(tier, ['amount_condition', 'amountCondition']).trim();
  const amount = detailFirstString(tier, ['amount', 'coupon_amount', 'couponAmount']).trim();
  return condition || amount ? `满${condition || '-'}减${amount || '-'}` : '';
}

/** Where there are no coupons to be found, the promotion itself may say something. */
function rowOfPromotion(detail: ApiRecord): CouponStatRow {
  const stats = withStockFrom(detail, statsOf(detail));
  const name = detailFirstString(detail, ['promotion_name', 'name']).trim();
  const [, condition, amount] = /满\s*([\d.]+)\s*减\s*([\d.]+)/.exec(name) ?? [];
  const label = amountsLabel(detail) || (condition ? `满${condition}减${amount}` : name);
  const isBare = KINDS.every((kind) => stats[kind] === '-');
  return { label: label || (isBare ? '暂无券档位数据' : '券档位'), ...stats };
}
