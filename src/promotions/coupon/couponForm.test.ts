import { promotionsOf } from '../../../simulator/promotions/promotionBook';
import { logInAs, useSimulator } from '../../../test/simulator';
import { normalizePromotionActConfigFromApi } from '../../api/promotions/promotionActConfig';
import { setSchoolId } from '../../session/session';
import { type AlertRequest, registerAlertPresenter } from '../../ui/dialogs';
import { type Coupon, type CouponFormState, type CouponShop, createCouponForm } from './couponForm';
import { couponPeriods, couponUserItems, couponUsers } from './couponOptions';

const simulator = useSimulator();
const told = jest.fn<void, [AlertRequest]>();
const tips = () => told.mock.calls.map(([{ message }]) => message);

beforeEach(async () => {
  jest.clearAllMocks();
  registerAlertPresenter(told);
  await logInAs('13800138001');
  await setSchoolId('3307');
});

const COUPON: Coupon = {
  condition: '10.50',
  amount: '9.99',
  count: '100',
  days: '7',
  forUser: '1',
  sharesReduce: false,
};
const GROUPED: CouponShop = { layout: 'grouped', businessCode: '10001' };
const DETAILED: CouponShop = { layout: 'detailed', businessCode: '10001' };

async function publish(shop: CouponShop, change: Partial<CouponFormState>) {
  const form = createCouponForm({ onSuccess: jest.fn(), isShown: () => true });
  form.change({
    period: { begin: '2027-01-01 09:30', end: '2099-01-01 09:30' },
    coupons: [COUPON],
    isAgreed: true,
    ...change,
  });
  await form.publish(shop);
  return form.store.getState();
}

test.each([
  [GROUPED, { for_user: '1', reduce: '0' }],
  [DETAILED, { for_user: '2', reduce: '1' }],
])('coupons are for whom the layout asks: %j', async (shop, sent) => {
  const { outcome } = await publish(shop, { forUser: '2' });
  const [made] = promotionsOf(simulator.world.at(1068310));
  expect(outcome).toEqual({ promotionId: String(made?.id), promotionType: '6' });
  expect(made?.body).toMatchObject({
    begin_time: '2027-01-01 09:30:00',
    coupon_list: [{ amount_condition: '10.5', amount: '9.99', coupon_num: 100, ttl: '7', ...sent }],
  });
});

const BAD_AMOUNT = '优惠券的代金券金额不能大于使用门槛或不能为0';
const INCOMPLETE = '第1档：请填写有效门槛、面额与发行量';

test.each<[string, CouponShop, Partial<Coupon>]>([
  [BAD_AMOUNT, GROUPED, { condition: '10', amount: '10' }],
  [BAD_AMOUNT, GROUPED, { condition: '0', amount: '5' }],
  [INCOMPLETE, GROUPED, { condition: '' }],
  [INCOMPLETE, GROUPED, { count: '很多' }],
  [INCOMPLETE, DETAILED, { count: '' }],
  ['优惠券1：请输入优惠券数量', GROUPED, { count: '' }],
  ['第1档：请选择使用有效期', GROUPED, { days: '' }],
  ['第1档：请选择用户类型', GROUPED, { forUser: '' }],
  ['请选择领券适用人群', DETAILED, {}],
])('%s: nothing is sent', async (reason, shop, change) => {
  const { outcome } = await publish(shop, { coupons: [{ ...COUPON, ...change }] });
  expect(tips()).toEqual([reason]);
  expect(outcome).toBeUndefined();
});

test('coupons that end when they begin are not published', async () => {
  const now = '2098-01-01 09:30';
  await publish(GROUPED, { period: { begin: now, end: now } });
  expect(tips()).toEqual(['开始时间不能大于或等于结束时间']);
});

test('what is on offer can be chosen, also without a title or a value', async () => {
  const config = normalizePromotionActConfigFromApi({
    partner_list: [{ title: '全部' }, { title: '平台新用户' }],
    coupon_valid_time: [
      { value: 7, title: ' ' },
      { value: 8, title: '八天' },
    ],
  });
  expect(couponPeriods(config).map(({ label }) => label)).toEqual(['7日内有效', '八天']);
  const [, newcomers] = couponUsers(config);
  const { outcome } = await publish(DETAILED, { config, forUser: newcomers?.value });
  expect(outcome).toBeDefined();
});

test('there is something to choose from without the service', () => {
  expect(couponUserItems().map(({ label }) => label)).toEqual([
    '新用户可用',
    '老用户可用',
    '全部可用',
  ]);
  expect(couponPeriods()).toHaveLength(31);
  expect(couponPeriods()[30]).toEqual({ value: '31', label: '31日内有效' });
});
