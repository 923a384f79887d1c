import { createEvent } from '../platform/eventBus';

/**
 * How screens that are no parents of each other steer the main shell: an event names a tab and the
 * flows to open, and a pending value waits for a screen that is not mounted yet. Whoever acts on a
 * pending value clears it, so that it acts once.
 */
export const navigation = createEvent<[target: NavTarget]>('storeProgressNav');

/** Comes before the page opens that a link leads to. */
export const linkFollowed = createEvent('linkFollowed');

const NAV_TABS = ['home', 'operation', 'mine', 'notification'] as const;
/** "home" is the order tab. */
export type NavTab = (typeof NAV_TABS)[number];

/** A task of the store-opening hub that takes the whole screen. */
export type StandaloneFlow = keyof typeof pendingFlows;

export type StoreProgressNavPayload = Record<StandaloneFlow | 'merchantGoodsHub', boolean> & {
  tab: NavTab;
};

/** A tab alone, or with the flows that open over it. */
type NavTarget = NavTab | (Partial<StoreProgressNavPayload> & { tab: NavTab });

/** Reads a bare tab or a record with a tab and flows; anything else leads home. */
export function parseStoreProgressNavPayload(value: unknown): StoreProgressNavPayload {
  const record = typeof value === 'object' && value !== null ? { ...value } : { tab: value };
  const given = record as Record<string, unknown>;
  const tab = NAV_TABS.find((name) => name === given.tab);
  const asks = (flag: string) => tab !== undefined && Boolean(given[flag]);
  return {
    tab: tab ?? 'home',
    merchantGoodsHub: asks('merchantGoodsHub'),
    standaloneGoodsManagement: asks('standaloneGoodsManagement'),
    standaloneSettlementManagement: asks('standaloneSettlementManagement'),
    standaloneShopDecoration: asks('standaloneShopDecoration'),
    standaloneShopDelivery: asks('standaloneShopDelivery'),
    standaloneSettleMaterials: asks('standaloneSettleMaterials'),
  };
}

export const FLOW_OF_TASK = {
  goods: 'standaloneGoodsManagement',
  settlement: 'standaloneSettlementManagement',
  delivery: 'standaloneShopDelivery',
  settleMaterials: 'standaloneSettleMaterials',
  storeDecoration: 'standaloneShopDecoration',
} as const satisfies Record<string, StandaloneFlow>;
export type StoreProgressTask = keyof typeof FLOW_OF_TASK;

export function navigateFromStoreProgress(target: StoreProgressTask | 'home'): void {
  navigation.emit(target === 'home' ? 'home' : { tab: 'home', [FLOW_OF_TASK[target]]: true });
}

export type HubSource = 'main' | 'operation' | 'mine';

/** Back to the tab from which the store-opening hub was opened. */
export function navigateAfterStoreHubDismiss(source: HubSource): void {
  const tab = source === 'main' ? 'home' : source;
  tabAfterHubDismiss.set(tab);
  navigation.emit(tab);
}

const tabAfterHubDismiss = createPendingValue<NavTab>();
export const peekTabAfterHubDismiss = tabAfterHubDismiss.peek;
export const consumeTabAfterHubDismiss = tabAfterHubDismiss.consume;

export interface PendingOperationNav {
  page: string;
  merchantGoodsHub: boolean;
}

const operationPage = createPendingValue<PendingOperationNav>();
export const consumePendingOperationPage = operationPage.consume;

export function prepareNavigateToOperationPage(page: string, merchantGoodsHub = false): void {
  operationPage.set({ page, merchantGoodsHub });
}

export function peekPendingOperationNav(): boolean {
  return operationPage.peek() !== null;
}

export interface PendingMineNav {
  page: string;
  shopSub: string | null;
}

const minePage = createPendingValue<PendingMineNav>();
export const consumePendingMineNav = minePage.consume;

export function prepareNavigateToMinePage(page: string): void {
  const name = page.trim();
  if (name) minePage.set({ page: name, shopSub: null });
}

/** The flows that were asked for and that no shell has opened yet. */
export const pendingFlows = {
  standaloneGoodsManagement: createPendingFlag(),
  standaloneSettlementManagement: createPendingFlag(),
  standaloneShopDecoration: createPendingFlag(),
  standaloneShopDelivery: createPendingFlag(),
  standaloneSettleMaterials: createPendingFlag(),
};

export const {
  prepare: prepareStandaloneGoodsManagement,
  peek: peekStandaloneGoodsManagement,
  consume: consumeStandaloneGoodsManagement,
} = pendingFlows.standaloneGoodsManagement;

export const {
  prepare: prepareStandaloneSettlementManagement,
  peek: peekStandaloneSettlementManagement,
  consume: consumeStandaloneSettlementManagement,
} = pendingFlows.standaloneSettlementManagement;

export const {
  prepare: prepareStandaloneShopDecoration,
  peek: peekStandaloneShopDecoration,
  consume: consumeStandaloneShopDecoration,
} = pendingFlows.standaloneShopDecoration;

export const {
  prepare: prepareStandaloneShopDelivery,
  peek: peekStandaloneShopDelivery,
  consume: consumeStandaloneShopDelivery,
} = pendingFlows.standaloneShopDelivery;

export const {
  prepare: prepareStandaloneSettleMaterials,
  peek: peekStandaloneSettleMaterials,
  consume: consumeStandaloneSettleMaterials,
} = pendingFlows.standaloneSettleMaterials;

function createPendingValue<T>() {
  let pending: T | null = null;
  return {
    set(value: T): void {
      pending = value;
    },
    peek: (): T | null => pending,
    consume(): T | null {
      const value = pending;
      pending = null;
      return value;
    },
  };
}

function createPendingFlag() {
  const flag = createPendingValue<true>();
  return {
    prepare: () => flag.set(true),
    peek: () => flag.peek() !== null,
    consume: () => flag.consume() !== null,
  };
}
