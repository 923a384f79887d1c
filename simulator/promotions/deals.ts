import { toCents, yuan } from '../core/yuan';
import type { Menu } from '../goods/menu';
import { lineName } from '../orders/newOrder';
import { type GoodsLine, goodsLineTotal, type Order } from '../orders/order';
import { isOnAt, type Promotion, type PromotionType } from './promotion';
import type { ReduceTier } from './reduce';

/**
 * Takes off what an order saves because of the promotions that run when it is paid. A dish at a
 * special price keeps the whole order from saving anything besides.
 */
export function applyDeals(order: Order, promotions: readonly Promotion[], menu: Menu): void {
  const running = promotions.filter((promotion) => isOnAt(promotion, order.paidAt));
  const specials = order.goods.flatMap((line) => specialDeal(line, running, menu) ?? []);
  const deals = specials.length > 0 ? specials : wholeDeals(order, running).slice(0, 1);
  for (const { promotion, lines, off, code } of deals) {
    takeOff(lines, off);
    promotion.uses.push({ paid: totalOf(order.goods), off, code, quantity: lines[0]?.quantity });
  }
  if (deals.length === 0) return;
  order.deals = deals.map(
    ({ promotion, off }) => `${promotion.name || '满减'} 已优惠${yuan(off)}元`,
  );
}

interface Deal {
  promotion: Promotion;
  /** The dishes that become cheaper, and by how much together. */
  lines: GoodsLine[];
  off: number;
  /** Of the one dish that the promotion names. */
  code?: string;
}

function specialDeal(line: GoodsLine, running: Promotion[], menu: Menu): Deal | undefined {
  const codes = menu.dishes.flatMap((dish) =>
    dish.sizes
      .filter((size) => lineName(dish, size) === line.name)
      .flatMap((size) => [String(size.code), String(dish.code)]),
  );
  for (const promotion of running) {
    const goods = (promotion.body.goods_list ?? []) as { goods_id: string; discount: number }[];
    const row = goods.find(({ goods_id }) => codes.includes(String(goods_id)));
    if (!row) continue;
    const price =
      promotion.type === '1'
        ? toCents(row.discount)
        : Math.round((line.price * row.discount) / 100);
    if (price >= line.price) continue;
    const off = (line.price - price) * line.quantity;
    return { promotion, lines: [line], off, code: String(row.goods_id) };
  }
  return undefined;
}

function wholeDeals({ goods, shortNum }: Order, running: Promotion[]): Deal[] {
  const total = totalOf(goods);
  return running
    .map((promotion) => ({
      promotion,
      lines: goods,
      off: SAVINGS[promotion.type]?.(promotion, total, shortNum) ?? 0,
    }))
    .filter(({ off }) => off > 0)
    .sort((a, b) => b.off - a.off);
}

/** What an order of that total saves. Not everybody has a coupon, or friends who order too. */
const SAVINGS: Partial<
  Record<PromotionType, (promotion: Promotion, total: number, shortNum: number) => number>
> = {
  4: ({ body }, total) => {
    const reached = (body.reduce_info as ReduceTier[]).filter(
      ({ meet_price }) => toCents(meet_price) <= total,
    );
    return Math.max(0, ...reached.map(({ cut_price }) => toCents(cut_price)));
  },
  6: ({ body }, total, shortNum) => {
    if (shortNum % 3) return 0;
    const coupons = body.coupon_list as { amount_condition: string; amount: string }[];
    const usable = coupons.filter(({ amount_condition }) => toCents(amount_condition) <= total);
    return Math.max(0, ...usable.map(({ amount }) => toCents(amount)));
  },
  12: ({ body }, total, shortNum) => {
    if (shortNum % 4) return 0;
    const [tier] = body.promotion_slot as { discount: string }[];
    return Math.round((total * (100 - Number(tier?.discount ?? 100))) / 100);
  },
};

/** Spreads it over the dishes: what is given back later is reckoned by the dish. */
function takeOff(lines: readonly GoodsLine[], off: number): void {
  let left = Math.min(
    off,
    sumOf(lines, ({ price, quantity }) => price * quantity),
  );
  let rest = sumOf(lines, ({ price, quantity }) => price * quantity);
  // Single portions come last: they take what cannot be shared evenly.
  for (const line of [...lines].sort((a, b) => b.quantity - a.quantity)) {
    const whole = line.price * line.quantity;
    const each = Math.min(line.price, Math.round((left * whole) / rest / line.quantity));
    rest -= whole;
    left -= each * line.quantity;
    line.price -= each;
  }
}

function totalOf(lines: readonly GoodsLine[]): number {
  return sumOf(lines, goodsLineTotal);
}

function sumOf(lines: readonly GoodsLine[], amount: (line: GoodsLine) => number): number {
  return lines.reduce((sum, line) => sum + amount(line), 0);
}
