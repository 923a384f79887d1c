import type { Dice } from '../core/dice';
import type { Shop } from '../core/shop';
import { digitStamp } from '../core/stamp';
import { createMenu, type Dish, type Menu, type Size, sizesOnSale } from '../goods/menu';
import { createCustomers, remarkOf } from './customers';
import type { GoodsLine, Order, OrderKind } from './order';

export type PlaceOrder = (
  order: Pick<Order, 'shortNum' | 'paidAt' | 'bookedFor'> & { menu?: Menu },
) => Order;

/** The people around a shop, ready to order from a menu, at first the one that it opened with. */
export function createOrderPlacer(shop: Shop, dice: Dice): PlaceOrder {
  const customers = createCustomers(dice);
  const firstMenu = createMenu(shop);

  return ({ shortNum, paidAt, bookedFor, menu = firstMenu }) => {
    const kind = kindOf(dice, menu.hasTables && !bookedFor);
    return {
      id: `${digitStamp(paidAt).slice(2)}${String(shortNum).padStart(4, '0')}${String(shop.id).slice(-2)}`,
      shortNum,
      kind,
      status: 1001,
      mealMade: false,
      placedAt: new Date(paidAt.getTime() - dice.between(4, 40) * 1000),
      paidAt,
      bookedFor,
      customer: dice.pick(customers),
      remark: remarkOf(dice),
      goods: basketOf(dice, menu.dishes),
      packingFee: kind === 3 ? 0 : 100,
      deliveryFee: kind === 0 ? 200 : 0,
      prints: [],
    };
  };
}

function kindOf(dice: Dice, mayBeGuest: boolean): OrderKind {
  if (mayBeGuest && dice.chance(0.3)) return 3;
  return dice.chance(0.3) ? 1 : 0;
}

function basketOf(dice: Dice, menu: readonly Dish[]): GoodsLine[] {
  const dishes = menu.filter((dish) => sizesOnSale(dish).length > 0);
  if (!dishes.length) throw new Error('Nothing is on sale in this shop.');
  const mains = dishes.slice(0, Math.ceil(dishes.length / 2));
  const chosen = new Set([dice.pick(mains)]);
  for (let more = dice.pick([0, 0, 1, 1, 2]); more > 0; more--) chosen.add(dice.pick(dishes));
  return [...chosen].map((dish) => lineOf(dice, dish));
}

/** How an order names a dish. */
export function lineName({ name, sizes }: Dish, size: Size): string {
  return sizes.length > 1 ? `${name}（${size.name}）` : name;
}

/** A customer takes one of the sizes, chooses where there is a choice, and now and then adds something. */
function lineOf(dice: Dice, dish: Dish): GoodsLine {
  const size = dice.pick(sizesOnSale(dish));
  const optionsOf = (areAddOns: boolean) =>
    dish.choices
      .filter(({ isAddOn }) => isAddOn === areAddOns)
      .map(({ options }) => options.filter(({ isSoldOut }) => !isSoldOut))
      .filter((options) => options.length > 0);
  return {
    name: lineName(dish, size),
    price: size.price,
    quantity: dice.pick([1, 1, 1, 2]),
    choices: optionsOf(false).map((options) => dice.pick(options).name),
    extras: optionsOf(true)
      .flat()
      .filter(() => dice.chance(0.3))
      .map(({ name, price }) => ({ name, price })),
  };
}
