import { logInAs, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import {
  goodsList,
  normalizeGoodsListItemFromApi,
  shopGoodListInfo,
  superGoodsList,
} from './goods';
import { loadGoodsTagCategoriesForShop } from './goodsCatalogue';

const simulator = useSimulator();
beforeEach(() => logInAs('13800138000'));

test.each([
  [{ gdCode: ' 0012 ' }, { gdCode: '0012', skuList: [] }],
  [
    { gd_code: 12, gd_name: 7 },
    { gdCode: '12', gdName: '7' },
  ],
  [{ gdCode: ' ' }, { gdCode: undefined }],
  [{ sku_code: 7, stock: '5份' }, { skuList: [{ skuCode: '7', stock: 5 }] }],
  [
    { skuList: [null, { skuCode: 0, Display: '0' }] },
    { skuList: [{}, { skuCode: '0', display: 0 }] },
  ],
  [{ saleNum: '15 份' }, { saleNum: 15 }],
  [{ saleNum: '很多' }, { saleNum: '很多' }],
  [{ sale_num: '很多' }, { saleNum: undefined }],
  [{ thumbnail: ' ', skuList: [{}, { pic: ' /b.png' }] }, { imageUrl: '/b.png' }],
])('the goods row %j reads as %j', (row, goods) => {
  expect(normalizeGoodsListItemFromApi(row)).toMatchObject(goods);
});

test('codes beyond what a number holds keep every digit', async () => {
  const text =
    '{"code":0,"data":[{"tagCode":1,"goodsList":[{"gdCode":10682310000000001,"skuList":[{"skuCode":1068231000000000101}]}]}]}';
  simulator.next({ path: PATHS.goodsList, text });
  expect((await goodsList()).data).toMatchObject([
    {
      tagCode: '1',
      goodsList: [{ gdCode: '10682310000000001', skuList: [{ skuCode: '1068231000000000101' }] }],
    },
  ]);
});

test('one dish is found in whatever it is wrapped, and an answer without one is a failure', async () => {
  const data = [{ goods: { data: { gdName: '米饭' } } }];
  for (const answer of [{ data }, { gdName: '米饭' }, { goods: { gdName: '米饭' } }]) {
    simulator.next({ path: PATHS.shopGoodListInfo, answer: { code: 0, ...answer } });
    expect((await shopGoodListInfo({ gdCode: '1' })).data).toMatchObject({ gdName: '米饭' });
  }
  simulator.next({ path: PATHS.shopGoodListInfo, answer: { code: 0, data: null } });
  expect(await shopGoodListInfo({ gdCode: '1' })).toMatchObject({ success: false });
});

test('a market page names its size as text', async () => {
  const answer = { code: 0, data: { list: [{ gdCode: 1 }], total: 9 } };
  simulator.next({ path: PATHS.superGoodsList, answer });
  expect(await superGoodsList({ tagCode: '3', keyword: '' })).toMatchObject({
    data: [{ gdCode: '1' }],
    total: 9,
  });
  const { data } = simulator.log[0] ?? {};
  expect(data).toMatchObject({ pageNo: 1, pageSize: '20', tagCode: 3 });
  expect(data).not.toHaveProperty('keyword');
});

test('a campus shop has its dishes in one answer, or else in the market catalogue', async () => {
  const whole = [{ tagCode: 0, tagName: '全部', goodsList: [{ gdCode: 1 }] }];
  simulator.next({ path: PATHS.goodsList, answer: { code: 0, data: whole } });
  expect(await loadGoodsTagCategoriesForShop()).toMatchObject({
    reqType: '0',
    data: [{ tagName: '全部', goodsList: [{ gdCode: '1' }] }],
  });
  simulator.next({ path: PATHS.goodsList, answer: { code: 0, data: [{ tagName: '小吃' }] } });
  expect((await loadGoodsTagCategoriesForShop()).data).toMatchObject([
    { tagName: '全部' },
    { tagName: '香锅' },
    {},
    {},
    {},
    {},
  ]);
});

test('a market shop is asked category by category, and one that is refused says so', async () => {
  await logInAs('13800138004');
  const tags = [{ tagCode: 5, tagName: '零食' }, { tagCode: 6 }];
  simulator.next({ path: PATHS.superGoodsTagList, answer: { code: 0, data: tags } });
  simulator.next({ path: PATHS.superGoodsList, answer: { code: 0, data: [{ gdCode: 1 }] } });
  simulator.next({ path: PATHS.superGoodsList, answer: { code: 1, msg: '忙' } });
  expect(await loadGoodsTagCategoriesForShop()).toMatchObject({
    reqType: '1',
    data: [
      { tagCode: '0', tagName: '全部', goodsList: [{ gdCode: '1' }] },
      { tagCode: '5', tagName: '零食', goodsList: [{ gdCode: '1' }] },
      { tagCode: '6', tagName: '', goodsList: [], failure: { message: '忙' } },
    ],
  });
  // One lost page is asked for again.
  simulator.next({ path: PATHS.superGoodsList, cut: true });
  expect((await loadGoodsTagCategoriesForShop()).success).toBe(true);
  simulator.next({ path: PATHS.superGoodsList, cut: true, times: 99 });
  expect((await loadGoodsTagCategoriesForShop()).success).toBe(false);
});
