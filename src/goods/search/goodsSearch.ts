import { createStore } from 'zustand/vanilla';
import type { GoodsListItem, GoodsTagGroup } from '../../api/goods/goods';
import { searchGoodsByKeywordForShop } from '../../api/goods/goodsCatalogue';
import type { ApiFailure } from '../../net/answer';
import { createLatest } from '../../util/latest';
import type { GoodsDesk } from '../goodsDesk';
import { eachDishOnce, goodsKey } from '../goodsState';
import { goodsItemMatchesKeyword } from '../hub/hubData';

/** The service is asked this long after the last key. */
const PAUSE_MS = 350;

export type GoodsSearch = ReturnType<typeof createGoodsSearch>;

/** Finds dishes in the whole menu. Those loaded show at once, the service adds what it knows besides. */
export function createGoodsSearch(desk: GoodsDesk) {
  const store = createStore(() => ({
    text: '',
    fromService: [] as readonly GoodsListItem[],
    isSearching: false,
    /** Why the service did not look. */
    failure: undefined as ApiFailure | undefined,
  }));
  const searches = createLatest();
  let pause: ReturnType<typeof setTimeout> | undefined;

  return { store, type, reload, end };

  /** Called when the page is left. */
  function end(): void {
    clearTimeout(pause);
    searches.drop();
  }

  function type(text: string): void {
    end();
    const isSearching = text.trim() !== '';
    store.setState({ text, fromService: [], isSearching, failure: undefined });
    if (isSearching) pause = setTimeout(ask, PAUSE_MS);
  }

  async function reload(): Promise<void> {
    await Promise.all([desk.menu.reload(), ask()]);
  }

  async function ask(): Promise<void> {
    const isNewest = searches.take();
    const { text } = store.getState();
    const found = await searchGoodsByKeywordForShop(text, desk.account.getState().requestType);
    if (!isNewest()) return;
    if (!found.success) {
      store.setState({ isSearching: false, failure: found });
      return;
    }
    // The service also finds what has the text in its code.
    const fromService = found.data.filter((goods) => goodsItemMatchesKeyword(goods, text));
    store.setState({ fromService, isSearching: false, failure: undefined });
  }
}

/** Each dish once, as the menu has it: one that gets another name stays while it is looked for. */
export function foundGoods(
  menu: readonly GoodsTagGroup[],
  text: string,
  fromService: readonly GoodsListItem[],
): GoodsListItem[] {
  const known = new Set(fromService.map(goodsKey));
  const loaded = menu
    .flatMap(({ goodsList }) => goodsList)
    .filter((goods) => known.has(goodsKey(goods)) || goodsItemMatchesKeyword(goods, text));
  return eachDishOnce([...loaded, ...fromService]);
}
