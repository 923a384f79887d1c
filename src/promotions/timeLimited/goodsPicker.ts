import { createStore } from 'zustand/vanilla';
import type { GoodsListItem } from '../../api/goods/goods';
import { searchGoodsByKeywordForShop } from '../../api/goods/goodsCatalogue';
import type { ApiFailure } from '../../net/answer';
import { createLatest } from '../../util/latest';
import { isBlank, textOf } from '../../util/text';
import { goodsLineStableGdKey, normalizeGdKey } from '../kit/goodsCodes';
import { newGoodsLine, type TimePromoGoodsLine } from './goodsLine';
import type { PromotionMenu } from './promotionMenu';

interface GoodsPickerState {
  /** The chosen category; without one, the first. */
  tagCode?: string;
  text: string;
  /** The service looks for what the menu here does not list. */
  isSearching: boolean;
  /** Why it did not look. */
  failure?: ApiFailure;
  /** The codes of the ticked dishes, in the order in which they were ticked. */
  picked: readonly string[];
}

/** The service is asked this long after the last key. */
const PAUSE_MS = 320;

export type GoodsPicker = ReturnType<typeof createGoodsPicker>;

/** Picks the dishes of a promotion, which has these lines as the picker opens. */
export function createGoodsPicker(menu: PromotionMenu, lines: readonly TimePromoGoodsLine[]) {
  const store = createStore<GoodsPickerState>(() => ({
    text: '',
    isSearching: false,
    picked: [...new Set(lines.map(goodsLineStableGdKey))],
  }));
  const { getState, setState } = store;
  const searches = createLatest();
  let pause: ReturnType<typeof setTimeout> | undefined;

  return {
    store,
    menu,
    view: store,
    chooseCategory: (tagCode?: string) => setState({ tagCode }),
    start,
    type,
    toggle,
    pickedLines,
    /** Brings up to date what is shown. */
    reload: () => Promise.all([menu.load(), isBlank(getState().text) || search()]),
  };

  /** Loads the menu again, which may have changed. The returned function stops the search. */
  function start(): () => void {
    void menu.load();
    return stopSearching;
  }

  function stopSearching(): void {
    clearTimeout(pause);
    searches.drop();
  }

  function type(text: string): void {
    stopSearching();
    const isSearching = !isBlank(text);
    setState({ text, isSearching, failure: undefined });
    if (isSearching) pause = setTimeout(search, PAUSE_MS);
  }

  async function search(): Promise<void> {
    const isNewest = searches.take();
    const { text } = getState();
    const found = await searchGoodsByKeywordForShop(text, menu.store.getState().reqType);
    if (!isNewest()) return;
    if (found.success) menu.add(found.data);
    setState({ isSearching: false, failure: found.success ? undefined : found });
  }

  function toggle(goods: GoodsListItem): void {
    const { picked } = getState();
    const code = normalizeGdKey(goods.gdCode);
    setState({
      picked: picked.includes(code) ? picked.filter((each) => each !== code) : [...picked, code],
    });
  }

  /** The picked dishes as lines: those that are lines of the promotion by now stay as they are. */
  function pickedLines(now: readonly TimePromoGoodsLine[]): TimePromoGoodsLine[] {
    const { goods } = menu.store.getState();
    return getState().picked.flatMap((code) => {
      const before = now.filter((line) => goodsLineStableGdKey(line) === code);
      if (before.length > 0) return before;
      const dish = goods.find(({ gdCode }) => normalizeGdKey(gdCode) === code);
      return dish ? [newGoodsLine(dish)] : [];
    });
  }
}

/** By its code, its name or one of its specifications. */
export function goodsItemMatchesKeyword(goods: GoodsListItem, text: string): boolean {
  const keyword = text.trim().toLowerCase();
  const specifications = goods.skuList.map((sku) => sku.specification);
  return (
    keyword !== '' &&
    [goods.gdCode, goods.gdName, ...specifications].some((name) =>
      textOf(name).toLowerCase().includes(keyword),
    )
  );
}
