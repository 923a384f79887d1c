import { waitFor } from '@testing-library/react-native';
import { menuOf } from '../../../simulator/goods/menu';
import { promotionsOf } from '../../../simulator/promotions/promotionBook';
import type { PromotedGoods } from '../../../simulator/promotions/timeLimited';
import { logInAs, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import { type AlertRequest, registerAlertPresenter } from '../../ui/dialogs';
import { createActivityDetail } from '../detail/activityDetail';
import type { PromotionEditHandOff } from '../kit/storedPromotion';
import { newGoodsLine } from './goodsLine';
import { createTimePromoForm, type TimePromoState } from './timePromoForm';

const simulator = useSimulator();
const told = jest.fn<void, [AlertRequest]>();
const lastMessage = () => told.mock.lastCall?.[0].message;
/** Presses the last button of what was said last. */
const agree = () => told.mock.lastCall?.[0].buttons.at(-1)?.onPress?.('') as Promise<void>;
const named = (name: string) =>
  promotionsOf(simulator.world.at()).filter((promotion) => promotion.name === name);

beforeEach(async () => {
  jest.clearAllMocks();
  registerAlertPresenter(told);
  await logInAs('13800138000');
});

const LATER = { begin: '2098-01-01 09:30:15', end: '2099-01-01 09:30' };
const FILLED: Partial<TimePromoState> = { name: '午市特价', period: LATER, isAgreed: true };

/** A form with so many dishes of the menu, each at that price. */
async function openForm({ dishes = 2, discount = '12', ...change }: FormSetting = {}) {
  const onSuccess = jest.fn();
  const form = createTimePromoForm({ onSuccess, isShown: () => true });
  form.start();
  await form.menu.load();
  const goods = form.menu.store.getState().goods.slice(0, dishes);
  const lines = goods.map((dish) => ({ ...newGoodsLine(dish), discount }));
  form.change({ ...FILLED, lines, ...change });
  return { form, onSuccess, state: form.store.getState };
}

type FormSetting = Partial<TimePromoState> & { dishes?: number; discount?: string };

async function openOn(mode: PromotionEditHandOff['mode'], name: string) {
  const promotionId = String(named(name)[0]?.id);
  const form = createTimePromoForm({
    initial: { mode, promotionId },
    onSuccess: jest.fn(),
    isShown: () => true,
  });
  form.start();
  await form.saved.openInitial();
  form.change({ isAgreed: true });
  return { form, promotionId };
}

test('a draft is published as the promotion that it was saved for', async () => {
  const { form, onSuccess, state } = await openForm();
  await form.saveDraft();
  form.confirm();
  await agree();
  expect(onSuccess).toHaveBeenCalledTimes(1);
  const [made, ...others] = named('午市特价');
  expect(others).toEqual([]);
  expect(state().outcome).toEqual({ promotionId: String(made?.id), promotionType: '1' });
  expect(made).toMatchObject({
    isDraft: false,
    body: { begin_time: '2098-01-01 09:30', num_per_order: 9999, is_auto_filter: '0' },
  });
});

test('a promotion that is opened and saved again is what it was, and a copy is another', async () => {
  const goodsOf = (name: string) => {
    const goods = named(name)[0]?.body.goods_list as PromotedGoods[] | undefined;
    return goods?.map(({ goods_id, stock, discount }) => ({ goods_id, stock, discount }));
  };
  const before = goodsOf('下周特价');
  const { form, promotionId } = await openOn('edit', '下周特价');
  form.confirm();
  await agree();
  expect(named('下周特价').map(({ id }) => String(id))).toEqual([promotionId]);
  expect(goodsOf('下周特价')).toEqual(before);

  const copy = await openOn('copy', '上周八折');
  copy.form.change({ name: '本周八折', period: LATER });
  copy.form.confirm();
  await agree();
  expect(String(named('上周八折')[0]?.id)).toBe(copy.promotionId);
  expect(goodsOf('本周八折')).toEqual(goodsOf('上周八折'));
});

test('a special price that is copied is judged by what the dish costs by now', async () => {
  // It was made before the dishes became dearer.
  expect(named('上周特价')).toHaveLength(1);
  for (const dish of menuOf(simulator.world.at()).dishes) {
    for (const size of dish.sizes) size.price *= 3;
  }
  const { form } = await openOn('copy', '上周特价');
  form.change({ period: LATER });
  form.confirm();
  expect(lastMessage()).toBe('当前活动折扣力度较大，是否确认创建？');
});

test('refused dishes are named and taken out in one tap, and then the rest is published', async () => {
  const { form, onSuccess, state } = await openForm({ dishes: 3 });
  const dish = menuOf(simulator.world.at()).dishes[1];
  for (const size of dish?.sizes ?? []) size.isSoldOut = true;
  form.confirm();
  await agree();
  expect(lastMessage()).toContain(dish?.name);
  expect(onSuccess).not.toHaveBeenCalled();
  await agree();
  expect(state().lines).toHaveLength(2);
  form.confirm();
  await agree();
  expect(onSuccess).toHaveBeenCalledTimes(1);
});

test('a promotion whose answer was lost does not stand in its own way', async () => {
  const { form, onSuccess } = await openForm();
  simulator.next({ path: PATHS.urlActCreate, lost: true });
  form.confirm();
  await agree();
  expect(onSuccess).toHaveBeenCalledTimes(1);
  expect(named('午市特价')).toHaveLength(1);
});

test('a refused dish without a name is a refusal, too', async () => {
  const { form, onSuccess, state } = await openForm();
  const [line] = state().lines;
  const data = { promotionId: 1, repeatGoodsList: [{ goods_id: line?.gdCode }] };
  simulator.next({ path: PATHS.urlActCreate, answer: { code: 0, data } });
  form.confirm();
  await agree();
  expect(lastMessage()).toContain(`商品 #${line?.gdCode}`);
  expect(onSuccess).not.toHaveBeenCalled();
  await agree();
  expect(state().lines).not.toContain(line);
});

const limited = (text: string) => ({ isUnlimited: false, text });

test('each limit reaches the platform as what it limits', async () => {
  const { form, state } = await openForm({
    dishes: 1,
    perOrderLimit: limited('2'),
    perDayLimit: limited('3'),
    totalOrderLimit: limited('4'),
  });
  form.change({
    lines: state().lines.map((line) => ({ ...line, perOrder: limited('5'), stock: limited('6') })),
  });
  form.confirm();
  await agree();
  expect(named('午市特价')[0]?.body).toMatchObject({
    num_per_order: 2,
    order_num_per_day: 3,
    order_num_total: 4,
    goods_list: [{ num_per_order: 5, stock: '6' }],
  });
});

test.each<[string, FormSetting]>([
  ['请先输入活动名称', { name: ' ' }],
  ['请选择活动覆盖平台范围', { terminal: '9' }],
  ['请选择商品', { dishes: 0 }],
  ['请先输入商品优惠力度', { discount: '' }],
  ['折扣不能超过100', { discount: '100.5', type: 2 }],
  ['请同意商家自营销协议', { isAgreed: false }],
  ['每单限购总数需为≥1的整数', { perOrderLimit: limited('0') }],
  ['当前活动折扣力度较大，是否确认创建？', { discount: '50', type: 2 }],
  ['是否确认创建活动？', { discount: '51', type: 2 }],
  ['是否确认创建活动？', { discount: '30' }],
])('asked to publish, it says: %s', async (message, setting) => {
  const { form } = await openForm(setting);
  form.confirm();
  expect(lastMessage()).toBe(message);
});

test('another kind of price begins anew, once the merchant agrees', async () => {
  const { form, state } = await openForm();
  form.chooseType(2);
  expect(state().lines[0]?.discount).toBe('12');
  await agree();
  expect([state().type, state().lines[0]?.discount]).toEqual([2, '']);
});

test('what the service does not tell of a copied promotion is asked, and never without limit by itself', async () => {
  const promotionId = String(named('上周特价')[0]?.id);
  const shown = await createActivityDetail({
    item: { promotion_id: promotionId, promotion_type: '1' },
    onClose: jest.fn(),
    onAbandoned: jest.fn(),
  }).load();
  simulator.next({ path: PATHS.urlActPDetail, answer: { code: 1, msg: '系统繁忙' }, times: 9 });
  const initial = { mode: 'copy', promotionId, shown } as const;
  const form = createTimePromoForm({ initial, onSuccess: jest.fn(), isShown: () => true });
  await form.saved.openInitial();
  form.saved.store.getState().goOn?.();
  await waitFor(() => expect(form.saved.store.getState().load).toBeUndefined());
  const { name, lines } = form.store.getState();
  const stored = named('上周特价')[0]?.body.goods_list as PromotedGoods[];
  expect([name, lines.map(({ skuCode }) => skuCode)]).toEqual([
    '上周特价',
    stored.map(({ goods_id }) => goods_id),
  ]);

  form.change({ isAgreed: true, period: LATER });
  const said: (string | undefined)[] = [];
  const limit = { isUnlimited: false, text: '2' };
  for (const answer of [
    { isActived: '1', terminal: '0', partner: '0' },
    { lines: lines.map((line) => ({ ...line, perOrder: limit, stock: limit })) },
    { perOrderLimit: limit, perDayLimit: limit, totalOrderLimit: limit },
  ]) {
    form.confirm();
    said.push(lastMessage());
    form.change(answer);
  }
  expect(said).toEqual([
    '请选择用户选择送达时间超出活动范围是否享受优惠',
    '请设置商品的限购和库存',
    '每单限购总数需为≥1的整数',
  ]);
});
