import type { TokenCall } from '../core/call';
import { dayFrom } from '../core/dayFrom';
import { createDice } from '../core/dice';
import { perShop } from '../core/perShop';
import { Refusal } from '../core/refusal';
import type { Shop } from '../core/shop';
import { dayOf } from '../core/stamp';
import type { World } from '../core/world';
import { menuOf } from '../goods/menu';
import { applyDeals } from '../promotions/deals';
import { promotionsOf } from '../promotions/promotionBook';
import { pushTo } from '../push/phones';
import { createOrderPlacer } from './newOrder';
import { type Order, paidOn } from './order';
import { createPastDay, createTwoDays, nextShortNum } from './orderDay';

/** The orders of one shop. Its day is made up when somebody first asks for it. */
export const orderBookOf = perShop(createOrderBook);

/** One phone of the shop does something with an order: the others are told. */
export function changeOrder(call: TokenCall, id: string, action: (order: Order) => void): void {
  orderBookOf(call).change(id, action);
  pushTo(call, { type: '500081' });
}

export type OrderBook = ReturnType<typeof createOrderBook>;

function createOrderBook(shop: Shop, world: World) {
  const dice = createDice(shop.id);
  const place = createOrderPlacer(shop, dice);
  const orders = shop.isNew ? [] : newestFirst(createTwoDays(place, dice, world.now()));
  let earliest = dayFrom(world.now(), -1);
  const opening = new Date(earliest.getTime() - DAYS_OPEN * 24 * 3_600_000);
  const earlier = new Map<Order, { asItWas: Order; until: number }>();

  /** Days before yesterday are made up when somebody first asks for them. */
  function reachBack(first: string | undefined): void {
    if (first === undefined || shop.isNew) return;
    const known = orders.length;
    while (dayOf(earliest) > first && earliest > opening) {
      earliest = dayFrom(earliest, -1);
      orders.push(...createPastDay(shop, earliest));
    }
    if (orders.length > known) newestFirst(orders);
  }

  function find(id: string): Order {
    reachBack(paidOn(id));
    const order = orders.find((candidate) => candidate.id === id);
    if (!order) throw new Refusal('订单不存在');
    return order;
  }

  return {
    /** Newest payment first. */
    orders: orders as readonly Order[],
    find,

    /** What was paid from one day to another, both "yyyyMMdd" and included. */
    paidBetween(first: string, last: string): Order[] {
      reachBack(first);
      return orders.filter(({ paidAt }) => dayOf(paidAt) >= first && dayOf(paidAt) <= last);
    },

    /**
     * The orders as the lists show them, back to a day if need be, with '' to the first of all: an order
     * that was just changed may still be as it was.
     */
    listed(since?: string): Order[] {
      reachBack(since);
      const now = world.now().getTime();
      return orders.map((order) => {
        const old = earlier.get(order);
        return old && now < old.until ? old.asItWas : order;
      });
    },

    change(id: string, action: (order: Order) => void): void {
      const order = find(id);
      const asItWas = structuredClone(order);
      action(order);
      earlier.set(order, { asItWas, until: world.now().getTime() + world.lag });
    },

    /** That many customers pay for what is on sale, now unless told otherwise. */
    arrive(count: number, paidAt = world.now()): Order[] {
      const menu = menuOf({ shop, world });
      const arrived = Array.from({ length: count }, () => {
        const sameDay = orders.filter((order) => dayOf(order.paidAt) === dayOf(paidAt));
        const last = Math.max(0, ...sameDay.map(({ shortNum }) => shortNum));
        const order = place({ shortNum: nextShortNum(last, dice), paidAt, menu });
        applyDeals(order, promotionsOf({ shop, world }), menu);
        orders.push(order);
        return order;
      });
      newestFirst(orders);
      return arrived;
    },
  };
}

/** So long ago every shop opened. */
const DAYS_OPEN = 100;

function newestFirst(orders: Order[]): Order[] {
  return orders.sort((a, b) => b.paidAt.getTime() - a.paidAt.getTime() || b.shortNum - a.shortNum);
}
