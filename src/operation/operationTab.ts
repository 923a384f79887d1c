import { createStore } from 'zustand/vanilla';
import { getAccountInfo } from '../api/account';
import {
  addSafeDeviceListener,
  EVT_CREATE_ACTIVITY_NOTI,
  EVT_LATEST_TWO_DAYS_REFRESH,
  takeShopTicket,
} from '../session/appEvents';
import {
  consumePendingOperationPage,
  EVT_STORE_PROGRESS_NAV,
  parseStoreProgressNavPayload,
} from '../session/navigationBus';
import { createLatest } from '../util/latest';
import { type OperationAccount, readOperationAccount, UNREAD_ACCOUNT } from './operationAccount';
import type { DaySettlement, OpenedPanel, PanelHost } from './operationPanel';
import { type LoadPanel, PANELS } from './panels';

export interface OperationTabState {
  /** The open panel, by the name of its tool; empty on the home page. */
  panelName: string;
  /** Missing while its code is loading. */
  panel?: OpenedPanel;
  hasPanelFailed?: boolean;
  daySettlement?: DaySettlement;
  isSettlementHistoryOpen: boolean;
}

export type OperationTab = ReturnType<typeof createOperationTab>;

/** The operations tab of one account and shop: which panel is open, and what all panels share. */
export function createOperationTab() {
  let openStoreOpeningProgress = () => {};
  const store = createStore<OperationTabState>(() => ({
    panelName: '',
    isSettlementHistoryOpen: false,
  }));
  const account = createStore<OperationAccount>(() => UNREAD_ACCOUNT);
  const panels = new Map<string, OpenedPanel>();
  const accountLoads = createLatest();
  const { getState, setState } = store;
  const host: PanelHost = { account, openPanel, openDaySettlement, openSettlementHistory };

  return {
    ...host,
    store,
    start,
    reload,
    closePanel,
    closeDaySettlement: () => setState({ daySettlement: undefined }),
    closeSettlementHistory: () => setState({ isSettlementHistoryOpen: false }),
  };

  /** Loads, takes the page that somebody asked for, and listens; the answer ends it. */
  function start(onOpenStoreOpeningProgress: () => void): () => void {
    openStoreOpeningProgress = onOpenStoreOpeningProgress;
    takePendingPage();
    void reload();
    const listeners = [
      addSafeDeviceListener(EVT_STORE_PROGRESS_NAV, (payload) => {
        if (parseStoreProgressNavPayload(payload).tab === 'operation') takePendingPage();
      }),
      addSafeDeviceListener(EVT_CREATE_ACTIVITY_NOTI, () => openPanel('我的活动', 'list')),
      addSafeDeviceListener(EVT_LATEST_TWO_DAYS_REFRESH, reload),
    ];
    return () => {
      for (const listener of listeners) listener.remove();
    };
  }

  function takePendingPage(): void {
    const pending = consumePendingOperationPage();
    if (pending) openPanel(pending.page);
  }

  async function reload(): Promise<void> {
    const isNewest = accountLoads.take();
    const isSameShop = takeShopTicket();
    const answer = await getAccountInfo();
    if (!isNewest() || !isSameShop()) return;
    account.setState({ ...(answer.success && readOperationAccount(answer.data)), isReady: true });
  }

  /** Opens a tool, at a page of its own if one is named: apart, or as in "营业数据/refund". */
  function openPanel(target: string, targetPage?: string): void {
    const [tool = '', page] = target.split('/');
    const isTool = PANELS.get(tool) !== undefined;
    if (tool === '开店进度') openStoreOpeningProgress();
    else void showPanel(isTool ? tool : target, targetPage ?? page);
  }

  async function showPanel(panelName: string, page?: string): Promise<void> {
    if (getState().panelName !== panelName) {
      getState().panel?.leave();
      setState({ panelName, panel: panels.get(panelName) });
    }
    const load = PANELS.get(panelName);
    if (typeof load !== 'function') return;
    setState({ hasPanelFailed: false });
    const panel = panels.get(panelName) ?? (await makePanel(panelName, load));
    if (getState().panelName !== panelName) return;
    if (page) panel?.show(page);
    setState({ panel, hasPanelFailed: !panel });
  }

  /** Nothing when its code cannot be loaded. */
  async function makePanel(name: string, load: LoadPanel): Promise<OpenedPanel | undefined> {
    const code = await load().catch(() => undefined);
    if (code && !panels.has(name)) panels.set(name, code.panel(host, closePanel));
    return panels.get(name);
  }

  function closePanel(): void {
    getState().panel?.leave();
    setState({ panelName: '', panel: undefined, hasPanelFailed: false });
    void reload();
  }

  function openDaySettlement(daySettlement: DaySettlement): void {
    setState({ daySettlement });
  }

  function openSettlementHistory(): void {
    setState({ isSettlementHistoryOpen: true });
  }
}
