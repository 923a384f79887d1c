import { createDice } from './dice';
import { createOrderPlacer } from './newOrder';
import { Refusal } from './operation';
import { type Order, wantedAt } from './order';
import { createTwoDays, nextShortNum } from './orderDay';
import type { Shop } from './shop';
import { dayOf } from './stamp';

export type OrderBook = ReturnType<typeof createOrderBook>;

/** The orders of one shop. A shop that has not opened yet has none. */
export function createOrderBook(shop: Shop, now: Date) {
  const dice = createDice(shop.id);
  const place = createOrderPlacer(shop, dice);
  const orders = shop.isOpen ? newestFirst(createTwoDays(place, dice, now)) : [];

  return {
    /** Newest payment first. */
    orders: orders as readonly Order[],

    find(id: string): Order {
      const order = orders.find((candidate) => candidate.id === id);
      if (!order) throw new Refusal('订单不存在');
      return order;
    },

    /** Orders whose meal is wanted on the day of this moment. */
    wantedOn: (moment: Date) => orders.filter((order) => dayOf(wantedAt(order)) === dayOf(moment)),

    /** That many customers pay at this moment. */
    arrive(count: number, moment: Date): Order[] {
      const arrived = Array.from({ length: count }, () => {
        const sameDay = orders.filter(({ paidAt }) => dayOf(paidAt) === dayOf(moment));
        const last = Math.max(0, ...sameDay.map(({ shortNum }) => shortNum));
        const order = place({ shortNum: nextShortNum(last, dice), paidAt: moment });
        orders.push(order);
        return order;
      });
      newestFirst(orders);
      return arrived;
    },
  };
}

function newestFirst(orders: Order[]): Order[] {
  return orders.sort((a, b) => b.paidAt.getTime() - a.paidAt.getTime() || b.shortNum - a.shortNum);
}
