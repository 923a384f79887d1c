import { promotionsOf } from '../../../simulator/promotions/promotionBook';
import { logInAs, useSimulator } from '../../../test/simulator';
import { useTips } from '../../../test/tips';
import { PATHS } from '../../net/paths';
import { setSchoolId } from '../../session/session';
import { createCouponForm } from '../coupon/couponForm';
import { createGroupBuyForm } from '../groupBuy/groupBuyForm';

const simulator = useSimulator();
const tips = useTips();
const book = () => promotionsOf(simulator.world.at(1068310));

beforeEach(async () => {
  await logInAs('13800138001');
  await setSchoolId('3307');
});

const period = { begin: '2098-01-01 09:30', end: '2099-01-01 09:30' };

function openCoupons(amount = '5') {
  const form = createCouponForm({ onSuccess: jest.fn(), isShown: () => true });
  const coupon = { condition: '20', amount, count: '9', days: '7', forUser: '1' };
  form.change({ period, coupons: [{ ...coupon, sharesReduce: false }], isAgreed: true });
  const publish = () => form.publish({ layout: 'grouped', businessCode: '10001' });
  return { ...form, publish };
}

test('coupons are there once although the answer was lost, and those that stood there are others', async () => {
  const [first, second] = [openCoupons(), openCoupons()];
  await first.publish();
  const count = book().length;
  simulator.next({ path: PATHS.createShopCouponURL, lost: true });
  await second.publish();
  expect(book()).toHaveLength(count + 1);
  expect(second.store.getState().outcome?.promotionId).toBe(String(book()[0]?.id));

  const third = openCoupons();
  simulator.next({ path: PATHS.createShopCouponURL, cut: true });
  await third.publish();
  expect(third.store.getState().outcome).toBeUndefined();
  await third.publish();
  expect(book()).toHaveLength(count + 2);
});

test('who leaves a form whose answer takes long, and begins anew, makes none twice', async () => {
  const count = book().length;
  simulator.next({ path: PATHS.createShopCouponURL, delay: 60 });
  const publishing = openCoupons().publish();
  await openCoupons().publish();
  await publishing;
  expect(book()).toHaveLength(count + 1);
});

test('who heard nothing of some coupons, and begins anew, makes others beside them, but not the same twice', async () => {
  const count = book().length;
  const unheard = () => {
    simulator.next({ path: PATHS.shopActivityListURL, times: 2 });
    simulator.next({ path: PATHS.shopActivityListURL, times: 2, cut: true });
    simulator.next({ path: PATHS.createShopCouponURL, lost: true });
  };
  unheard();
  await openCoupons().publish();
  const others = openCoupons('6');
  unheard();
  await others.publish();
  expect(book()).toHaveLength(count + 2);
  expect(others.store.getState().outcome).toBeUndefined();
  await openCoupons('6').publish();
  expect(book()).toHaveLength(count + 2);
  expect(tips().at(-1)).toContain('上次已创建成功');
});

test('what the list shows late is found by the next press', async () => {
  const form = openCoupons();
  const count = book().length;
  simulator.next({ path: PATHS.shopActivityListURL, times: 2 });
  simulator.next({ path: PATHS.shopActivityListURL, times: 2, answer: { code: 0, data: [] } });
  simulator.next({ path: PATHS.createShopCouponURL, lost: true });
  await form.publish();
  expect(tips()).toEqual([expect.stringContaining('无法确认')]);
  await form.publish();
  expect(book()).toHaveLength(count + 1);
  expect(tips().at(-1)).toBe('上次已创建成功；如之后改过内容，请核对');
});

test.each([
  ['the same form', {}],
  ['a new one', {}],
  ['a form whose answer is lost, too', { lost: true }],
  ['a form that is refused', { answer: { code: 1, msg: '系统繁忙' } }],
])(
  'a draft whose answer was lost, saved again from %s, is still one draft, as written last',
  async (next, end) => {
    const open = () => {
      const form = createGroupBuyForm({ onSuccess: jest.fn(), isShown: () => true });
      form.change({ name: '新生拼团', period });
      return form;
    };
    const drafts = () => book().filter(({ isDraft }) => isDraft);
    const count = drafts().length;
    const first = open();
    simulator.next({ path: PATHS.urlActPList });
    simulator.next({ path: PATHS.urlActPList, answer: { code: 0, data: [] } });
    simulator.next({ path: PATHS.urlActSave, lost: true });
    await first.saveDraft();
    const second = next === 'a new one' ? open() : first;
    second.change({ validTime: '48' });
    simulator.next({ path: PATHS.urlActSave, ...end });
    await second.saveDraft();
    expect(drafts()).toHaveLength(count + 1);
    expect(drafts()[0]?.body).toMatchObject({ valid_time: 'answer' in end ? '24' : '48' });
    second.change({ validTime: '72' });
    await second.saveDraft();
    expect(drafts()).toHaveLength(count + 1);
    expect(drafts()[0]?.body).toMatchObject({ valid_time: '72' });
  },
);
