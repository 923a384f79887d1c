import { goodsList, superGoodsList } from '../../src/api/goods/goods';
import {
  shopTagAdd,
  shopTagDelete,
  shopTagList,
  shopTagModify,
} from '../../src/api/goods/goodsCategories';
import { changeGoodsStatus, shopGoodAdd, shopGoodBatchLaunch } from '../../src/api/goods/goodsEdit';
import { blankGoodsValues, goodsToSave } from '../../src/goods/form/goodsFormValues';
import { postSettleOpenProgress } from '../../src/net/currentShop';
import { logInAs, useSimulator } from '../../test/simulator';
import { menuOf } from './menu';

const simulator = useSimulator();
beforeEach(() => logInAs('13800138000'));

const menu = () => menuOf(simulator.world.at());
const categoryNames = async () => (await shopTagList()).data?.map(({ tagName }) => tagName);
const firstCategory = async () => (await goodsList()).data?.[0];

test('a change to a dish shows in every list, each of which keeps its digits', async () => {
  const dish = (await firstCategory())?.goodsList[0];
  const skuCode = dish?.skuList[0]?.skuCode;
  expect([dish?.gdCode, skuCode]).toEqual(['10682310000000001', '1068231000000000101']);

  const change = { skuCode, name: '香锅', display: 0, limited: 1, saleableStock: 7 } as const;
  expect(await changeGoodsStatus([change])).toEqual({ success: true });
  const shown = { gdName: '香锅', skuList: [{ display: 0, limited: 1, stock: 7 }] };
  expect((await firstCategory())?.goodsList[0]).toMatchObject(shown);
  expect((await superGoodsList({ keyword: '香锅' })).data).toContainEqual(
    expect.objectContaining({ gdName: '香锅' }),
  );
  const offShelf = (await goodsList({ sale_able: '2' })).data?.flatMap((group) => group.goodsList);
  expect(offShelf?.[0]).toMatchObject(shown);
  expect(await changeGoodsStatus([{ skuCode: '1' }])).toMatchObject({ message: '商品不存在' });
});

test('dishes and categories move between the neighbours that are named', async () => {
  const [first, second, third] = (await firstCategory())?.goodsList ?? [];
  await shopGoodBatchLaunch([
    { gdCode: first?.gdCode ?? '', preGdCode: second?.gdCode, nextGdCode: third?.gdCode },
  ]);
  const moved = (await firstCategory())?.goodsList.map(({ gdCode }) => gdCode);
  expect(moved?.slice(0, 3)).toEqual([second?.gdCode, first?.gdCode, third?.gdCode]);

  const names = menu().categories.map(({ name }) => name);
  const last = menu().categories.at(-1);
  const nextTagCode = String(menu().categories[0]?.code);
  await shopTagModify({ tagCode: String(last?.code), nextTagCode });
  expect(await categoryNames()).toEqual([names.at(-1), ...names.slice(0, -1)]);
});

test('a category comes last, has a name of its own, and goes only when it is empty', async () => {
  await shopTagAdd({ tagName: '早餐' });
  expect((await categoryNames())?.at(-1)).toBe('早餐');
  expect(await shopTagAdd({ tagName: '早餐' })).toMatchObject({ success: false });
  expect(await shopTagDelete(String(menu().categories.at(-1)?.code))).toEqual({ success: true });
  expect(await categoryNames()).not.toContain('早餐');
  expect(await shopTagDelete(String(menu().categories[0]?.code))).toMatchObject({
    success: false,
  });
});

test('the first dish on sale ends that task of the opening', async () => {
  await logInAs('13800138015');
  const goodsTask = async () => {
    const { data } = await postSettleOpenProgress('13800138015');
    return Object(data).tasks.find(({ task_key }: { task_key: string }) => task_key === 'goods');
  };
  expect(await goodsTask()).toMatchObject({ status: 0 });
  await shopTagAdd({ tagName: '早餐' });
  const tagCode = (await shopTagList()).data?.[0]?.tagCode ?? '';
  const rows = [{ specification: '一个', salePrice: 2, exchangeStock: 50, limited: 1 }];
  const blank = { ...goodsToSave(blankGoodsValues()), businessType: '10005' };
  const dish = { ...blank, name: '肉包', tagCode, goodsAddList: rows };
  expect(await shopGoodAdd(dish)).toEqual({ success: true });
  expect(await goodsTask()).toMatchObject({ status: 1 });
});
