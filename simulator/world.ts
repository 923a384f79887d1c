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

    /** A shop's orders; its day is made up when somebody first asks for it. */
    orderBook(shopId: number): OrderBook {
      const known = orderBooks.get(shopId);
      if (known) return known;
      const shop = shops.find(({ id }) => id === shopId);
      if (!shop) throw new Error(`There is no shop ${shopId}.`);
      const book = createOrderBook(shop, now());
      orderBooks.set(shopId, book);
      return book;
    },
  };
}
