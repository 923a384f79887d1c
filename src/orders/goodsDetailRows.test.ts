import { orderDetailToDetailRows } from './goodsDetailRows';

test('a variant stands under its goods, an extra with a price on a line of its own', () => {
  const rows = orderDetailToDetailRows([
    {
      good_name: '牛肉面',
      good_num: 0,
      good_price: '18.00',
      attributeList: [
        { good_name: ' 大份 ' },
        { good_name: '煎蛋', good_num: 2, good_price: 2 },
        { good_name: '少辣', good_price: '' },
        { good_name: '香菜', good_price: 0 },
      ],
    },
    { good_name: '米饭' },
  ]);
  expect(rows).toEqual([
    { name: '牛肉面', qty: '1', price: '18.00', attrs: '大份', isAddon: false },
    { name: '煎蛋', qty: '2', price: '2', isAddon: true },
    { name: '香菜', qty: '1', price: '0', isAddon: true },
    { name: '米饭', qty: '1', price: '0', attrs: undefined, isAddon: false },
  ]);
});
