import { promotionsOf } from '../../../simulator/promotions/promotionBook';
import { logInAs, useSimulator } from '../../../test/simulator';
import { type AlertRequest, registerAlertPresenter } from '../../ui/dialogs';
import type { PromotionEditHandOff } from '../kit/storedPromotion';
import { createGroupBuyForm, type GroupBuyState } from './groupBuyForm';

const simulator = useSimulator();
const told = jest.fn<void, [AlertRequest]>();
const messages = () => told.mock.calls.map(([{ message }]) => message);
const promotions = () => promotionsOf(simulator.world.at());
const named = (name: string) => promotions().filter((promotion) => promotion.name === name);

beforeEach(async () => {
  jest.clearAllMocks();
  registerAlertPresenter(told);
  await logInAs('13800138000');
});

const FILLED: Partial<GroupBuyState> = {
  name: '宿舍拼团',
  period: { begin: '2098-01-01 09:30:15', end: '2099-01-01 09:30' },
  isAgreed: true,
};

function openForm(initial?: PromotionEditHandOff) {
  const onSuccess = jest.fn();
  const form = createGroupBuyForm({ initial, onSuccess, isShown: () => true });
  return { form, onSuccess };
}

async function openOn(mode: 'edit' | 'copy', name: string) {
  const promotionId = String(named(name)[0]?.id);
  const opened = openForm({ mode, promotionId });
  await opened.form.saved.openInitial();
  return { ...opened, promotionId };
}

test('a draft is saved again as itself, and is a draft no more once it is published', async () => {
  const { form, onSuccess } = openForm();
  form.change({ ...FILLED, tiers: [{ number: ' 3 ', discount: '' }] });
  await form.saveDraft();
  form.changeTier(0, { discount: '85' });
  form.addTier();
  await form.saveDraft();
  expect(named('宿舍拼团')).toHaveLength(1);
  expect(named('宿舍拼团')[0]).toMatchObject({
    isDraft: true,
    body: { valid_time: '24', promotion_slot: [{ number: '3', discount: '85' }] },
  });

  await form.publish();
  expect(named('宿舍拼团')).toHaveLength(1);
  expect(named('宿舍拼团')[0]).toMatchObject({
    isDraft: false,
    body: { begin_time: '2098-01-01 09:30', promotion_slot: [{ number: '3', discount: '85' }] },
  });
  expect(onSuccess).toHaveBeenCalledTimes(1);
});

test('a changed promotion stays the same one, and a copy becomes another', async () => {
  const changed = await openOn('edit', '周末拼团');
  changed.form.change({ name: '周末大拼团', isAgreed: true });
  await changed.form.publish();
  expect(changed.form.store.getState().outcome).toEqual({
    promotionId: changed.promotionId,
    promotionType: '12',
  });
  expect(named('周末拼团')).toHaveLength(0);

  const copied = await openOn('copy', '同学拼团');
  expect(copied.form.store.getState().tiers).toEqual([
    { number: '2', discount: '95' },
    { number: '4', discount: '88' },
  ]);
  await copied.form.publish();
  expect(named('同学拼团').map(({ id }) => id)).toContain(Number(copied.promotionId));
  expect(named('同学拼团')).toHaveLength(2);
});

const slots = (begin: string) => ({
  openType: 2 as const,
  openTimeType: 2 as const,
  weekApis: [1],
  timeSlots: [
    { begin: '09:00', end: '10:00' },
    { begin, end: '11:00' },
  ],
});

test.each<[string, Partial<GroupBuyState>]>([
  ['请先输入活动名称', { name: ' ' }],
  ['请先选择活动时间', { period: { begin: '', end: '2099-01-01 09:30' } }],
  ['请选择活动覆盖平台范围', { terminal: '7' }],
  ['请选择参与人群', { partner: '7' }],
  ['请选择生效周期', { cycle: { ...slots('10:01'), weekApis: [] } }],
  ['与10:00-11:00时段有重叠～', { cycle: slots('10:00') }],
  ['请选择促销档位', { tiers: [{ number: '2', discount: '' }] }],
  ['请同意商家自营销协议', { isAgreed: false }],
  ['当前活动折扣力度较大，是否确认创建？', { tiers: [{ number: '2', discount: '50' }] }],
  ['是否确认创建活动？', { tiers: [{ number: '2', discount: '50.5' }], cycle: slots('10:01') }],
])('asked to publish, it says: %s', (message, change) => {
  const { form } = openForm();
  form.change({ ...FILLED, ...change });
  form.confirm();
  expect(messages()).toEqual([message]);
});

test('why a change was refused is told, and everything typed stays', async () => {
  const { form } = await openOn('edit', '同学拼团');
  form.change({ name: '改名' });
  await form.publish();
  expect(messages()).toEqual(['活动已开始或已结束，不能修改']);
  const { name, outcome } = form.store.getState();
  expect([name, outcome]).toEqual(['改名', undefined]);
});
