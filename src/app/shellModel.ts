import { createStore } from 'zustand/vanilla';
import { bootstrapMerchantImAfterLogin } from '../messaging/chat/merchantIm';
import { leaveApp } from '../platform/backKey';
import { shopChanged } from '../session/appEvents';
import {
  consumeTabAfterHubDismiss,
  type NavTab,
  navigation,
  parseStoreProgressNavPayload,
  peekPendingOperationNav,
  peekTabAfterHubDismiss,
  pendingFlows,
  type StandaloneFlow,
} from '../session/navigationBus';
import { showToast } from '../ui/toast';
import { together } from '../util/together';

export type MainTabKey = 'order' | 'pending' | 'notification' | 'operation' | 'mine';

interface ShellState {
  /** Counts the shops that the shell was opened for; each has tabs of its own. */
  visit: number;
  currentTab: MainTabKey;
  /** The pick-up number typed on the meal-ready layer; it survives leaving the layer. */
  takeCode: string;
  /** The tabs whose home lies under a page of their own. */
  coveredTabs: readonly MainTabKey[];
  openFlows: readonly StandaloneFlow[];
}

const LEAVE_WITHIN_MS = 2000;

const FLOWS = Object.keys(pendingFlows) as StandaloneFlow[];

/** Which tab and which full-screen flows the main shell shows. */
export function createShellModel() {
  const store = createStore<ShellState>(() => ({
    visit: 0,
    currentTab: resolveInitialMainTab(),
    takeCode: '',
    coveredTabs: [],
    openFlows: FLOWS.filter((flow) => pendingFlows[flow].peek()),
  }));
  const { getState, setState } = store;
  let lastBackPress = 0;

  return {
    store,
    start,
    selectTab: (currentTab: MainTabKey) => setState({ currentTab }),
    setTakeCode: (next: string | ((previous: string) => string)) =>
      setState({ takeCode: typeof next === 'function' ? next(getState().takeCode) : next }),
    /** One reporter for each tab, the same one at every draw. */
    onCoveredChange: {
      order: coverReporter('order'),
      pending: coverReporter('pending'),
      notification: coverReporter('notification'),
      operation: coverReporter('operation'),
      mine: coverReporter('mine'),
    },
    closeFlow: (flow: StandaloneFlow) =>
      setState({ openFlows: getState().openFlows.filter((open) => open !== flow) }),
    pressBack,
  };

  /** Takes what was waiting for a shell, and listens from now on. */
  function start(): () => void {
    consumeTabAfterHubDismiss();
    for (const flow of getState().openFlows) pendingFlows[flow].consume();
    bootstrapMerchantImAfterLogin();
    const stopShopChanges = shopChanged.listen(() => {
      setState(({ visit }) => ({
        visit: visit + 1,
        currentTab: 'order',
        takeCode: '',
        coveredTabs: [],
      }));
      bootstrapMerchantImAfterLogin();
    });
    return together(stopShopChanges, navigation.listen(navigate));
  }

  function navigate(value: unknown): void {
    const target = parseStoreProgressNavPayload(value);
    const asked = FLOWS.filter((flow) => target[flow]);
    for (const flow of asked) pendingFlows[flow].consume();
    consumeTabAfterHubDismiss();
    setState({
      currentTab: tabOf(target.tab),
      // A task that stayed open would hide where one wants to go.
      openFlows: asked,
    });
  }

  function coverReporter(tab: MainTabKey) {
    return (covered: boolean): void => {
      const others = getState().coveredTabs.filter((other) => other !== tab);
      setState({ coveredTabs: covered ? [...others, tab] : others });
    };
  }

  /** Two quick presses leave the app. */
  function pressBack(): void {
    const now = Date.now();
    if (now - lastBackPress < LEAVE_WITHIN_MS) {
      leaveApp();
    } else {
      lastBackPress = now;
      showToast('再按一次退出应用');
    }
  }
}

/** Only looks: a draw may be thrown away, so what was waiting is taken when the shell starts. */
function resolveInitialMainTab(): MainTabKey {
  const tab = peekTabAfterHubDismiss();
  if (tab) return tabOf(tab);
  return peekPendingOperationNav() ? 'operation' : 'order';
}

function tabOf(tab: NavTab): MainTabKey {
  return tab === 'home' ? 'order' : tab;
}
