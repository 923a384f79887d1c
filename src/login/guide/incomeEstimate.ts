import type { ShopTemplate } from './shopTemplates';

const DAYS_A_MONTH = 30;

/** In yuan and orders, unrounded. */
export interface IncomeEstimate {
  /** Turnover of a month. */
  rv: number;
  /** What this platform takes of it. */
  fe: number;
  /** What the other platform would take. */
  compFee: number;
  /** Cost of the goods. */
  mt: number;
  /** Profit of a month. */
  pf: number;
  /** Turnover of a day. */
  dr: number;
  /** Saved in a month against the other platform. */
  ce: number;
  /** Saved in a year. */
  ys: number;
  monthOrders: number;
}

export function computeIncome(
  { o, p, c, r }: Pick<ShopTemplate, 'o' | 'p' | 'c' | 'r'>,
  orders = o,
): IncomeEstimate {
  const daily = wholeOrders(orders);
  const rv = daily * p * DAYS_A_MONTH;
  const fe = rv * 0.01;
  const mt = rv * c;
  const ce = rv * 0.09;
  return {
    rv,
    fe,
    compFee: rv * 0.1,
    mt,
    pf: rv - fe - mt - r,
    dr: daily * p,
    ce,
    ys: ce * 12,
    monthOrders: daily * DAYS_A_MONTH,
  };
}

/** What the slider spans, and where it first stands. */
export interface DailyOrderRange {
  min: number;
  max: number;
  default: number;
}

export function dailyOrderSliderRange(dailyOrders: number): DailyOrderRange {
  const usual = wholeOrders(dailyOrders);
  return { min: 1, max: 5 * usual, default: usual };
}

function wholeOrders(orders: number): number {
  return Math.max(1, Math.round(orders));
}
