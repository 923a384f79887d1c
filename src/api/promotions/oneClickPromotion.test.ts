import { normalizeOneClickPromotionPreviewPayload as readPreview } from './oneClickPreview';
import {
  normalizeOneClickPromotionAiCopyPayload as readCopy,
  normalizeOneClickPromotionTargetsPayload as readTargets,
} from './oneClickPromotion';

test('targets and templates are found in a wrapping, and rows without an id are left out', () => {
  const { list, templates, ...others } = readTargets({
    data: {
      list: [
        { gdCode: '1800000000000000001', name: ' 牛肉面 ', price: '', sellingPrice: 16 },
        { id: 3, selling_price: 9 },
        { id: ' ', title: '没有编号' },
        '不是记录',
      ],
      templates: [{ templateId: '7.8', targetType: '3' }, { name: '默认' }, { id: '甲' }, 5],
      locked: 'true',
    },
  });
  expect(list).toMatchObject([
    { id: '1800000000000000001', title: '牛肉面', price: '16' },
    { id: '3', title: '', price: undefined },
  ]);
  expect(templates).toMatchObject([
    { id: 7, target_type: 3 },
    { id: 0, name: '默认', target_type: 0 },
  ]);
  expect(others).toEqual({ locked: true, template_count: 2 });
  // A list at the top is the answer, whatever else stands beside it.
  expect(readTargets({ list: [], data: { templates: [{ id: 1 }] } }).templates).toEqual([]);
});

test('a preview keeps the slots that have a place', () => {
  const answer = {
    preview: {
      layout: { title: { x: '12', y: 30, textColor: '#fff' }, price: { x: 4 } },
      layers: { title: ' 牛肉面 ', none: null },
      template: {},
    },
  };
  expect(readPreview({ data: answer })).toMatchObject({
    poster_url: '',
    preview: {
      layout: { title: { x: 12, y: 30, color: '#fff' } },
      layers: { title: '牛肉面' },
      template: { name: '', code: '' },
    },
  });
  expect(readPreview({ posterUrl: 'p' })).toMatchObject({ poster_url: 'p', preview: undefined });
});

test.each([
  [{ share_path: ' ', preview: { wxPath: 'b' } }, 'b'],
  [{ preview: { layers: { path: 'c' } } }, 'c'],
  [{ path: ' /Pages/shop ' }, '/Pages/shop'],
  [{ path: '/shop' }, undefined],
])('the page to share: %j', (answer, path) => {
  expect(readPreview(answer).share_path).toBe(path);
});

test.each([
  [' 香 ', '香'],
  [{ text: '外', data: { slogan: '内' } }, '外'],
  [{ data: { slogan: '内' } }, '内'],
  [null, ''],
])('the suggested words: %j', (answer, words) => {
  expect(readCopy(answer)).toBe(words);
});
