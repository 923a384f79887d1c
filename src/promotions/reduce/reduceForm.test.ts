import { promotionsOf } from '../../../simulator/promotions/promotionBook';
import { logInAs, useSimulator } from '../../../test/simulator';
import { type AlertRequest, registerAlertPresenter } from '../../ui/dialogs';
import { createReduceForm, type ReduceFormState } from './reduceForm';

const simulator = useSimulator();
const told = jest.fn<void, [AlertRequest]>();
const tips = () => told.mock.calls.map(([{ message }]) => message);

beforeEach(() => {
  jest.clearAllMocks();
  registerAlertPresenter(told);
  return logInAs('13800138001');
});

const FILLED: Partial<ReduceFormState> = {
  name: ' 午市 ',
  period: { begin: '2027-01-01 09:30', end: '2099-01-01 09:30' },
  tiers: [
    { meet: '20', cut: '20' },
    { meet: '30.5', cut: '21' },
  ],
  isAgreed: true,
};

function formWith(change: Partial<ReduceFormState>) {
  const onSuccess = jest.fn();
  const form = createReduceForm({ onSuccess, isShown: () => true });
  form.change({ ...FILLED, ...change });
  return { form, onSuccess };
}

test('a second press makes no second 满减', async () => {
  const { form, onSuccess } = formWith({});
  await Promise.all([form.publish(), form.publish()]);
  const made = promotionsOf(simulator.world.at(1068310));
  expect(made).toHaveLength(1);
  expect(made[0]).toMatchObject({
    name: '午市',
    body: {
      begin_time: '2027-01-01 09:30:00',
      reduce_info: [
        { meet_price: 20, cut_price: 20, modelCutId: 0 },
        { meet_price: 30.5, cut_price: 21, modelCutId: 1 },
      ],
    },
  });
  expect(onSuccess).toHaveBeenCalledTimes(1);
  expect(form.store.getState().outcome).toEqual({
    promotionId: String(made[0]?.id),
    promotionType: '4',
  });
});

test.each<[string, Partial<ReduceFormState>]>([
  ['请先选择活动时间', { period: { begin: '2027-01-01 09:30', end: '' } }],
  ['请完善满减梯度', { tiers: [{ meet: '20', cut: '0' }] }],
  ['请完善满减梯度', { tiers: [{ meet: '二十', cut: '5' }] }],
  ['优惠金额不能大于满减金额', { tiers: [{ meet: '20', cut: '20.01' }] }],
  ['请同意商家自营销协议', { isAgreed: false }],
])('%s: nothing is sent', async (reason, change) => {
  const { form, onSuccess } = formWith(change);
  await form.publish();
  expect(tips()).toEqual([reason]);
  expect(onSuccess).not.toHaveBeenCalled();
});

test('what the service refuses is told, and everything typed stays', async () => {
  await logInAs('13800138000');
  const { form, onSuccess } = formWith({});
  await form.publish();
  expect(tips()).toEqual(['已有未结束的满减活动，请结束后再创建']);
  expect(form.store.getState()).toMatchObject(FILLED);
  expect(onSuccess).not.toHaveBeenCalled();
});

test.each([
  ['on no day', [], '09:00', '10:00'],
  ['past midnight', [5], '22:00', '02:00'],
])('the service says so when it would never count: %s', async (_, weekApis, begin, end) => {
  const { form } = formWith({});
  form.change({ cycle: { openType: 2, openTimeType: 2, weekApis, timeSlots: [{ begin, end }] } });
  await form.publish();
  expect(tips()).toEqual(['请完善活动的生效周期和时段']);
});

test('an amount above its threshold is cleared when the merchant has read why', async () => {
  const { form } = formWith({
    tiers: [
      { meet: '20', cut: '5' },
      { meet: '30', cut: '' },
    ],
  });
  await form.checkTier(1);
  form.changeTier(1, { cut: '31' });
  await form.checkTier(1);
  form.addTier();
  form.removeTier(0);
  form.changeTier(1, { meet: '40', cut: '8' });
  told.mock.calls[0]?.[0].buttons[0]?.onPress?.('');
  expect(form.store.getState().tiers).toEqual([
    { meet: '30', cut: '' },
    { meet: '40', cut: '8' },
  ]);
  expect(tips()).toHaveLength(1);
});

test('who presses 确认创建 out of a field reads once what is wrong there, and is asked nothing', async () => {
  const { form } = formWith({ tiers: [{ meet: '20', cut: '25' }] });
  form.confirm();
  await form.checkTier(0);
  expect(tips()).toEqual(['优惠金额不能大于满减金额']);
});
