import type { GoodsListItem, GoodsTagGroup } from '../../api/goods/goods';
import { isNamedCategory, isWholeCatalogue } from '../../api/goods/goodsCatalogue';
import { goodsKey } from '../goodsState';
import { filterMerchantHubGoods, filterVisibleGoodsTags, type HubStatusTab } from './hubData';

/** Which part of the menu the merchant looks at. */
export interface MenuView {
  statusTab: HubStatusTab;
  searchText: string;
  /** The dishes that tab and text find; without either, all. None of them leaves while one works on them. */
  found?: ReadonlySet<string>;
  /** The code of the category that is shown; without one, the first. */
  tagCode?: string;
  /** The one that was chosen, where a search shows another. */
  home?: string;
}

/**
 * The categories that one can choose; where there are none, the catalogue as a whole is one. Those that
 * have no name are left to who names them.
 */
export function menuCategories(
  menu: readonly GoodsTagGroup[],
  hasNameless = false,
): GoodsTagGroup[] {
  const visible = filterVisibleGoodsTags(menu);
  const own = visible.filter((category) =>
    hasNameless ? !isWholeCatalogue(category) : isNamedCategory(category),
  );
  return own.length > 0 ? own : visible.filter(({ goodsList }) => goodsList.length > 0);
}

/** The keys of the dishes in this state and with this text; undefined where neither is asked for. */
export function findDishes(
  menu: readonly GoodsTagGroup[],
  { statusTab, searchText }: MenuView,
): MenuView['found'] {
  if (statusTab === 'all' && !searchText.trim()) return undefined;
  const find = ({ goodsList }: GoodsTagGroup) =>
    filterMerchantHubGoods(goodsList, statusTab, searchText);
  return new Set(menu.flatMap(find).map(goodsKey));
}

/** Where the first of these codes stands that there is; without any, the first category is chosen. */
export function chosenIndex(
  categories: readonly GoodsTagGroup[],
  ...codes: (string | undefined)[]
): number {
  const places = codes.map((code) => categories.findIndex(({ tagCode }) => tagCode === code));
  return places.find((place) => place >= 0) ?? 0;
}

/** The dishes of a category that the merchant looks at. */
export function dishesIn(
  category: GoodsTagGroup | undefined,
  { found }: MenuView,
): GoodsListItem[] {
  const { goodsList = [] } = category ?? {};
  return found ? goodsList.filter((goods) => found.has(goodsKey(goods))) : goodsList;
}

/** Those of the chosen category. */
export function shownGoods(menu: readonly GoodsTagGroup[], view: MenuView): GoodsListItem[] {
  const categories = menuCategories(menu);
  return dishesIn(categories[chosenIndex(categories, view.tagCode)], view);
}
