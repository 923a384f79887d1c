import { publishedText } from './publishedText';
import { categoryMark, countDishes, noteOf, pictureStateOf, priceText } from './recognisedDish';

const PICTURE = { thumbnail: 'a.png' };
const OPEN = { ...PICTURE, imageMatchStatus: 0, candidateThumbnails: ['', 'b.png'] };

test.each([
  [
    { ...OPEN, tagMatchStatus: 0, tagName: '面食' },
    'alternatives',
    '自动分类：面食',
    '建议确认分类与主图',
  ],
  [
    { thumbnail: ' ', tagMatchStatus: 1, tagName: '面食' },
    'needImage',
    '库无匹配',
    '上架前请先为它配图',
  ],
  [{ ...OPEN, imageMatchStatus: 3, tagMatchStatus: 1, tagName: '面食' }, 'matched', '面食', ''],
  [{ ...PICTURE, tagMatchStatus: 2, confidence: 150 }, 'matched', '库无匹配', '置信度 100%'],
  [{ ...OPEN, confidence: 92.35 }, 'alternatives', '自动分类：未分类', '置信度 92.4% · 建议确认'],
  [{ ...PICTURE, tagCode: '7', confidence: -5 }, 'matched', '未分类', '置信度 0%'],
  [{ ...PICTURE, tagCode: '0' }, 'matched', '库无匹配', ''],
])('the dish %j is %s', (dish, picture, category, note) => {
  expect(pictureStateOf({ ...dish })).toBe(picture);
  expect(categoryMark({ ...dish }).text).toBe(category);
  expect(noteOf({ ...dish })).toBe(note);
});

test.each([
  [14, '¥14.00'],
  ['', '¥—'],
  [undefined, '¥—'],
  ['时价', '¥时价'],
])('the price %j reads %s', (salePrice, text) => {
  expect(priceText({ salePrice })).toBe(text);
});

test('the service counts the pictures of a finished menu, the app those of one that is read', () => {
  const items = [PICTURE, {}, PICTURE];
  expect(countDishes({ status: 2, matchedNum: 1, items })).toMatchObject({
    matched: 1,
    pending: 2,
  });
  expect(countDishes({ status: 1, matchedNum: 1, items })).toMatchObject({
    matched: 2,
    pending: 1,
  });
  expect(countDishes({ totalNum: 12 })).toMatchObject({ total: 12 });
});

test.each([
  [undefined, '批量上架已提交'],
  [{ failNum: 2, failedItems: [{ gdName: '面' }, { gdName: '饭', reason: '重名' }] }, '面\n重名'],
  [{ successNum: 1, failedItems: [{ gdName: '面' }] }, '面'],
  [{ failNum: 2 }, '成功 0，失败 2'],
])('the outcome %j is told as %s', (outcome, message) => {
  expect(publishedText(outcome).message).toBe(message);
});
