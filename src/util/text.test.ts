import { cutText, lengthLimit } from './text';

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
