import {
  navigateAfterStoreHubDismiss,
  navigateFromStoreProgress,
  prepareStandaloneGoodsManagement,
} from '../session/navigationBus';
import { registerToastPresenter } from '../ui/toast';
import { openMerchantSchemeUrl } from './merchantScheme';
import { createShellModel } from './shellModel';

jest.mock('../platform/backKey', () => ({ leaveApp: jest.fn() }));
const { leaveApp } = jest.requireMock('../platform/backKey');

let stop: () => void;
afterEach(() => stop());

function startShell() {
  const shell = createShellModel();
  stop = shell.start();
  return shell;
}

test('a flow that was asked for before the shell stood opens once', () => {
  prepareStandaloneGoodsManagement();
  const first = startShell();
  expect(first.store.getState().openFlows).toEqual(['standaloneGoodsManagement']);
  stop();
  expect(startShell().store.getState().openFlows).toEqual([]);
});

test('a flow opened by an event does not open again in the next shell', () => {
  const shell = startShell();
  prepareStandaloneGoodsManagement();
  navigateFromStoreProgress('goods');
  expect(shell.store.getState().openFlows).toEqual(['standaloneGoodsManagement']);
  stop();
  expect(startShell().store.getState().openFlows).toEqual([]);
});

test('a link leads away from an open task, and may lead to another one', () => {
  const shell = startShell();
  navigateFromStoreProgress('goods');
  // Messages lie over it: what was typed there stays.
  openMerchantSchemeUrl('qivmerchant://chat');
  expect(shell.store.getState().openFlows).toEqual(['standaloneGoodsManagement']);
  openMerchantSchemeUrl('qivmerchant://mine/printer');
  expect(shell.store.getState()).toMatchObject({ currentTab: 'mine', openFlows: [] });
  openMerchantSchemeUrl('qivmerchant://delivery');
  expect(shell.store.getState().openFlows).toEqual(['standaloneShopDelivery']);
});

test('the tab from which the hub was opened comes back, once', () => {
  navigateAfterStoreHubDismiss('mine');
  expect(startShell().store.getState().currentTab).toBe('mine');
  stop();
  expect(startShell().store.getState().currentTab).toBe('order');
});

test('only two quick back presses leave the app', () => {
  const toast = jest.fn();
  const unregister = registerToastPresenter(toast);
  const clock = jest.spyOn(Date, 'now');
  const shell = startShell();
  for (const time of [10_000, 12_000]) {
    clock.mockReturnValue(time);
    shell.pressBack();
  }
  expect(toast.mock.calls).toEqual([['再按一次退出应用'], ['再按一次退出应用']]);
  expect(leaveApp).not.toHaveBeenCalled();

  clock.mockReturnValue(13_999);
  shell.pressBack();
  expect(leaveApp).toHaveBeenCalledTimes(1);
  clock.mockRestore();
  unregister();
});
