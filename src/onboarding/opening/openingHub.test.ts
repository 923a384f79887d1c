import { waitFor } from '@testing-library/react-native';
import { endAtOnce } from '../../../test/endAtOnce';
import { logInAs, useSimulator } from '../../../test/simulator';
import { storage } from '../../../test/storage';
import { useTips } from '../../../test/tips';
import { PATHS } from '../../net/paths';
import { shopChanged } from '../../session/appEvents';
import { consumeStandaloneGoodsManagement, navigation } from '../../session/navigationBus';
import { clearAuth, getShopId, setShopId } from '../../session/session';
import {
  getStoreOpeningProgress,
  patchStoreOpeningProgress,
} from '../../session/storeOpeningProgress';
import { createOpeningHub, type LeaveHub } from './openingHub';

const simulator = useSimulator();
const tips = useTips();
let led: unknown[] = [];
navigation.listen((target) => led.push(target));

beforeEach(() => {
  led = [];
  consumeStandaloneGoodsManagement();
});

function hubOf(progressMp: string) {
  const onLeave: LeaveHub = (goOn) => goOn?.();
  const hub = createOpeningHub({ progressMp, source: 'operation', onLeave });
  return { ...hub, data: () => hub.progress.store.getState().data };
}

describe('an owner of two shops who has the other one open', () => {
  beforeEach(async () => {
    await logInAs('13800138000');
    await setShopId('1068232');
  });

  test.each([
    ['切换', undefined, '1068231', [{ tab: 'home', standaloneGoodsManagement: true }]],
    ['切换', 'nobody tells which shop the task is for', '1068231', [expect.anything()]],
    ['取消', undefined, '1068232', []],
  ])('is asked before a task opens, and says %s (%s)', async (answer, isCut, shop, ways) => {
    const { load, openTask, data, store } = hubOf('13800138000');
    await load();
    expect(data()?.service?.shop_name).toBe('老陈家麻辣香锅（东区食堂店）');
    expect(await getShopId()).toBe('1068232');

    if (isCut) simulator.next({ path: PATHS.settleDecorateInfo, cut: true });
    const opening = openTask('goods');
    await waitFor(() =>
      expect(tips()).toEqual(['这项任务属于「老陈家麻辣香锅（东区食堂店）」，需要先切换到该店铺']),
    );
    await tips.press(answer);
    await opening;
    expect(await getShopId()).toBe(shop);
    expect(led).toEqual(ways);
    expect(store.getState().opening).toBeUndefined();
  });

  test('stays there after leaving the hub while the other one is looked up', async () => {
    const { openTask, goBack } = hubOf('13800138000');
    const opening = openTask('goods');
    await waitFor(() => expect(tips()).toHaveLength(1));
    simulator.next({ path: PATHS.accountInfo, delay: 100 });
    const answering = tips.press('切换');
    await goBack();
    await Promise.all([answering, opening]);
    expect(await getShopId()).toBe('1068232');
    expect(led).toEqual(['operation']);
  });
});

test('without an answer the hub shows what this phone remembers', async () => {
  await patchStoreOpeningProgress({ goods: true });
  simulator.next({ path: PATHS.settleOpenProgress, cut: true });
  const { load, data } = hubOf('13800138015');
  await load();
  expect(data()).toEqual({ local: expect.objectContaining({ goods: true }) });
  await load();
  expect(data()).toMatchObject({ service: { completed_count: 1 }, local: { goods: false } });
  expect(await getStoreOpeningProgress()).toMatchObject({ settleMaterials: true, goods: false });
});

test('without an answer and with nothing remembered the hub offers a retry', async () => {
  simulator.next({ path: PATHS.settleOpenProgress, cut: true });
  const { load, progress, data } = hubOf('13800138015');
  await load();
  expect(progress.store.getState().failure?.kind).toBe('noAnswer');
  await progress.retry();
  expect(data()?.service?.completed_count).toBe(1);
});

test('the hub opens on a phone whose store is full', async () => {
  await logInAs('13800138015');
  await setShopId('');
  const store = jest.spyOn(storage, 'setItem').mockRejectedValue(new Error('The store is full.'));
  const { load, data } = hubOf('13800138015');
  await load();
  store.mockRestore();
  expect(data()?.service?.completed_count).toBe(1);
});

test('a task opens, however long nobody tells which shop it is for', async () => {
  simulator.next({ path: PATHS.settleDecorateInfo, delay: 500 });
  const giveBack = endAtOnce(3000);
  await hubOf('13800138015').openTask('goods');
  giveBack();
  expect(led).toEqual([expect.objectContaining({ standaloneGoodsManagement: true })]);
});

test('nobody waits for the shop of a task first, and then for a look at their application', async () => {
  const onLeave = jest.fn();
  const hub = createOpeningHub({ progressMp: '13800138015', source: 'main', onLeave });
  const opening = hub.openTask('goods');
  expect(onLeave).toHaveBeenCalled();
  await opening;
});

test('the hub that opens while another shop is entered shows its tasks all the same', async () => {
  await logInAs('13800138000');
  simulator.next({ path: PATHS.settleOpenProgress, delay: 30 });
  const { start, data } = hubOf('13800138000');
  const stop = start();
  await new Promise((resolve) => setTimeout(resolve, 15));
  shopChanged.emit();
  await waitFor(() => expect(data()?.service).toBeDefined());
  stop();
});

test('who leaves while a task is being opened is led nowhere else', async () => {
  simulator.next({ path: PATHS.settleDecorateInfo, delay: 30 });
  const { openTask, dismiss } = hubOf('13800138015');
  const opening = openTask('settlement');
  await dismiss();
  await opening;
  expect(led).toEqual(['operation']);
  expect((await getStoreOpeningProgress()).onboardingHubDismissed).toBe(true);
});

test('an answer that comes after the logout leaves nothing behind', async () => {
  await logInAs('13800138015');
  simulator.next({ path: PATHS.settleOpenProgress, delay: 30 });
  const loading = hubOf('13800138015').load();
  await new Promise((resolve) => setTimeout(resolve, 15));
  await clearAuth();
  await loading;
  expect(await getShopId()).toBeUndefined();
  expect((await getStoreOpeningProgress()).settleMaterials).toBe(false);
});
