import { seededShops } from '../../../simulator/core/seeds';
import { promotionsOf } from '../../../simulator/promotions/promotionBook';
import { logInAs, useSimulator } from '../../../test/simulator';
import { useTips } from '../../../test/tips';
import { asApiRecord, entriesOf } from '../../api/values';
import { PATHS } from '../../net/paths';
import { shopChanged } from '../../session/appEvents';
import { setShopId } from '../../session/session';
import { createGroupBuyForm } from '../groupBuy/groupBuyForm';
import { createTimePromoForm } from '../timeLimited/timePromoForm';
import type { PromotionEditHandOff } from './storedPromotion';

const simulator = useSimulator();
const tips = useTips();
beforeEach(() => logInAs('13800138000'));

const promotionNamed = (name: string) =>
  promotionsOf(simulator.world.at()).find((promotion) => promotion.name === name);

const FORMS = { 拼团: createGroupBuyForm, 促销: createTimePromoForm };
type Kind = keyof typeof FORMS;
const onView = jest.fn();
const isShown = jest.fn(() => true);

function openForm(kind: Kind, initial?: PromotionEditHandOff) {
  const host = { onSuccess: jest.fn(), isShown, onViewCreatedActivity: onView };
  const form = FORMS[kind]({ initial, ...host });
  const isDraft = initial?.mode !== 'edit';
  async function save() {
    form.change({ isAgreed: true });
    if (isDraft) return form.saveDraft();
    form.confirm();
    return tips.press('确定');
  }
  return { ...form, save, opened: form.saved.openInitial() };
}

const PATH_OF = {
  edit: { 拼团: PATHS.urlGroupActCreate, 促销: PATHS.urlActEdit },
  draft: { 拼团: PATHS.urlActSave, 促销: PATHS.urlActSave },
};

const SAVED: [kind: Kind, mode: 'edit' | 'draft', name: string][] = [
  ['拼团', 'edit', '周末拼团'],
  ['拼团', 'draft', '社团拼团 1'],
  ['促销', 'edit', '下周特价'],
  ['促销', 'draft', '晚市促销 2'],
];

test.each(SAVED)(
  'a %s (%s) that is opened again while it is saved starts from what was saved',
  async (kind, mode, name) => {
    const promotion = promotionNamed(name);
    const handOff = { mode, promotionId: String(promotion?.id) };
    const first = openForm(kind, handOff);
    await first.opened;
    first.change({ name: '改过的名字' });
    simulator.next({ path: PATH_OF[mode][kind], delay: 60 });
    const saving = first.save();
    const second = openForm(kind, handOff);
    await Promise.all([saving, second.opened]);
    expect(second.store.getState().name).toBe('改过的名字');
    second.change({ partner: '1' });
    await second.save();
    expect(promotionNamed('改过的名字')).toMatchObject({ id: promotion?.id, body: { partner: 1 } });
  },
);

test.each(SAVED)(
  'a %s (%s) keeps what was changed on another phone meanwhile',
  async (kind, mode, name) => {
    const promotion = promotionNamed(name);
    const handOff = { mode, promotionId: String(promotion?.id) };
    const [first, second] = [openForm(kind, handOff), openForm(kind, handOff)];
    await Promise.all([first.opened, second.opened]);
    first.change({ name: '改过的名字' });
    await first.save();
    second.change({ partner: '1' });
    simulator.next({ path: PATH_OF[mode][kind], lost: true });
    await second.save();
    second.change({ partner: '0' });
    await second.save();
    expect(promotionNamed('改过的名字')).toMatchObject({ id: promotion?.id, body: { partner: 0 } });
  },
);

test.each(SAVED)(
  'a %s (%s) that is saved untouched stays what it was',
  async (kind, mode, name) => {
    const promotion = promotionNamed(name);
    const times = [{ begin_time: '08:00', end_time: '24:00' }];
    Object.assign(promotion?.body ?? {}, { open_type: 2, time_setting: { weeks: '7,1', times } });
    const { goods_list, promotion_slot, num_per_order, valid_time } = promotion?.body ?? {};
    const form = openForm(kind, { mode, promotionId: String(promotion?.id) });
    await form.opened;
    await form.save();
    const saved = promotionNamed(name);
    expect(saved).not.toBe(promotion);
    expect([saved?.beginsAt, saved?.endsAt]).toEqual([promotion?.beginsAt, promotion?.endsAt]);
    const lines = (list: unknown) =>
      entriesOf(list).map((row) => {
        const { goods_id, stock, discount } = asApiRecord(row);
        return { goods_id, stock, discount };
      });
    expect(lines(saved?.body.goods_list)).toEqual(lines(goods_list));
    expect(saved?.body).toMatchObject({
      time_setting: { weeks: '0,1', times },
      ...(kind === '拼团' ? { promotion_slot, valid_time } : { num_per_order }),
    });
  },
);

