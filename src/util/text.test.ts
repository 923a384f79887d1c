import { cutText, lengthLimit, shortenMiddle } from './text';

test.each([
  ['米饭', 6, '米饭'],
  ['招牌麻辣香锅+肥牛', 8, '招牌麻…锅+肥牛'],
  ['😀😀😀😀😀', 3, '😀…😀'],
])('%p in %i letters keeps its begin and its end: %p', (name, length, short) => {
  expect(shortenMiddle(name, length)).toBe(short);
});

test('no emoji is cut in two', () => {
  expect(cutText('谢谢😀', 3)).toBe('谢谢');
});

test('a field takes a stored text that is longer, and no longer one', () => {
  expect([
    lengthLimit(20, '米饭'),
    lengthLimit(3, '红烧牛肉饭'),
    lengthLimit(undefined, '米饭'),
  ]).toEqual([20, 5, undefined]);
});
