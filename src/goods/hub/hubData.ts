import {
  type GoodsListItem,
  type GoodsTagGroup,
  goodsList,
  superGoodsTagList,
} from '../../api/goods/goods';
import { isMarketCatalogue, marketGroups } from '../../api/goods/goodsCatalogue';
import { shopTagList } from '../../api/goods/goodsCategories';
import type { ApiResult } from '../../net/answer';
import { type GoodsSaleState, goodsSaleStateOf } from '../goodsState';

export type HubStatusTab = 'all' | 'on_sale' | 'off' | 'soldout';

/** The states by which the menu can be narrowed. */
export const HUB_STATUS_TABS: readonly { key: HubStatusTab; title: string }[] = [
  { key: 'all', title: '全部' },
  { key: 'on_sale', title: '售卖中' },
  { key: 'off', title: '已下架' },
  { key: 'soldout', title: '已售空' },
];

/**
 * All categories with their dishes, in whichever state: one who sorts a part of the menu would put
 * dishes in the wrong places.
 */
export async function loadGoodsCategoriesForHub(
  reqType: string,
): Promise<ApiResult<GoodsTagGroup[]>> {
  const isMarket = isMarketCatalogue(reqType);
  const campus = isMarket ? undefined : goodsList({ sale_able: '0' });
  const rows = await loadManageCategoryRows(reqType);
  if (isMarket && !rows.success) return rows;
  const answer = await (campus ?? marketGroups(rows.data ?? []));
  if (!answer.success) return answer;
  return {
    success: true,
    data: enrichGoodsCategoriesWithTagDisplay(answer.data, rows.data ?? []),
  };
}

/** A category as the merchant arranges them. */
export interface ManagedCategory extends GoodsTagGroup {
  /** Its place, where the service counts them. */
  sort?: string;
}

/** All of them, hidden ones too. */
export async function loadManageCategoryRows(
  reqType: string,
): Promise<ApiResult<ManagedCategory[]>> {
  if (!isMarketCatalogue(reqType)) return shopTagList();
  const answer = await superGoodsTagList();
  if (!answer.success) return answer;
  const data = answer.data.map((tag) => ({ ...tag, tagName: tag.tagName ?? '', goodsList: [] }));
  return { success: true, data };
}

/** Whether a category is hidden is known best where categories are managed. */
function enrichGoodsCategoriesWithTagDisplay(
  categories: GoodsTagGroup[],
  rows: GoodsTagGroup[],
): GoodsTagGroup[] {
  const displays = new Map(rows.map(({ tagCode, display }) => [tagCode, display]));
  return categories.map((category) => ({
    ...category,
    display: displays.get(category.tagCode) ?? category.display,
  }));
}

export function isGoodsTagHidden({ display }: Pick<GoodsTagGroup, 'display'>): boolean {
  return display === '0';
}

export function filterVisibleGoodsTags<Tag extends Pick<GoodsTagGroup, 'display'>>(
  categories: readonly Tag[],
): Tag[] {
  return categories.filter((category) => !isGoodsTagHidden(category));
}

/** The dishes of one category in one state that a text finds. */
export function filterMerchantHubGoods(
  categories: readonly GoodsTagGroup[],
  index: number,
  tab: HubStatusTab,
  text: string,
): GoodsListItem[] {
  const chosen = categories[Math.min(Math.max(index, 0), categories.length - 1)];
  const keyword = text.trim();
  return (chosen?.goodsList ?? []).filter(
    (goods) => (!keyword || goodsItemMatchesKeyword(goods, keyword)) && isInTab(goods, tab),
  );
}

const STATES: Record<HubStatusTab, GoodsSaleState | undefined> = {
  all: undefined,
  on_sale: 'isNormal',
  off: 'isOffSale',
  soldout: 'isSoldOut',
};

function isInTab({ skuList }: GoodsListItem, tab: HubStatusTab): boolean {
  const state = STATES[tab];
  return !state || goodsSaleStateOf(skuList[0]) === state;
}

/** By the name of the dish, or of one of its specifications. */
export function goodsItemMatchesKeyword(goods: GoodsListItem, text: string): boolean {
  const keyword = text.trim();
  if (!keyword) return false;
  return (
    !!goods.gdName?.includes(keyword) ||
    goods.skuList.some(({ specification }) => String(specification ?? '').includes(keyword))
  );
}
