import type { GoodsListItem, GoodsTagGroup } from '../../api/goods/goods';
import { isNamedCategory } from '../../api/goods/goodsCatalogue';
import { filterMerchantHubGoods, filterVisibleGoodsTags, type HubStatusTab } from './hubData';

/** Which part of the menu the merchant looks at. */
export interface MenuView {
  statusTab: HubStatusTab;
  /** The code of the chosen category; without one, the first. */
  tagCode?: string;
  searchText: string;
}

/** The categories that one can choose; where there are none, the catalogue as a whole is one. */
export function menuCategories(menu: readonly GoodsTagGroup[]): GoodsTagGroup[] {
  const visible = filterVisibleGoodsTags(menu);
  const named = visible.filter(isNamedCategory);
  return named.length > 0 ? named : visible.filter(({ goodsList }) => goodsList.length > 0);
}

export function chosenIndex(categories: readonly GoodsTagGroup[], tagCode?: string): number {
  return Math.max(
    0,
    categories.findIndex((category) => category.tagCode === tagCode),
  );
}

/** The dishes that the merchant looks at. */
export function shownGoods(
  menu: readonly GoodsTagGroup[],
  { tagCode, statusTab, searchText }: MenuView,
): GoodsListItem[] {
  const categories = menuCategories(menu);
  const index = chosenIndex(categories, tagCode);
  return filterMerchantHubGoods(categories, index, statusTab, searchText);
}
