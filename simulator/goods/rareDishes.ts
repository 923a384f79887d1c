import { type Dish, type Menu, newCode, type Size } from './menu';

/** Puts a dish of each rarer form on the menu, in a category of their own. */
export function addRareDishes(menu: Menu): void {
  const category = newCode();
  const [first] = menu.categories;
  menu.categories.push({ code: category, name: '特别情形', isHidden: false });
  menu.dishes.push(
    dish(category, '每单限两份 三份一盒', {
      mostPerOrder: 2,
      packingFee: 150,
      portionsPerPacking: 3,
    }),
    dish(category, '加料必选一到两样', {
      choices: [
        {
          name: '主食',
          isAddOn: true,
          isMust: true,
          least: 1,
          most: 2,
          options: [
            { name: '米饭', price: 100, isSoldOut: false },
            { name: '馒头', price: 50, isSoldOut: true },
            { name: '面条', price: 200, isSoldOut: false },
          ],
        },
      ],
    }),
    dish(category, '每天补到二十份', {
      sizes: [
        size('默认', { stock: 3, isUnlimited: false, others: { autoRestore: 1, restoreNum: 20 } }),
      ],
    }),
    dish(category, '大小各有不同', {
      sizes: [
        size('小份', { isSoldOut: true }),
        size('中份', { stock: 4, isUnlimited: false }),
        size('大份', { onShelf: false }),
      ],
    }),
    dish(category, '两个分类里都有', { alsoIn: first?.code }),
  );
}

function dish(category: bigint, name: string, special: Partial<Dish>): Dish {
  return {
    code: newCode(),
    name,
    category,
    picture: '/h5/pictures/cooking-pot-2b8a3e.png',
    detail: '',
    sold: 0,
    packingFee: 0,
    portionsPerPacking: 1,
    sizes: [size('默认', {})],
    choices: [],
    ...special,
  };
}

function size(name: string, special: Partial<Size>): Size {
  return {
    code: newCode(),
    name,
    price: 1200,
    stock: 99_999,
    isUnlimited: true,
    onShelf: true,
    isSoldOut: false,
    others: {},
    ...special,
  };
}
