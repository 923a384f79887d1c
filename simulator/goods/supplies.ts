import { perShop } from '../core/perShop';
import { service } from '../core/service';
import { yuan } from '../core/yuan';

/** What the platform supplies: customers add it at the checkout, the shop only puts it on its shelf. */
interface Supply {
  code: bigint;
  name: string;
  picture: string;
  /** What the shop is paid, and what a customer pays, in cents. */
  paid: number;
  price: number;
  stock: number;
  sold: number;
  onShelf: boolean;
}

export const suppliesOf = perShop((shop): Supply[] => {
  if (shop.isNew) return [];
  const supplies = [
    { name: '冰红茶 500ml', picture: 'cup-soda-1971c2', paid: 220, price: 250, stock: 320 },
    { name: '乌龙茶 无糖 500ml', picture: 'cup-soda-2b8a3e', paid: 350, price: 399, stock: 86 },
    { name: '一次性围裙 两件装', picture: '', paid: 60, price: 100, stock: 0 },
    { name: '水果杯（当日现切）', picture: 'cherry-c2255c', paid: 480, price: 590, stock: 24 },
  ];
  return supplies.map((supply, index) => ({
    ...supply,
    code: BigInt(shop.id) * 10n ** 12n + BigInt(700 + index),
    sold: index * 41,
    onShelf: index % 2 === 0,
  }));
});

export const supplyOperations = [
  service('goods_ic').get('/pub/goods/listPurchase', (call) =>
    suppliesOf(call).map(({ code, name, picture, paid, price, stock, sold, onShelf }) => ({
      skuCode: code,
      gdCode: code,
      gdName: name,
      thumbnail: picture && `${call.origin}/h5/pictures/${picture}.png`,
      display: onShelf ? 1 : 0,
      saleStatus: 1,
      stockNum: stock,
      saleNum: sold,
      settlePrice: yuan(paid),
      salePrice: price / 100,
    })),
  ),
];
