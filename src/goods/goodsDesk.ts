import { createStore, type StoreApi } from 'zustand/vanilla';
import type { AccountRoles } from '../api/accounts/accountRoles';
import type { GoodsListItem, GoodsTagGroup } from '../api/goods/goods';
import { createRest, endWork } from '../records/atWork';
import { createPages, type PlainPage, type Way } from '../ui/pages';
import { createCategories } from './categories/categories';
import type { MultiSpecEditorState } from './editor/multiSpecEditor';
import { createGoodsBatch } from './hub/goodsBatch';
import type { HubStatusTab } from './hub/hubData';
import {
  chosenIndex,
  dishesIn,
  findDishes,
  type MenuView,
  menuCategories,
  shownGoods,
} from './hub/menuView';
import { createMenu } from './menu';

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
  const menu = createMenu(account);
  const batch = createGoodsBatch(menu);
  const rest = createRest();
  menu.store.subscribe(({ items }, before) => {
    if (items === before.items) return;
    const { found, searchText } = view.getState();
    const now = findDishes(items, view.getState());
    const mayMove = searchText.trim() !== '' && !hasChosenNone(before.items);
    // What is found now comes at once. What no longer is leaves after a rest.
    if (found && now) view.setState({ found: new Set([...found, ...now]) });
    // What was typed before the menu was there is looked for now, and a dish that was found is followed to
    // its new category: an empty one would say that there is none.
    if (mayMove && shownGoods(items, view.getState()).length === 0) narrow({});
    rest.wait(findAgain);
  });
  pages.store.subscribe((open) => {
    const { name } = open.at(-1)?.page ?? {};
    // Nearly every page offers categories, which others may have changed.
    if (name === 'goodsSort') void menu.reload();
    else if (name) void menu.readCategories();
    else menu.lookAgain();
  });

  return {
    account,
    menu,
    categories: createCategories(account, menu),
    batch,
    goodsChanged,
    /** Asks for a dish as it is now. */
    readGoods: menu.readGoods,
    findAgain,
    view,
    chooseStatus,
    search: (searchText: string) => narrow({ searchText }),
    chooseCategory: (tagCode?: string) => view.setState({ tagCode, home: tagCode }),
    /** Shows a category with all its dishes, whatever was looked for before. */
    showCategory: (tagCode: string) => view.setState({ ...view.getInitialState(), tagCode }, true),
    businessType: () => account.getState().roles.businessCode || '10005',
    pages,
    leave,
    start,
  };

  /** Loads the menu as soon as the account is known. The returned function stops it. */
  function start(): () => void {
    if (account.getState().isReady) menu.lookAgain();
    return account.subscribe((now, before) => {
      const isOther = now.isReady !== before.isReady || now.requestType !== before.requestType;
      if (now.isReady && isOther) void menu.ask();
    });
  }

  /** Shows what was just changed at once, and then whatever the service makes of it. */
  function goodsChanged(gdCode: string, update: (goods: GoodsListItem) => GoodsListItem): void {
    menu.changeGoods([gdCode], update);
    void menu.readGoods(gdCode);
  }

  function chooseStatus(statusTab: HubStatusTab): void {
    narrow({ statusTab });
    menu.lookAgain();
  }

  /** A dish that was taken off sale leaves those on sale once the hand has rested: no other comes under it. */
  function findAgain(): void {
    view.setState((now) => ({ found: findDishes(menu.store.getState().items, now) }));
  }

  /** The merchant went to a category without what is looked for, though another has it, and stays there. */
  function hasChosenNone(items: readonly GoodsTagGroup[]): boolean {
    const now = view.getState();
    const isElsewhere = menuCategories(items).some(
      (category) => dishesIn(category, now).length > 0,
    );
    return isElsewhere && shownGoods(items, now).length === 0;
  }

  /**
   * What is looked for is found in the chosen category. Where a text has no hit there, the first one that has
   * is shown meanwhile: who reads that there is no such dish writes it anew.
   */
  function narrow(change: Partial<MenuView>): void {
    const { items } = menu.store.getState();
    const next = { ...view.getState(), ...change };
    next.found = findDishes(items, next);
    // Who has just come to these dishes is not at work on them yet.
    endWork();
    const categories = menuCategories(items, account.getState().roles.isCampusCateringGoods);
    const own = categories[chosenIndex(categories, next.home, next.tagCode)];
    const hit = [own, ...categories].find((category) => dishesIn(category, next).length > 0);
    const shown = next.searchText.trim() && hit ? hit : own;
    view.setState({ ...next, tagCode: shown?.tagCode, home: own?.tagCode });
  }

  function leave(): void {
    pages.close();
    batch.end();
  }
}
