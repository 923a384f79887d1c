import { normalizeGoodsListItemFromApi } from '../../api/goods/goods';
import { normalizeShopGoodEditDetailFromApi } from '../../api/goods/goodsEdit';
import { buildAttributeAddListPayload, hydrateMultiAttrFromShopEdit } from './attrGroup';
import { buildGoodsAddList, buildSpecLinesForMultiSpecEditor, newSpecLine } from './specLine';

const detailOf = (...goodsAddList: object[]) =>
  normalizeShopGoodEditDetailFromApi({ goodsAddList });
const skusOf = (...skuList: object[]) => normalizeGoodsListItemFromApi({ skuList }).skuList;

test.each([
  ['nothing', [], ['默认', '', '']],
  [
    'an unlimited row',
    [{ salePrice: 12.5, exchangeStock: 9999, limited: '0' }],
    ['默认', '12.5', ''],
  ],
  ['a row that does not say so', [{ exchangeStock: 9999 }], ['默认', '', '9999']],
  ['a price in words', [{ specification: '大', salePrice: '面议', stock: 0 }], ['大', '', '0']],
])('%s opens as a line', (_, rows, [specification, salePrice, stock]) => {
  const lines = buildSpecLinesForMultiSpecEditor(detailOf(...rows));
  expect(lines).toHaveLength(1);
  expect(lines).toMatchObject([{ specification, salePrice, stock }]);
});

test('only the first nameless row is the usual one', () => {
  expect(buildSpecLinesForMultiSpecEditor(detailOf({}, {}))).toMatchObject([
    { specification: '默认' },
    { specification: '' },
  ]);
});

test('a row is completed from its own specification, by code or else by place', () => {
  const skus = skusOf(
    { skuCode: '1', salePrice: 8, display: 0 },
    { skuCode: '2', salePrice: 9, stock: 4, limited: 1, display: 1 },
  );
  const byCode = buildSpecLinesForMultiSpecEditor(detailOf({ skuCode: '2' }), skus);
  expect(byCode).toMatchObject([{ salePrice: '9', stock: '4', saved: { display: 1 } }]);
  const byPlace = buildSpecLinesForMultiSpecEditor(detailOf({ specification: '小' }), skus);
  expect(byPlace).toMatchObject([{ specification: '小', salePrice: '8', saved: { skuCode: '1' } }]);
  expect(buildSpecLinesForMultiSpecEditor(undefined, skus)).toHaveLength(2);
});

test.each([
  ['1,280.5', ' ', { salePrice: 1280.5, exchangeStock: 9999, limited: 0 }],
  ['12.345', '0', { salePrice: 12.345, exchangeStock: 0, limited: 1 }],
  ['12元', '30份', { salePrice: 12, exchangeStock: 30, limited: 1 }],
])('the price %s with the stock "%s" is saved as %j', (salePrice, stock, row) => {
  const line = { ...newSpecLine(' 大杯 '), salePrice, stock };
  expect(buildGoodsAddList([line])).toEqual([{ specification: '大杯', ...row }]);
});

test('what no form shows goes back as it came, digit for digit', () => {
  const row = { skuCode: '1068231000000000101', costPrice: '3.10', display: 0, sort: 7 };
  const lines = buildSpecLinesForMultiSpecEditor(detailOf(row));
  expect(buildGoodsAddList(lines)).toMatchObject([row]);
});

test('untouched groups go back as they came, others told apart, bounded and without blank ones', () => {
  const saved = [
    { addPrice: 1, attributeTypeName: '加料', minBuyLimit: -1, maxBuyLimit: 3, mustSelect: 0 },
    { addPrice: 0, attributeTypeName: ' ', attributeList: [{ name: '' }] },
    { attributeTypeName: '辣度', attributeList: [{ name: ' 微辣 ' }], maxBuyLimit: 2 },
  ];
  const groups = hydrateMultiAttrFromShopEdit(saved);
  expect(buildAttributeAddListPayload(groups)).toBe(saved);
  const touched = { ...groups, saved: undefined };
  expect(buildAttributeAddListPayload(touched)).toEqual([
    {
      attributeTypeName: '辣度',
      addPrice: 0,
      mustSelect: 1,
      minBuyLimit: 1,
      maxBuyLimit: 1,
      attributeList: [{ name: '微辣' }],
    },
    {
      attributeTypeName: '加料',
      addPrice: 1,
      mustSelect: 0,
      minBuyLimit: -1,
      maxBuyLimit: 3,
      attributeList: [],
    },
  ]);
});
