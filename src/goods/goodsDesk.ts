import { createStore, type StoreApi } from 'zustand/vanilla';
import type { AccountRoles } from '../api/accounts/accountRoles';
import { type GoodsListItem, type GoodsTagGroup, shopGoodListInfo } from '../api/goods/goods';
import { createWholeList } from '../records/wholeList';
import { patchStoreOpeningProgress } from '../session/storeOpeningProgress';
import { createPages, type PlainPage, type Way } from '../ui/pages';
import { createCategories } from './categories/categories';
import type { MultiSpecEditorState } from './editor/multiSpecEditor';
import { changedGoods, type GoodsChange } from './goodsState';
import { createGoodsBatch } from './hub/goodsBatch';
import { type HubStatusTab, loadGoodsCategoriesForHub } from './hub/hubData';
import { type MenuView, menuCategories, shownGoods } from './hub/menuView';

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
  | PlainPage<'ai' | 'goodsSort' | 'goodsSearch' | 'categories' | 'categorySort' | 'goodsAdd'>
  /** Without a category, a new one. */
  | { name: 'categoryEdit'; editing?: { tagCode: string; tagName: string } }
  | { name: 'goodsSpecManage'; gdCode: string }
  | { name: 'goodsEdit'; gdCode: string }
  /** The sizes, flavours and add-ons of the dish whose form lies below. */
  | {
      name: 'goodsMultiSpec';
      specs: MultiSpecEditorState;
      onSave: (edited: MultiSpecEditorState) => void;
    };

export type GoodsWay = Way<GoodsPage>;

type AccountStore = Pick<StoreApi<GoodsAccount>, 'getState' | 'getInitialState' | 'subscribe'>;

export type GoodsDesk = ReturnType<typeof createGoodsDesk>;

/**
 * The merchant at work on the menu: its categories with their dishes, which of them are looked at,
 * and the pages that lie over it. The same for the opening of a shop and for the operations tab.
 */
export function createGoodsDesk(account: AccountStore) {
  const view = createStore<MenuView>(() => ({ statusTab: 'all', searchText: '' }));
  const pages = createPages<GoodsPage>();
  const menu = createWholeList({
    load: loadMenu,
    keyOf: categoryKey,
    failed: '加载商品失败',
  });
  const batch = createGoodsBatch(() => void menu.reload());
  // What was done on a page may show in the menu, or in what was found.
  pages.store.subscribe((now, before) => {
    if (now.length < before.length) void menu.reload();
  });

  return {
    account,
    /** Call `menu.reload()` after a change to a dish or category. */
    menu,
    categories: createCategories(account, () => void menu.reload()),
    batch,
    goodsChanged,
    view,
    chooseStatus,
    search: (searchText: string) => narrow({ searchText }),
    chooseCategory: (tagCode?: string) => view.setState({ tagCode }),
    /** Shows a category with all its dishes, whatever was looked for before. */
    showCategory: (tagCode: string) => view.setState({ ...view.getInitialState(), tagCode }),
    /** A dish as the menu shows it, asked for by itself. */
    readGoods: (gdCode: string) =>
      shopGoodListInfo({ gdCode, source: account.getState().roles.goodsManagerSource }),
    businessType: () => account.getState().roles.businessCode || '10005',
    pages,
    leave,
    start,
  };

  /** Loads the menu as soon as the account is known. The returned function stops it. */
  function start(): () => void {
    if (account.getState().isReady) void menu.reload();
    return account.subscribe((now, before) => {
      const isOther = now.isReady !== before.isReady || now.requestType !== before.requestType;
      if (now.isReady && isOther) void menu.ask();
    });
  }

  async function loadMenu(isWanted: () => boolean) {
    const answer = await loadGoodsCategoriesForHub(account.getState().requestType);
    const hasGoods = answer.data?.some(({ goodsList }) => goodsList.length > 0);
    if (hasGoods && isWanted()) void patchStoreOpeningProgress({ goods: true });
    return answer;
  }

  /** Shows what was just changed at once, and then whatever the service makes of it. */
  function goodsChanged(skuCode: string | undefined, change: GoodsChange): void {
    const has = ({ skuList }: GoodsListItem) => skuList.some((sku) => sku.skuCode === skuCode);
    for (const category of menu.store.getState().items) {
      if (!category.goodsList.some(has)) continue;
      const goodsList = category.goodsList.map((goods) =>
        has(goods) ? changedGoods(goods, skuCode, change) : goods,
      );
      menu.change(categoryKey(category), () => ({ ...category, goodsList }));
    }
    void menu.reload();
  }

  function chooseStatus(statusTab: HubStatusTab): void {
    narrow({ statusTab });
    void menu.reload();
  }

  /** What leaves nothing of the chosen category leads to the first of which it leaves something. */
  function narrow(change: Partial<MenuView>): void {
    const next = { ...view.getState(), ...change };
    const { items } = menu.store.getState();
    const hasGoods = ({ tagCode }: { tagCode?: string }) =>
      shownGoods(items, { ...next, tagCode }).length > 0;
    const { tagCode } = hasGoods(next) ? next : (menuCategories(items).find(hasGoods) ?? next);
    view.setState({ ...next, tagCode });
  }

  function leave(): void {
    pages.close();
    batch.end();
  }
}

function categoryKey({ tagCode, tagName }: GoodsTagGroup): string {
  return `${tagCode} ${tagName}`;
}
