import { normalizeGoodsListItemFromApi } from '../../api/goods/goods';
import { goodsMatchGdCode, normalizeGdKey, refGoodsForLine } from './goodsCodes';

test.each([
  [' 12 34', 1234, true],
  ['0012', '12', false],
  ['001234567890123456789', '1234567890123456789', true],
  ['1234567890123456789', '1234567890123456788', false],
  ['A12', 'a12', false],
])('%j and %j name the same dish: %j', (a, b, isSame) => {
  expect(goodsMatchGdCode(a, b)).toBe(isSame);
});

test('a line finds its dish in its own specification, and in no other', () => {
  const dish = normalizeGoodsListItemFromApi({
    gdCode: '7',
    skuList: [{ skuCode: '71' }, { skuCode: '72' }],
  });
  const skuOf = (gdCode: string, skuCode?: string) =>
    refGoodsForLine([dish], { gdCode, skuCode })?.sku?.skuCode;
  expect([skuOf('7', '72'), skuOf('7'), skuOf('7', '79')]).toEqual(['72', '71', undefined]);
  expect([normalizeGdKey(' 1　2 '), normalizeGdKey('A12')]).toEqual(['12', '']);
});
