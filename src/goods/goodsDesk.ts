import { createStore, type StoreApi } from 'zustand/vanilla';
import type { AccountRoles } from '../api/accountRoles';
import type { GoodsTagGroup } from '../api/goods';
import { isMarketCatalogue, isWholeCatalogue } from '../api/goodsCatalogue';
import { patchStoreOpeningProgress } from '../session/storeOpeningProgress';
import { createRowsFrom } from '../ui/rows';
import {
  filterMerchantHubGoods,
  filterVisibleGoodsTags,
  type HubStatusTab,
  loadGoodsCategoriesForHub,
} from './hub/hubData';

/** What the menu has to know of the merchant. */
export interface GoodsAccount {
  /** True from the end of the first reading on, even when it failed. */
  isReady: boolean;
  roles: AccountRoles;
  /** "1": a market shop. */
  requestType: string;
}

/** A page over the menu, with what it is about. */
export type GoodsPage =
  | { screen: 'ai' | 'goodsSort' | 'goodsSearch' | 'categories' | 'categorySort' | 'goodsAdd' }
  /** Without a category, a new one. */
  | { screen: 'categoryEdit'; editing?: { tagCode: string; tagName: string } }
  | { screen: 'goodsSpecManage' | 'goodsEdit'; gdCode: string };

/** Which part of the menu the merchant looks at. */
export interface MenuView {
  statusTab: HubStatusTab;
  /** The code of the chosen category; without one, the first. */
  tagCode?: string;
  searchText: string;
}

interface GoodsDeskOptions {
  account: StoreApi<GoodsAccount>;
  /** Leaves the menu. */
  close: () => void;
  /** What the way out of the menu is called: "返回开店进度". */
  closeLabel: string;
}

export type GoodsDesk = ReturnType<typeof createGoodsDesk>;

/**
 * The merchant at work on the menu: its categories with their dishes, which of them are looked at,
 * and the pages that lie over it. The same for the opening of a shop and for the operations tab.
 */
export function createGoodsDesk({ account, ...way }: GoodsDeskOptions) {
  const view = createStore<MenuView>(() => ({ statusTab: 'all', searchText: '' }));
  const pages = createStore<readonly GoodsPage[]>(() => []);
  const menu = createRowsFrom<GoodsTagGroup>({
    startOver: () => ({ next: readMenu }),
    keyOf: ({ tagCode, tagName }) => `${tagCode} ${tagName}`,
    failed: '加载商品失败',
  });

  return {
    ...way,
    account,
    /** Call `menu.reload()` after a change to a dish or category. */
    menu,
    view,
    chooseStatus,
    search,
    chooseCategory: (tagCode?: string) => view.setState({ tagCode }),
    businessType: () => account.getState().roles.businessCode || '10005',
    pages,
    open: (page: GoodsPage) => pages.setState([...pages.getState(), page], true),
    back,
    leave,
  };

  async function readMenu(isWanted: () => boolean) {
    const { requestType } = account.getState();
    const answer = await loadGoodsCategoriesForHub(requestType, view.getState().statusTab);
    if (!answer.success) return { rows: [], hasMore: true, failure: answer.message };
    const hasGoods = answer.data.some(({ goodsList }) => goodsList.length > 0);
    if (hasGoods && isWanted()) void patchStoreOpeningProgress({ goods: true });
    return { rows: answer.data, hasMore: false };
  }

  function chooseStatus(statusTab: HubStatusTab): void {
    view.setState({ statusTab });
    void menu.ask({ keepsRows: true });
  }

  /** A text that finds nothing in the chosen category leads to the first where it does. */
  function search(searchText: string): void {
    const { requestType } = account.getState();
    const shown = { ...view.getState(), searchText };
    const categories = menuCategories(menu.store.getState().items);
    const finds = (tagCode?: string) =>
      shownGoods(categories, { ...shown, tagCode }, requestType).length > 0;
    const found = finds(shown.tagCode) ? shown : categories.find(({ tagCode }) => finds(tagCode));
    view.setState({ searchText, tagCode: found ? found.tagCode : shown.tagCode });
  }

  /** From a page to the one below it. What was done there may show in the menu. */
  function back(): void {
    pages.setState(pages.getState().slice(0, -1), true);
    if (pages.getState().length === 0) void menu.reload();
  }

  function leave(): void {
    pages.setState([], true);
  }
}

/** The categories that one can choose. */
export function menuCategories(categories: readonly GoodsTagGroup[]): GoodsTagGroup[] {
  return filterVisibleGoodsTags(categories).filter(
    (category) => !isWholeCatalogue(category) && category.tagName?.trim(),
  );
}

export function chosenIndex(categories: readonly GoodsTagGroup[], tagCode?: string): number {
  return Math.max(
    0,
    categories.findIndex((category) => category.tagCode === tagCode),
  );
}

/** The dishes that the merchant looks at. Only of a market the service does not know the states. */
export function shownGoods(
  categories: readonly GoodsTagGroup[],
  { tagCode, statusTab, searchText }: MenuView,
  requestType: string,
) {
  return filterMerchantHubGoods(
    categories,
    chosenIndex(categories, tagCode),
    statusTab,
    searchText,
    {
      statusAlreadyFromApi: !isMarketCatalogue(requestType),
    },
  );
}
