import { normalizeGoodsListItemFromApi } from '../../api/goods/goods';
import { normalizeShopGoodEditDetailFromApi } from '../../api/goods/goodsEdit';
import { stockText } from '../goodsState';
import {
  buildAttributeAddListPayload,
  hydrateMultiAttrFromShopEdit,
  newAttrGroup,
  newAttribute,
  newAttrOption,
} from './attrGroup';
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

test('there is enough of what nobody has counted, in the menu as in its form', () => {
  const [sku] = skusOf({ salePrice: 8 });
  expect(stockText(sku)).toBe('不限');
  expect(buildSpecLinesForMultiSpecEditor(undefined, sku && [sku])).toMatchObject([{ stock: '' }]);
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
  ['１２。5', '1,000', { salePrice: 12.5, exchangeStock: 1000, limited: 1 }],
  ['0', '0', { salePrice: 0, exchangeStock: 0, limited: 1 }],
])('the price %s with the stock "%s" is saved as %j', (salePrice, stock, row) => {
  const line = { ...newSpecLine(' 大杯 '), salePrice, stock };
  expect(buildGoodsAddList([line])).toEqual([{ specification: '大杯', ...row }]);
});

test.each([
  { skuCode: '1068231000000000101', costPrice: '3.10', display: 0, sort: 7 },
  { salePrice: 12.345, exchangeStock: -2, limited: 1 },
  { limited: 1, exchangeStock: undefined },
  { limited: '0', exchangeStock: 50 },
  { specification: '一份足够三到四个人吃的超大份全家桶套餐（含饮料）' },
])('the size %j goes back as it came', (row) => {
  const lines = buildSpecLinesForMultiSpecEditor(detailOf(row));
  expect(buildGoodsAddList(lines)).toMatchObject([row]);
});

test('a size of which nobody knows a count is never sold out by a save', () => {
  const lines = buildSpecLinesForMultiSpecEditor(detailOf({ salePrice: 8 }));
  expect(lines).toMatchObject([{ stock: '' }]);
  expect(buildGoodsAddList(lines)).toMatchObject([{ exchangeStock: 9999, limited: 0 }]);
});

const FLAVOURS = {
  attributeTypeName: '辣度',
  addPrice: 0,
  mustSelect: 0,
  minBuyLimit: 0,
  maxBuyLimit: 2,
  attributeList: [
    { name: '微辣', saleStatus: 0 },
    { name: '加麻', salePrice: '0.50' },
  ],
};
const ADD_ONS = {
  attributeTypeName: '加料',
  addPrice: 1,
  mustSelect: 0,
  minBuyLimit: -1,
  maxBuyLimit: 3,
  attributeList: [{ name: '椰果', salePrice: '2.00', saleStatus: 0 }],
};

test('a change to the add-ons leaves the flavours as they came', () => {
  const { attributeAddList } = normalizeShopGoodEditDetailFromApi({
    attributeAddList: [
      ADD_ONS,
      { attributeTypeName: ' ', attributeList: [{ name: '', salePrice: '0.00' }] },
      FLAVOURS,
    ],
  });
  const { attrNoFeed, attrFeed } = hydrateMultiAttrFromShopEdit(attributeAddList);
  const extra = { ...newAttrGroup(), attributeTypeName: ' 主食 ' };
  const saved = buildAttributeAddListPayload({ attrNoFeed, attrFeed: [...attrFeed, extra] });
  expect(saved).toEqual([
    FLAVOURS,
    ADD_ONS,
    { ...ADD_ONS, attributeTypeName: '主食', maxBuyLimit: -1, attributeList: [] },
  ]);
});

test('of a new attribute one takes exactly one option', () => {
  const options = [{ ...newAttrOption(), name: ' 微辣 ' }];
  const attrNoFeed = [{ ...newAttribute(), attributeTypeName: '辣度', options }];
  expect(buildAttributeAddListPayload({ attrNoFeed, attrFeed: [] })).toEqual([
    {
      attributeTypeName: '辣度',
      addPrice: 0,
      mustSelect: 1,
      minBuyLimit: 1,
      maxBuyLimit: 1,
      attributeList: [{ name: '微辣' }],
    },
  ]);
});
