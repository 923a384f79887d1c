import { logInAs, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import { setCommercialId, setSchoolId } from '../../session/session';
import { shopTagAdd, shopTagModify } from './goodsCategories';
import {
  changeGoodsStatus,
  type GoodsSpecRow,
  type GoodsToSave,
  normalizeShopGoodEditDetailFromApi,
  shopGoodAdd,
  shopGoodBatchLaunch,
  shopGoodEditdetail,
  shopGoodEditModify,
} from './goodsEdit';

const simulator = useSimulator();
beforeEach(() => logInAs('13800138000'));

const DONE = { code: 0, data: {} };
const sent = () => simulator.log.at(-1)?.data;
const dishOf = (...goodsAddList: GoodsSpecRow[]): GoodsToSave => ({
  businessType: ' ',
  tagCode: '3',
  name: '米饭',
  thumbnail: '',
  detail: '',
  restrictionType: '0',
  restrictionNum: '',
  packingFee: '0',
  packingFeeRule: '1',
  goodsAddList,
  attributeAddList: [],
});

test.each([
  [{ goods_add_list: [] }, { goodsAddList: undefined }],
  [{ attribute_type_list: [] }, { attributeAddList: [] }],
  [{ skuList: [{ exchange_stock: 8 }] }, { goodsAddList: [{ exchangeStock: 8, stock: 8 }] }],
])('the detail %j reads as %j', (payload, detail) => {
  expect(normalizeShopGoodEditDetailFromApi(payload)).toMatchObject(detail);
});

test('a detail without a dish is a failure, not an empty form', async () => {
  simulator.next({ path: PATHS.shopGoodEditdetail, answer: { code: 0, data: null } });
  expect(await shopGoodEditdetail('1')).toMatchObject({ success: false });
});

test('a new dish goes out with its defaults', async () => {
  await setSchoolId('31');
  simulator.next({ path: PATHS.shopGoodAdd, answer: DONE });
  const row = { specification: '', salePrice: 0, stock: 5, skuCode: '7' };
  expect(await shopGoodAdd(dishOf(row))).toEqual({ success: true });
  expect(sent()).toEqual({
    shopCode: '1068231',
    businessType: '10005',
    cityCode: expect.any(String),
    schoolCode: '31',
    tagCode: '3',
    name: '米饭',
    thumbnail: '',
    detail: '',
    restrictionType: '0',
    restrictionNum: '',
    packingFee: '0',
    packingFeeRule: '1',
    goodsAddList: [{ specification: '默认', salePrice: 0, exchangeStock: 5, limited: 1 }],
    attributeAddList: [],
    token: expect.any(String),
  });
});

test.each([
  [{ skuCode: '123456789012345' }, { skuCode: 123456789012345 }],
  [{ skuCode: '1234567890123456' }, { skuCode: '1234567890123456' }],
  [{ skuCode: '0012' }, { skuCode: '0012' }],
  [{ skuCode: '0', stock: 5, sort: ' ', display: 0 }, { display: 0 }],
])('the changed row %j goes out as %j', async (row, fields) => {
  simulator.next({ path: PATHS.shopGoodEditModify, answer: DONE });
  await shopGoodEditModify('9', dishOf(row));
  const usual = { specification: '默认', salePrice: 0, exchangeStock: 0, limited: 1 };
  expect(sent()).toMatchObject({ gdCode: '9', restrictionNum: '0' });
  expect(sent()?.goodsAddList).toEqual([{ ...usual, ...fields }]);
});

test('a change without any code is not sent', async () => {
  expect(await changeGoodsStatus([{ display: 0 }])).toMatchObject({
    message: '商品数据异常，请刷新后重试',
  });
  expect(simulator.log).toHaveLength(0);
  simulator.next({ path: PATHS.changeGoodsStatus, answer: DONE });
  await changeGoodsStatus([{ display: 0 }, { gdCode: '9', limited: 0, saleableStock: 0 }]);
  expect(sent()?.goodsList).toEqual([{ skuCode: '9', limited: '0', saleableStock: '0' }]);
});

test('a moved dish names its neighbours, digit for digit', async () => {
  simulator.next({ path: PATHS.shopGoodBatchLaunch, answer: DONE });
  await shopGoodBatchLaunch([{ gdCode: '12', nextGdCode: '10682310000000001' }]);
  const moved = { shopCode: '1068231', gdCode: 12, nextGdCode: '10682310000000001' };
  expect(sent()?.data).toEqual([moved]);
});

test('a category takes the stored merchant unless one is named, and changes only what is said', async () => {
  await setCommercialId('50');
  simulator.next({ path: PATHS.shopTagAdd, answer: DONE });
  await shopTagAdd({ tagName: '小吃', businessType: ' ', cityCode: '' });
  expect(sent()).toMatchObject({ businessType: '10005', cityCode: '50', display: '1' });

  simulator.next({ path: PATHS.shopTagModify, answer: DONE });
  await shopTagModify({ tagCode: '5', display: '0' });
  expect(Object.keys(sent() ?? {})).toEqual(['shopCode', 'tagCode', 'display', 'token']);
});