test.each<[kind: Kind, name: string]>([
  ['拼团', '周末拼团'],
  ['促销', '下周特价'],
])(
  'a %s that begins with a change whose answer was lost refuses it, and one can look whether it was saved',
  async (kind, name) => {
    async function change(promotion: string, of: Kind, begin?: string) {
      const promotionId = String(promotionNamed(promotion)?.id);
      const form = openForm(of, { mode: 'edit', promotionId });
      await form.opened;
      const { period } = form.store.getState();
      if (begin) form.change({ period: { ...period, begin } });
      await form.save();
      return form;
    }
    // Its dishes can't be in two at once.
    Object.assign(promotionNamed('招牌特价') ?? {}, { isAbandoned: true });
    simulator.next({ path: PATH_OF.edit[kind], lost: true });
    const form = await change(name, kind, '2020-01-01 10:00');
    await change('下周九折', '促销');
    await change('同学拼团', '拼团');
    expect(tips().at(-1)).toBe('活动已开始或已结束，不能修改');

    const doubt = `活动「${name}」上次的修改可能已保存，请核对`;
    isShown.mockReturnValueOnce(false);
    await form.save();
    expect(tips().at(-1)).toBe(doubt);
    // Who has left the form is not offered what leads nowhere from there.
    await expect(tips.press('查看活动')).rejects.toThrow();
    await change(name, kind);
    expect(tips().at(-1)).toBe(doubt);
    await tips.press('查看活动');
    const type = kind === '拼团' ? '12' : '1';
    expect(onView).toHaveBeenCalledWith(String(promotionNamed(name)?.id), type);
  },
);

test('a draft whose publishing had no answer is in no doubt once it was found published', async () => {
  const promotionId = String(promotionNamed('社团拼团 1')?.id);
  const draft = openForm('拼团', { mode: 'draft', promotionId });
  await draft.opened;
  draft.change({ isAgreed: true });
  simulator.next({ path: PATHS.urlGroupActCreate, lost: true });
  draft.confirm();
  await tips.press('确定');
  expect(draft.store.getState().outcome).toBeDefined();

  const form = openForm('拼团', { mode: 'edit', promotionId });
  await form.opened;
  simulator.next({ path: PATHS.urlGroupActCreate, answer: { code: 1, msg: '名称不合规' } });
  await form.save();
  expect(tips().at(-1)).toBe('名称不合规');
});

test.each<[step: string, slow: string, begin: () => Promise<unknown>]>([
  ['the look at what runs', PATHS.shopActivityListURL, () => newGroupBuy().publish()],
  ['the look at the drafts', PATHS.urlActPList, () => newGroupBuy().saveDraft()],
  ['the look at the promotion', PATHS.urlActPDetail, () => openedOn.save()],
])(
  'what is published while %s is slow never reaches the shop that was entered',
  async (_, path, begin) => {
    const promotionId = String(promotionNamed('周末拼团')?.id);
    openedOn = openForm('拼团', { mode: 'edit', promotionId });
    await openedOn.opened;
    const refused = { path: PATHS.shopActivityListURL, answer: { code: 1, msg: '系统繁忙' } };
    if (path === refused.path) simulator.next(refused);
    simulator.next({ path, delay: 60 });
    const publishing = begin();
    await new Promise((resolve) => setTimeout(resolve, 30));
    const [, other] = seededShops();
    await setShopId(other?.id);
    shopChanged.emit();
    const sent = simulator.log.length;
    await publishing;
    expect(simulator.log).toHaveLength(sent);
  },
);

let openedOn: ReturnType<typeof openForm>;

function newGroupBuy() {
  const form = createGroupBuyForm({ onSuccess: jest.fn(), isShown: () => true });
  const period = { begin: '2098-01-01 09:30', end: '2099-01-01 09:30' };
  form.change({ name: '宿舍拼团', period, isAgreed: true });
  return form;
}
