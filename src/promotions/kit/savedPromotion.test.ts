import { waitFor } from '@testing-library/react-native';
import { promotionsOf } from '../../../simulator/promotions/promotionBook';
import { logInAs, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import { type AlertButton, registerAlertPresenter } from '../../ui/dialogs';
import { createSavedPromotion } from './savedPromotion';
import { storedPromotion } from './storedPromotion';

const simulator = useSimulator();
const told = jest.fn();
const press = (name: string) =>
  buttons.find(({ text }) => text === name)?.onPress?.('') as Promise<void>;
let buttons: AlertButton[] = [];
const leave = jest.fn();
beforeEach(async () => {
  jest.clearAllMocks();
  registerAlertPresenter((alert) => {
    told(alert.message);
    ({ buttons } = alert);
  });
  await logInAs('13800138000');
});

const idOf = (name: string) =>
  String(promotionsOf(simulator.world.at()).find((promotion) => promotion.name === name)?.id);

const on = (name: string) => storedPromotion(idOf(name));

/** A form of one field. */
function openForm(mode?: 'edit' | 'copy' | 'draft') {
  const form = { promotion_name: '' };
  const initial = mode && { mode, promotionId: idOf('周末拼团') };
  const saved = createSavedPromotion({
    type: '12',
    initial,
    fill: ({ promotion_name }) => {
      form.promotion_name = String(promotion_name);
    },
    bodyOf: ({ promotion_name }) => ({ promotion_name: String(promotion_name) }),
  });
  const state = () => saved.store.getState();
  const ready = () => waitFor(() => expect(state().load).toBeUndefined());
  return { form, saved, state, ready };
}

const refuseNext = (times = 1) =>
  simulator.next({ path: PATHS.urlActPDetail, times, answer: { code: 1, msg: '系统繁忙' } });

test.each(['edit', 'draft'] as const)(
  "a draft's values are never saved over what one came to change (%s)",
  async (mode) => {
    const { form, saved, state, ready } = openForm(mode);
    await saved.openInitial();
    await saved.pickDraft(idOf('社团拼团 1'));
    expect([form.promotion_name, saved.on()]).toEqual(['社团拼团 1', on('社团拼团 1')]);

    saved.back(leave);
    expect(state()).toMatchObject({ areDraftsOpen: true, load: 'initial' });
    await ready();
    expect([form.promotion_name, saved.on()]).toEqual(['周末拼团', on('周末拼团')]);
    saved.back(leave);
    expect(leave).toHaveBeenCalledTimes(1);
  },
);

test('a draft that cannot be read is not opened', async () => {
  const { form, saved, state } = openForm();
  refuseNext();
  await saved.pickDraft('88020');
  expect(told).toHaveBeenCalledWith('系统繁忙');
  expect(state()).toMatchObject({ areDraftsOpen: true, isPicked: false, load: undefined });
  expect([form.promotion_name, saved.isStored()]).toEqual(['', false]);
});

test('back from a draft that is still on its way leads to the drafts, and it never comes', async () => {
  const { form, saved, state } = openForm();
  const picking = saved.pickDraft(idOf('社团拼团 1'));
  saved.back(leave);
  await picking;
  expect(leave).not.toHaveBeenCalled();
  expect(state()).toMatchObject({ areDraftsOpen: true, handOff: undefined });
  expect(form.promotion_name).toBe('');
});

test.each<[what: string, answer: object, load: string | undefined]>([
  ['fields beside the result', { code: 0, promotion_name: '周末拼团' }, undefined],
  ['a draft without a name', { code: 0, data: { begin_time: '2027-01-05 10:00' } }, undefined],
  ['fields one level down', { code: 0, data: { info: { name: '周末拼团' } } }, undefined],
  ['nothing but how it went', { code: 0, data: null, costMs: 12 }, 'failed'],
])('what stands at the service may come as %s', async (_, answer, load) => {
  const { saved, state } = openForm('edit');
  simulator.next({ path: PATHS.urlActPDetail, answer });
  await saved.openInitial();
  expect(state().load).toBe(load);
});

test('a promotion that cannot be read is no form with holes, but one to try again', async () => {
  const { form, saved, state } = openForm('edit');
  refuseNext();
  await saved.openInitial();
  expect([form.promotion_name, state().load]).toEqual(['', 'failed']);
  await saved.openInitial();
  expect([form.promotion_name, state().load]).toEqual(['周末拼团', undefined]);
});

test('a copy becomes a promotion of its own, and then the draft that it was saved as', async () => {
  const { form, saved } = openForm('copy');
  await saved.openInitial();
  expect([form.promotion_name, saved.isStored()]).toEqual(['周末拼团', false]);
  const store = jest.fn(async () => ({ success: true as const, data: { promotionId: '99' } }));
  await Promise.all([saved.saveDraft(form, store), saved.saveDraft(form, store)]);
  expect(store).toHaveBeenCalledTimes(1);
  expect(saved.on()).toBe(storedPromotion('99'));
});

test('a draft that was saved late is not saved over with the values of another one', async () => {
  const { form, saved } = openForm();
  let answer = () => {};
  const saving = saved.saveDraft(form, async () => {
    await new Promise<void>((resolve) => {
      answer = resolve;
    });
    return { success: true, data: { promotionId: '99' } };
  });
  await saved.pickDraft(idOf('社团拼团 1'));
  saved.back(leave);
  answer();
  await saving;
  expect(saved.isStored()).toBe(false);
});

test.each(['取消', '仍要保存'])(
  'a draft that is never told again is saved over only by the merchant: %s',
  async (answer) => {
    const { saved } = openForm();
    const send = jest.fn(async () => ({ success: true as const, data: { promotionId: '99' } }));
    await saved.saveDraft({ promotion_name: '甲' }, send);
    refuseNext(9);
    const sending = saved.send({ promotion_name: '乙' }, send);
    await waitFor(() => expect(told).toHaveBeenLastCalledWith(expect.stringContaining('替换')));
    await press(answer);
    const isSaved = answer === '仍要保存';
    expect((await sending).success).toBe(isSaved);
    const last = isSaved ? { promotion_name: '乙', promotion_id: '99' } : { promotion_name: '甲' };
    expect(send).toHaveBeenLastCalledWith(last);
  },
);
