import { dayFrom } from '../core/dayFrom';
import { perShop } from '../core/perShop';
import { Refusal } from '../core/refusal';
import type { Shop } from '../core/shop';
import { dashDay } from '../core/stamp';
import type { World } from '../core/world';
import { OFFERS, type Offer } from './offers';

/** A package that a shop ordered. */
export interface Purchase {
  /** Of 19 digits. */
  id: bigint;
  offer: Offer;
  /** In yuan. */
  price: number;
  /** As "2027-01-05". */
  start: string;
  end: string;
  createdAt: Date;
  /** "0" unpaid, "1" paid, "2" cancelled, "3" refunded. */
  status: '0' | '1' | '2' | '3';
}

const MINUTES_TO_PAY = 15;

/** Newest first. */
export const purchasesOf = perShop(seededPurchases);

export function payUntil({ createdAt }: Purchase): Date {
  return new Date(createdAt.getTime() + MINUTES_TO_PAY * 60_000);
}

/** As it stands now: nobody pays an order after its time. */
export function statusOf(purchase: Purchase, now: Date): Purchase['status'] {
  return purchase.status === '0' && payUntil(purchase) <= now ? '2' : purchase.status;
}

/** Whichever shop ordered it. */
export function purchaseWith(id: string, world: World): Purchase {
  const found = world.shops
    .flatMap((shop) => purchasesOf({ shop, world }))
    .find((purchase) => String(purchase.id) === id);
  if (!found) throw new Refusal('订单不存在');
  return found;
}

/** The order, if somebody may pay it now. */
export function payable(id: string, world: World): Purchase {
  const purchase = purchaseWith(id, world);
  const status = statusOf(purchase, world.now());
  if (status === '1') throw new Refusal('订单已支付，请勿重复支付');
  if (status !== '0') throw new Refusal('订单已关闭，请重新下单');
  return purchase;
}

export function newPurchase(
  shop: Shop,
  world: World,
  order: Pick<Purchase, 'offer' | 'price' | 'start' | 'end'>,
): Purchase {
  const purchases = purchasesOf({ shop, world });
  const createdAt = world.now();
  const id = idOf(shop, purchases.length);
  const purchase: Purchase = { ...order, id, createdAt, status: '0' };
  purchases.unshift(purchase);
  return purchase;
}

/** One shop has bought for years, the others never. */
function seededPurchases(shop: Shop, world: World): Purchase[] {
  if (shop.id !== LOYAL_SHOP) return [];
  const now = world.now();
  return Array.from({ length: 26 }, (_, index) => {
    // The newest is still to run, the others lie behind it.
    const offer = OFFERS[index % 2] as Offer;
    const first = dayFrom(now, 12 - index * 14);
    return {
      id: idOf(shop, 25 - index),
      offer,
      price: offer.price,
      start: dashDay(first),
      end: dashDay(dayFrom(first, offer.day - 1)),
      createdAt: dayFrom(first, -16),
      status: (['1', '1', '2', '3'] as const)[index % 4] ?? '1',
    };
  });
}

const LOYAL_SHOP = 1068231;

function idOf(shop: Shop, count: number): bigint {
  return 8_010_000_000_000_000_000n + BigInt(shop.id) * 1_000_000n + BigInt(count);
}
