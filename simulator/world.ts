import { createOrderBook, type OrderBook } from './orderBook';
import { createPictureCaptchas } from './pictureCaptcha';
import { seededAccounts, seededApplications, seededShops } from './seeds';
import { createSlideCaptchas } from './slideCaptcha';
import { createSmsCodes } from './smsCodes';

export type World = ReturnType<typeof createWorld>;

/** Everything the platform remembers. A reset makes a new one. */
export function createWorld(now: () => Date) {
  const shops = seededShops();
  const accounts = seededAccounts();
  const orderBooks = new Map<number, OrderBook>();

  return {
    shops,
    accounts,
    applications: seededApplications(),
    smsCodes: createSmsCodes(),
    pictureCaptchas: createPictureCaptchas(),
    slideCaptchas: createSlideCaptchas(),
    /** Uploaded pictures by file name. */
    pictures: new Map<string, File>(),
    /** The shop that an account last worked for, for calls that name none. */
    lastShop: new Map<number, number>(),

    accountOf: (mobile: string) => accounts.find((account) => account.mobile === mobile),
    shopOf: (id: unknown) => shops.find((shop) => String(shop.id) === String(id)),

    /**
     * The orders of a shop, the first seeded one unless another is named. Its day is made up when
     * somebody first asks for it.
     */
    orderBook(shopId = shops[0]?.id): OrderBook {
      const shop = shops.find(({ id }) => id === shopId);
      if (!shop) throw new Error(`There is no shop ${shopId}.`);
      const book = orderBooks.get(shop.id) ?? createOrderBook(shop, now());
      orderBooks.set(shop.id, book);
      return book;
    },
  };
}
