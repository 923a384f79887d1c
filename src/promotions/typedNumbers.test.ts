import { promotionsOf } from '../../simulator/promotions/promotionBook';
import { logInAs, useSimulator } from '../../test/simulator';
import { useTips } from '../../test/tips';
import { setSchoolId } from '../session/session';
import { createCouponForm } from './coupon/couponForm';
import { createGroupBuyForm } from './groupBuy/groupBuyForm';
import { createReduceForm } from './reduce/reduceForm';
import { newGoodsLine } from './timeLimited/goodsLine';
import { createTimePromoForm } from './timeLimited/timePromoForm';

const simulator = useSimulator();
const tips = useTips();
const book = () => promotionsOf(simulator.world.at(1068310));

beforeEach(async () => {
  await logInAs('13800138001');
  await setSchoolId('3307');
});

const host = { onSuccess: () => {}, isShown: () => true };
const filled = {
  name: '活动',
  period: { begin: '2098-01-01 09:30', end: '2099-01-01 09:30' },
  isAgreed: true,
};

async function reduce(tier: object) {
  const form = createReduceForm(host);
  form.change({ ...filled, tiers: [{ meet: '5000', cut: '1', ...tier }] });
  await form.publish();
}

async function coupon(part: object) {
  const form = createCouponForm(host);
  const coupon = { condition: '5000', amount: '1', count: '9', days: '7', forUser: '1' };
  form.change({ ...filled, coupons: [{ ...coupon, sharesReduce: false, ...part }] });
  await form.publish({ layout: 'grouped', businessCode: '10001' });
}

async function groupBuy(tier: object) {
  const form = createGroupBuyForm(host);
  form.change({ ...filled, tiers: [{ number: '2', discount: '95', ...tier }] });
  await form.saveDraft();
}

async function special(line: object, change = {}) {
  const form = createTimePromoForm(host);
  await form.menu.load();
  const [dish] = form.menu.store.getState().goods;
  form.change({
    ...filled,
    ...change,
    lines: dish && [{ ...newGoodsLine(dish), discount: '5', ...line }],
  });
  await form.saveDraft();
}

const COUPON = '第1档：请填写有效门槛、面额与发行量';

/** Each field: under which name its number is sent, what is said of one that can't be read, and who fills it in. */
type Field = [sentAs: string, fault: string, fill: (text: string) => Promise<void>];
const AMOUNTS: Field[] = [
  ['meet_price', '请完善满减梯度', (meet) => reduce({ meet })],
  ['cut_price', '请完善满减梯度', (cut) => reduce({ cut })],
  ['amount_condition', COUPON, (condition) => coupon({ condition })],
  ['amount', COUPON, (amount) => coupon({ amount })],
  ['discount', '请输入有效数字', (discount) => groupBuy({ discount })],
  ['discount', '请先输入商品优惠力度', (discount) => special({ discount })],
];
const COUNTS: Field[] = [
  ['coupon_num', COUPON, (count) => coupon({ count })],
  ['number', '请输入有效数字', (number) => groupBuy({ number })],
  [
    'num_per_order',
    '每单限购总数需为≥1的整数',
    (text) => special({}, { perOrderLimit: { isUnlimited: false, text } }),
  ],
];

test.each<[text: string, amount?: number, count?: number]>([
  ['１２ ', 12, 12],
  ['1,000', 1000, 1000],
  ['12。5', 12.5],
  ['1,5'],
  ['1e3'],
  ['-12'],
  ['12元'],
])(
  '"%s" is sent as what it says, or the merchant reads what is wrong',
  async (text, ...numbers) => {
    for (const [index, fields] of [AMOUNTS, COUNTS].entries()) {
      for (const [name, fault, fill] of fields) {
        simulator.reset();
        await fill(text);
        const body = JSON.stringify(book()[0]?.body ?? {});
        const [, sent] = new RegExp(`"${name}":"?([\\d.]+)`).exec(body) ?? [];
        expect([name, sent ? Number(sent) : tips().at(-1)]).toEqual([
          name,
          numbers[index] ?? fault,
        ]);
      }
    }
  },
);
