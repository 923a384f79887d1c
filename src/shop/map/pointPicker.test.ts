import { useSimulator } from '../../../test/simulator';
import { useTips } from '../../../test/tips';
import { createPointPicker } from './pointPicker';

useSimulator();
const tips = useTips();

test('where the map begins is no place of the shop until somebody has seen the map', () => {
  const picker = createPointPicker('');
  expect(picker.pick()).toBeUndefined();
  // A finger on a ground without streets says nothing either.
  picker.hear({ type: 'coord', latitude: 31.24, longitude: 121.47 });
  expect(picker.pick()).toBeUndefined();
  expect(tips()).toHaveLength(2);

  picker.hear({ type: 'tiles_ok', source: 'osm' });
  expect(picker.pick()).toEqual(['121.470', '31.240']);
});

test('a map that is loaded anew shows the point that was chosen', () => {
  const picker = createPointPicker('114.4,30.5');
  picker.hear({ type: 'coord', latitude: 30.51, longitude: 114.41 });
  picker.hear({ type: 'ready' });
  expect(picker.store.getState().centre).toEqual({ latitude: 30.51, longitude: 114.41 });
});

test('the point that a shop has, or a place that was found, needs no map', async () => {
  expect(createPointPicker('114.4,30.5').pick()).toEqual(['114.400', '30.500']);

  const picker = createPointPicker('');
  picker.type('光谷广场');
  await picker.search();
  const [hit] = picker.store.getState().hits;
  if (hit) picker.choose(hit);
  expect(picker.pick()).toEqual(['114.399', '30.506']);
  expect(picker.store.getState().hits).toEqual([]);
});

test('the places that were found stay until the next search has ended', async () => {
  const picker = createPointPicker('');
  picker.type('光谷');
  await picker.search();
  picker.type('月球');
  const search = picker.search();
  expect(picker.store.getState()).toMatchObject({ hits: [{}], isSearching: true });
  await search;
  const nothing = '未找到相关地点，可换个关键词试试';
  expect(picker.store.getState()).toMatchObject({ hits: [], isSearching: false, banner: nothing });

  picker.type(' ');
  expect(picker.store.getState().banner).toBe('');
  await picker.search();
  expect(picker.store.getState().banner).toBe('请输入地址、道路或地标名称');
});
