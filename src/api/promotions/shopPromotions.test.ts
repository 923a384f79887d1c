import { logInAs, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import { setShopId } from '../../session/session';
import { normalizePromotionActConfigFromApi } from './promotionActConfig';
import {
  abandonShopReduceActivity,
  existPromotionCanCreate,
  normalizeShopActivityItemFromApi,
  shopActivityList,
  shopPromotionDetailGet,
  shopPromotionDraftList,
} from './shopPromotions';
import {
  createShopActivity,
  createShopCouponActivity,
  parseTimePromotionActResponse,
  type ShopReduceBody,
  updateShopTimePromotion,
} from './storePromotion';

const simulator = useSimulator();
const QUIET_SHOP = 1068232;
beforeEach(async () => {
  await logInAs('13800138000');
  await setShopId(QUIET_SHOP);
});

const REDUCE: ShopReduceBody = {
  promotion_name: '午市满减',
  begin_time: '2020-01-01 09:00:00',
  end_time: '2099-01-01 09:00:00',
  open_type: 1,
  time_setting: '',
  reduce_info: [{ meet_price: 1, cut_price: 1, modelCutId: 0 }],
};

const namesOf = async (status: string) =>
  (await shopActivityList({ status, page: 1, page_size: 20 })).data?.map(({ name }) => name);

test('a 满减 runs on the orders until it is ended, and there is one at a time', async () => {
  const { data } = await createShopActivity(REDUCE);
  const id = String(data?.promotionId);
  expect(await namesOf('8')).toEqual(['午市满减']);
  expect(await existPromotionCanCreate('4')).toEqual({ success: true, data: false });
  expect((await createShopActivity(REDUCE)).message).toBe('已有未结束的满减活动，请结束后再创建');

  const book = simulator.orderBook(QUIET_SHOP);
  const [order] = book.arrive(1);
  expect(order?.deals).toEqual(['午市满减 已优惠1.00元']);
  expect((await shopPromotionDetailGet(id)).data).toMatchObject({ merchants_cost: '1.00' });

  expect(await abandonShopReduceActivity(id)).toEqual({ success: true });
  expect(await namesOf('8')).toEqual([]);
  expect(await namesOf('9')).toEqual(['午市满减']);
  expect(book.arrive(1)[0]?.deals).toBeUndefined();
});

test('promotions follow the clock, and drafts never stand among them', async () => {
  await setShopId(1068231);
  const states = async () =>
    (await Promise.all(['7', '8', '9'].map(namesOf))).map((n) => n?.length);
  expect(await states()).toEqual([4, 5, 5]);
  simulator.setNow(new Date(Date.now() + 5 * 24 * 3_600_000));
  await logInAs('13800138000');
  expect(await states()).toEqual([2, 7, 5]);
  const drafts = await shopPromotionDraftList({ promotion_type: '1', page: 2, page_size: 20 });
  expect(drafts.data?.map(({ promotion_type }) => promotion_type)).toEqual(['1', '2', '1']);
});

test.each([
  [
    { show_status: '', status: '8' },
    { show_status: '已开始', status: '8' },
  ],
  [{ promotion_begin_time: ' ', startTime: '2027-01-05' }, { startTime: '2027-01-05' }],
  [
    { show_status: '进行中', status: '' },
    { show_status: '进行中', status: '进行中' },
  ],
  [{ status: '9' }, { show_status: undefined, status: '9' }],
  [
    { recordId: 55, promotion_id: 12 },
    { list_record_id: '55', promotion_id: '12', id: '12' },
  ],
  [{ id: 12 }, { list_record_id: '12', promotion_id: '12', id: '12' }],
  [null, { list_record_id: '', promotion_id: '' }],
])('the row %j', (row, item) => {
  expect(normalizeShopActivityItemFromApi(row)).toMatchObject(item);
});

test('a draft has some of its fields one level down', async () => {
  simulator.next({
    path: PATHS.urlActPList,
    answer: {
      code: 0,
      data: [{ promotion_id: 5, promotion: { name: 'A' }, data: { name: 'B' } }, '乱码'],
    },
  });
  const query = { promotion_type: '12', page: 1, page_size: 20 };
  const { data = [] } = await shopPromotionDraftList(query);
  expect(data.map(({ promotion_id, name }) => [promotion_id, name])).toEqual([
    ['5', 'B'],
    ['', undefined],
  ]);
});

test.each([
  [321, { promotionId: '321' }],
  [{ promotion_id: ' 8 ', id: 9 }, { promotionId: '8' }],
  [{ repeat_goods_list: [{ goods_id: 1 }] }, { repeatGoodsList: [{ goods_id: 1 }] }],
  [[7], {}],
])('the answer %j to a new promotion', (payload, result) => {
  expect(parseTimePromotionActResponse(payload)).toEqual(result);
});

test('choices that are no list are none, and an untitled one is called by its value', () => {
  const config = normalizePromotionActConfigFromApi({
    terminal_list: '全部',
    terminalList: [{ value: 1 }],
    partnerList: [{ name: '全部', key: 0 }, { value: 3 }],
  });
  expect(config.terminal_list).toEqual([]);
  expect(config.partner_list).toEqual([
    { title: '全部', value: '0' },
    { title: '3', value: '3' },
  ]);
});

test('nothing is sent without what it is for', async () => {
  const body = { promotion_id: ' ' } as Parameters<typeof updateShopTimePromotion>[0];
  expect((await updateShopTimePromotion(body)).message).toBe('缺少活动 id');
  const coupons = { business_code: '10005', begin_time: '', end_time: '', coupon_list: [] };
  expect((await createShopCouponActivity(coupons)).message).toBe('缺少校区信息');
  expect(simulator.log).toEqual([]);
});
