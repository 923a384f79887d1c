import { logInAs, useSimulator } from '../../../test/simulator';
import { type GoodsTagGroup, readTagGroup } from '../../api/goods/goods';
import { PATHS } from '../../net/paths';
import {
  filterMerchantHubGoods,
  goodsItemMatchesKeyword,
  type HubStatusTab,
  loadGoodsCategoriesForHub,
} from './hubData';
import { menuCategories } from './menuView';

const simulator = useSimulator();

const category = (tagName: string, goodsList: object[] = [], more: object = {}): GoodsTagGroup =>
  readTagGroup({ tagCode: tagName.length, tagName, goodsList, ...more });

const MENU = [
  category('盖饭', [
    { gdName: '牛腩饭', skuList: [{ specification: '大份' }, { saleStatus: 0 }] },
    { gdName: '鸡丁饭', skuList: [{ display: '0', saleStatus: 0 }] },
    { gdName: '素饭', skuList: [{ saleStatus: 0 }] },
    { gdName: 'Rice' },
  ]),
  category('汤', [{ gdName: '蛋花汤' }]),
];

test.each<[number, HubStatusTab, string, string[]]>([
  [0, 'all', '', ['牛腩饭', '鸡丁饭', '素饭', 'Rice']],
  [0, 'on_sale', '', ['牛腩饭', 'Rice']],
  [0, 'off', '', ['鸡丁饭']],
  [0, 'soldout', '', ['素饭']],
  [0, 'all', ' 大份 ', ['牛腩饭']],
  [0, 'all', '  ', ['牛腩饭', '鸡丁饭', '素饭', 'Rice']],
  [0, 'all', 'rice', []],
  [1, 'all', '', ['蛋花汤']],
])('category %i in state %s with "%s" shows %j', (index, tab, text, names) => {
  const shown = filterMerchantHubGoods(MENU[index]?.goodsList ?? [], tab, text);
  expect(shown.map(({ gdName }) => gdName)).toEqual(names);
});

test('a blank text finds nothing by itself', () => {
  expect(MENU[0]?.goodsList.some((goods) => goodsItemMatchesKeyword(goods, ' '))).toBe(false);
});

test('one chooses among named categories that customers see, or the whole where there are none', () => {
  const whole = category('全部', [{ gdName: '米饭' }], { tagCode: 0 });
  const hidden = category('后厨', [{ gdName: '汤底' }], { display: 0 });
  expect(menuCategories([whole, hidden, category(' '), ...MENU])).toEqual(MENU);
  // A canteen names them by itself.
  expect(menuCategories([whole, hidden, category(' ')], true)).toEqual([category(' ')]);
  expect(menuCategories([whole, hidden])).toEqual([whole]);
});

test('a market whose categories cannot be read has not lost its menu', async () => {
  await logInAs('13800138004');
  simulator.next({ path: PATHS.superGoodsTagList, answer: { code: 1, msg: '系统繁忙' } });
  expect(await loadGoodsCategoriesForHub('1')).toMatchObject({ message: '系统繁忙' });
  const names = (await loadGoodsCategoriesForHub('1')).data?.map(({ tagName }) => tagName);
  expect(names?.slice(0, 2)).toEqual(['全部', '方便速食']);
});
