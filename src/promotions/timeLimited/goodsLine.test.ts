import { normalizeGoodsListItemFromApi } from '../../api/goods/goods';
import { refGoodsForLine } from '../kit/goodsCodes';
import {
  discountText,
  isStrongDiscount,
  lineTitle,
  newGoodsLine,
  sentGoodsId,
  timePromoGoodsLinesFromDetail,
  timePromoLineDisplaySellingPrice,
} from './goodsLine';

const dish = normalizeGoodsListItemFromApi({
  gdCode: '1234567890123456789',
  gdName: '麻辣拌',
  salePrice: 15,
  skuList: [
    { skuCode: '71', specificationName: '小份', salePrice: 0 },
    { skuCode: '72', specificationName: '大份', salePrice: 20 },
  ],
});

function savedLine(row: object, menu = [dish]) {
  const [line] = timePromoGoodsLinesFromDetail(
    { goods_list: [{ goods_id: '1234567890123456789', ...row }] },
    menu,
  );
  if (!line) throw new Error('The row was not read.');
  return { line, ref: refGoodsForLine(menu, line) };
}

test.each([
  ['by its code', { sku_code: 72 }, ['麻辣拌大份', '72', 20]],
  ['by the code of the dish', { sku_code: '1234567890123456789' }, ['麻辣拌小份', '71', 15]],
  ['by its name', { specification: ' 大份' }, ['麻辣拌大份', '72', 20]],
  ['by its price of today', { sku_code: 71, selling_price: '12' }, ['麻辣拌小份', '71', 15]],
  [
    'as it was saved, when only others are left',
    { sku_code: 73, goods_name: '麻辣拌迷你份', selling_price: 9 },
    ['麻辣拌迷你份', '73', 9],
  ],
])('a saved line finds its specification %s', (_, row, expected) => {
  const { line, ref } = savedLine(row);
  const price = timePromoLineDisplaySellingPrice(line, ref);
  expect([lineTitle(line, ref), sentGoodsId(line, ref), price]).toEqual(expected);
});

test('a dish that has left the menu keeps its name, its price and its specification', () => {
  const { line } = savedLine({ sku_code: '72', goods_name: '麻辣拌大份', selling_price: 20 }, []);
  expect([lineTitle(line), sentGoodsId(line)]).toEqual(['麻辣拌大份', '72']);
  expect(timePromoLineDisplaySellingPrice(line)).toBe(20);
});

test.each([
  [{ discount: 0, stock: 9999 }, '', { isUnlimited: true, text: '1' }],
  [{ discount: 8.100000000000001, stock: '50' }, '8.1', { isUnlimited: false, text: '50' }],
  [{ special_price: ' 8.50 ', stock: '很多' }, '8.50', { isUnlimited: true, text: '1' }],
])('the terms of a saved line are read: %j', (row, discount, stock) => {
  expect(savedLine(row).line).toMatchObject({ discount, stock });
});

test('what is left of a price is told, and half of it is much', () => {
  expect(discountText(1, '15', 20)).toBe('合7.50折');
  expect(discountText(2, '85', 20)).toBe('合8.50折');
  expect(discountText(1, '15', 0)).toBe('0折');
  const strong = (discount: string, price: number) => isStrongDiscount(1, discount, price);
  expect([strong('9.95', 19.9), strong('10.1', 20), strong('1', 0)]).toEqual([true, false, false]);
  expect(newGoodsLine(dish)).toMatchObject({ skuCode: '71', discount: '' });
});
