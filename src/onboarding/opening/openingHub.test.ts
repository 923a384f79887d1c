import { logInAs, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import {
  consumeStandaloneGoodsManagement,
  navigation,
  peekStandaloneGoodsManagement,
} from '../../session/navigationBus';
import { clearAuth, getShopId, setShopId } from '../../session/session';
import {
  getStoreOpeningProgress,
  patchStoreOpeningProgress,
} from '../../session/storeOpeningProgress';
import { createOpeningHub } from './openingHub';

const simulator = useSimulator();
let led: unknown[] = [];
navigation.listen((target) => led.push(target));

beforeEach(() => {
  led = [];
  consumeStandaloneGoodsManagement();
});

function hubOf(progressMp: string) {
  const onLeave = jest.fn();
  const hub = createOpeningHub({ progressMp, source: 'operation', onLeave });
  return { ...hub, onLeave, data: () => hub.progress.store.getState().data };
}

test('a look at the hub leaves an owner of two shops in theirs, an opened task does not', async () => {
  await logInAs('13800138000');
  await setShopId('1068232');
  const { load, openTask, data, onLeave } = hubOf('13800138000');
  await load();
  expect(data()?.service?.shop_name).toBe('老陈家麻辣香锅（东区食堂店）');
  expect(await getShopId()).toBe('1068232');

  await Promise.all([openTask('goods'), openTask('delivery')]);
  expect(await getShopId()).toBe('1068231');
  expect(led).toEqual([{ tab: 'home', standaloneGoodsManagement: true }]);
  expect(peekStandaloneGoodsManagement()).toBe(true);
  expect(onLeave).toHaveBeenCalledTimes(1);
});

test('the task of another shop opens there, also when nobody answers which shop that is', async () => {
  await logInAs('13800138000');
  await setShopId('1068232');
  const { load, openTask } = hubOf('13800138000');
  await load();
  simulator.next({ path: PATHS.settleDecorateInfo, cut: true });
  await openTask('goods');
  expect(await getShopId()).toBe('1068231');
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
