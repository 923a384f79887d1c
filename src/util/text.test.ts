import { brokenAfterSigns, cutText, lengthLimit } from './text';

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

test.each([
  ['网络异常，请重试', '网络异常，请重试'],
  ['装修店铺后才有首页，下次登录可以继续', '装-修-店-铺-后-才-有-首-页，下-次-登-录-可-以-继-续'],
  ['当前店铺未设置经纬度请联系客服', '当前店铺未设置经纬度请联系客服'],
])('a sentence breaks after its signs, where its phrases fit on a line: %s', (text, joined) => {
  expect(brokenAfterSigns(text).replaceAll('\u2060', '-')).toBe(joined);
});
