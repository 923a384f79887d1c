import type { Account } from './account';
import { seededAccounts, seededShops } from './seeds';
import type { Shop } from './shop';

/**
 * The accounts and shops of the platform. A reset makes a new world. What else the platform
 * remembers is kept by each family, with `perShop` and its kin.
 */
export interface World {
  /** The simulator's clock. */
  now(): Date;
  accounts: Account[];
  shops: Shop[];
  /** For so many milliseconds lists go on showing an order as it was, and a chat without its newest messages. */
  lag: number;
  accountOf(mobile: string): Account | undefined;
  shopOf(id: unknown): Shop | undefined;
  /** Where a shop's state is asked for without a call: the first seeded shop unless one is named. */
  at(shopId?: number): { shop: Shop; world: World };
}

export function createWorld(now: () => Date): World {
  const shops = seededShops();
  const accounts = seededAccounts();

  const world: World = {
    now,
    accounts,
    shops,
    lag: 0,
    accountOf: (mobile) => accounts.find((account) => account.mobile === mobile),
    shopOf: (id) => shops.find((shop) => String(shop.id) === String(id)),
    at(shopId = shops[0]?.id) {
      const shop = world.shopOf(shopId);
      if (!shop) throw new Error(`There is no shop ${shopId}.`);
      return { shop, world };
    },
  };
  return world;
}
