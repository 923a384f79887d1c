import { isSame, layOver, layTogether } from './layOver';

const small = { code: 'S', price: 8, stock: 30 };
const large = { code: 'L', price: 12, stock: 30 };
const opened = { name: '牛肉面', detail: '', display: 1, sizes: [small, large] };
const codeOf = ({ code }: Record<string, unknown>) => String(code);

test('a new description leaves price, stock, shelf and sizes to who changed them meanwhile', () => {
  const now = {
    ...opened,
    display: 0,
    sizes: [{ ...small, price: 99, stock: 2 }, large, { code: 'XL', price: 15, stock: 5 }],
  };
  const typed = { ...opened, detail: '不辣' };
  expect(layOver(now, opened, typed, codeOf)).toEqual({ ...now, detail: '不辣' });
});

test('within one size only what was touched is changed', () => {
  const now = { ...opened, sizes: [{ ...small, stock: 2 }, large] };
  const typed = {
    ...opened,
    sizes: [
      { ...small, price: 9 },
      { code: 'M', price: 10, stock: 1 },
    ],
  };
  expect(layOver(now, opened, typed, codeOf).sizes).toEqual([
    { code: 'S', price: 9, stock: 2 },
    { code: 'M', price: 10, stock: 1 },
  ]);
});

test('a size that another phone took out comes back only for who has changed it', () => {
  const now = { ...opened, sizes: [small] };
  const untouched = { ...opened, sizes: [{ ...small, price: 9 }, large] };
  const touched = { ...opened, sizes: [small, { ...large, price: 13 }] };
  const sizesAfter = (typed: typeof opened) => layOver(now, opened, typed, codeOf).sizes;
  expect(sizesAfter(untouched)).toEqual([{ ...small, price: 9 }]);
  expect(sizesAfter(touched)).toEqual([small, { ...large, price: 13 }]);
});

test('what two phones have added stands there once', () => {
  const now = { ...opened, sizes: [small, large, { code: 'M', price: 10, stock: 1 }] };
  const typed = { ...opened, sizes: [small, large, { code: 'M', price: 11, stock: 1 }] };
  expect(layOver(now, opened, typed, codeOf)).toEqual(typed);
});

test('fields that mean nothing apart come from one phone', () => {
  const lay = layTogether<typeof range>('least', 'most');
  const range = { prefix: 'A', least: '1', most: '12' };
  const now = { prefix: 'B', least: '20', most: '30' };
  expect(lay(now, range, { ...range, most: '15' })).toEqual({ ...range, prefix: 'B', most: '15' });
  expect(lay(now, range, { ...range, prefix: 'C' })).toEqual({ ...now, prefix: 'C' });
});

test('a list without keys is one value', () => {
  expect(layOver([1, 2], [1], [1])).toEqual([1, 2]);
  expect(layOver([1, 2], [1], [3])).toEqual([3]);
  // Nor do keys help that two rows share.
  const dearer = [small, { ...small, price: 9 }];
  expect(layOver([small, small], [small, small], dearer, codeOf)).toEqual(dearer);
});

test.each([
  ['5', '5.00', true],
  ['10.50', '10.5', true],
  ['50', '5', false],
  ['0922', '922', false],
])('"%s" and "%s" say the same: %s', (one, other, same) => {
  expect(isSame({ fee: one }, { fee: other })).toBe(same);
});
