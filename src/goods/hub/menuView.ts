import type { GoodsListItem, GoodsTagGroup } from '../../api/goods/goods';
import { isNamedCategory, isWholeCatalogue, WHOLE_CATALOGUE } from '../../api/goods/goodsCatalogue';
import { eachDishOnce, goodsKey } from '../goodsState';
import { filterMerchantHubGoods, filterVisibleGoodsTags, type HubStatusTab } from './hubData';

/** Which part of the menu the merchant looks at. */
export interface MenuView {
  statusTab: HubStatusTab;
  searchText: string;
  /** The dishes that tab and text find; without either, all. None of them leaves while one works on them. */
  found?: ReadonlySet<string>;
  /** The code of the chosen entry; without one, the first. */
  tagCode?: string;
  /** The category that is shown again when nothing is looked for any more. */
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

/**
 * What stands beside the dishes: the categories, or, where only some dishes are looked for, all of those
 * together, and below them the categories that have any.
 */
export function menuEntries(
  menu: readonly GoodsTagGroup[],
  view: MenuView,
  hasNameless?: boolean,
): GoodsTagGroup[] {
  const categories = menuCategories(menu, hasNameless);
  const { found } = view;
  if (!found) return categories;
  const find = ({ goodsList }: GoodsTagGroup) =>
    goodsList.filter((goods) => found.has(goodsKey(goods)));
  const withAny = categories
    .filter((category) => !isWholeCatalogue(category))
    .map((category) => ({ ...category, goodsList: find(category) }))
    // The chosen one stays when its last dish was changed: nothing moves under the finger.
    .filter(({ goodsList, tagCode }) => goodsList.length > 0 || tagCode === view.tagCode);
  const goodsList = eachDishOnce(filterVisibleGoodsTags(menu).flatMap(find));
  return [{ ...WHOLE_CATALOGUE, goodsList }, ...withAny];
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

/** The dishes that the merchant looks at. */
export function shownGoods(menu: readonly GoodsTagGroup[], view: MenuView): GoodsListItem[] {
  const entries = menuEntries(menu, view);
  return entries[chosenIndex(entries, view.tagCode)]?.goodsList ?? [];
}
