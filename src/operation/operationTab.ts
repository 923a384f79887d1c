import { createStore } from 'zustand/vanilla';
import { createOrderNews } from '../orders/orderNews';
import { activityCreated } from '../session/appEvents';
import {
  consumePendingOperationPage,
  navigation,
  parseStoreProgressNavPayload,
  prepareNavigateToMinePage,
} from '../session/navigationBus';
import type { SettledDay } from '../settlement/daySettlement';
import { account } from '../shop/account';
import { listenToNewDay } from '../ui/calendar/useToday';
import { reportFault } from '../util/reportFault';
import { together } from '../util/together';
import { createOperationHome } from './home/operationHome';
import type { OpenedPanel, PanelHost } from './operationPanel';
import { type LoadPanel, PANELS } from './panels';

interface OperationTabState {
  /** The open panel, by the name of its tool; empty on the home page. */
  panelName: string;
  /** Missing while its code is loading. */
  panel?: OpenedPanel;
  hasPanelFailed?: boolean;
  /** How often one came back to the home page. */
  returns: number;
  daySettlement?: SettledDay;
  isSettlementHistoryOpen: boolean;
}

export type OperationTab = ReturnType<typeof createOperationTab>;

/** The operations tab of one account and shop: which panel is open, and what all panels share. */
export function createOperationTab() {
  let openStoreOpeningProgress = () => {};
  const store = createStore<OperationTabState>(() => ({
    panelName: '',
    returns: 0,
    isSettlementHistoryOpen: false,
  }));
  const home = createOperationHome();
  const panels = new Map<string, OpenedPanel>();
  const { getState, setState } = store;
  const host: PanelHost = { openPanel, openDaySettlement, openSettlementHistory };

  return {
    ...host,
    store,
    home,
    start,
    followOrders,
    reload,
    comeBack,
    closePanel,
    closeDaySettlement: () => setState({ daySettlement: undefined }),
    closeSettlementHistory: () => setState({ isSettlementHistoryOpen: false }),
  };

  /** Loads, opens the page that was asked for, and listens. The returned function stops it. */
  function start(onOpenStoreOpeningProgress: () => void): () => void {
    openStoreOpeningProgress = onOpenStoreOpeningProgress;
    takePendingPage();
    void reload();
    return together(
      navigation.listen((target) => {
        if (parseStoreProgressNavPayload(target).tab === 'operation') takePendingPage();
      }),
      activityCreated.listen(() => openPanel('我的活动', 'list')),
      home.drop,
    );
  }

  /** For as long as the tab is in sight: a hidden one loads when one returns to it. */
  function followOrders(): () => void {
    return together(createOrderNews(showDays).listen(), listenToNewDay(reload));
  }

  /** Under a panel nobody sees them: whoever closes it comes back to the newest. */
  function showDays(): void {
    if (!getState().panelName) void home.loadDays();
  }

  function takePendingPage(): void {
    const pending = consumePendingOperationPage();
    if (!pending) return;
    // A settlement that was left open would lie over it.
    setState({ daySettlement: undefined, isSettlementHistoryOpen: false });
    openPanel(pending.page);
  }

  /** Loads the account, and side by side with it what the home page shows. */
  function reload(): Promise<void> {
    return home.load(account.load());
  }

  /** The days of the home page begin with today's again. */
  function comeBack(): void {
    setState({ returns: getState().returns + 1 });
    void reload();
  }

  /** Opens a tool, at a page of its own if one is named: apart, or as in "营业数据/refund". */
  function openPanel(target: string, targetPage?: string): void {
    const [tool = '', page] = target.split('/');
    if (tool === '开店进度') {
      openStoreOpeningProgress();
    } else if (tool === '扫码点餐') {
      prepareNavigateToMinePage(tool);
      navigation.emit('mine');
    } else {
      void showPanel(PANELS.has(tool) ? tool : target, targetPage ?? page);
    }
  }

  async function showPanel(panelName: string, page?: string): Promise<void> {
    if (getState().panelName !== panelName) {
      getState().panel?.leave();
      setState({ panelName, panel: panels.get(panelName) });
    }
    const load = PANELS.get(panelName);
    if (!load) return;
    setState({ hasPanelFailed: false });
    const panel = panels.get(panelName) ?? (await makePanel(panelName, load));
    if (getState().panelName !== panelName) return;
    panel?.enter(page);
    setState({ panel, hasPanelFailed: !panel });
  }

  /** Nothing when its code cannot be loaded. */
  async function makePanel(name: string, load: LoadPanel): Promise<OpenedPanel | undefined> {
    const code = await load().catch(reportFault);
    if (code && !panels.has(name)) panels.set(name, code.panel(host, closePanel));
    return panels.get(name);
  }

  function closePanel(): void {
    getState().panel?.leave();
    setState({ panelName: '', panel: undefined, hasPanelFailed: false });
    comeBack();
  }

  function openDaySettlement(daySettlement: SettledDay): void {
    setState({ daySettlement });
  }

  function openSettlementHistory(): void {
    setState({ isSettlementHistoryOpen: true });
  }
}
