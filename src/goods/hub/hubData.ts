import {
  type GoodsListItem,
  type GoodsTagGroup,
  goodsList,
  type SuperGoodsTag,
  superGoodsTagList,
} from '../../api/goods/goods';
import { isMarketCatalogue, isNamedCategory, marketGroups } from '../../api/goods/goodsCatalogue';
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

/** All categories with their dishes, in whichever state. */
export async function loadGoodsCategoriesForHub(
  reqType: string,
): Promise<ApiResult<GoodsTagGroup[]>> {
  if (isMarketCatalogue(reqType)) {
    const tags = await superGoodsTagList();
    return tags.success ? marketGroups(tags.data) : tags;
  }
  const answer = await goodsList({ sale_able: '0' });
  const isComplete = answer.data?.filter(isNamedCategory).every(({ display }) => display);
  if (!answer.success || isComplete) return answer;
  const { data: rows = [] } = await loadManageCategoryRows(reqType);
  return { success: true, data: enrichGoodsCategoriesWithTagDisplay(answer.data, rows) };
}

/** All categories as the merchant arranges them, hidden ones too. */
export async function loadManageCategoryRows(reqType: string): Promise<ApiResult<SuperGoodsTag[]>> {
  return isMarketCatalogue(reqType) ? superGoodsTagList() : shopTagList();
}

/** Whether a category is hidden is known where categories are managed. */
function enrichGoodsCategoriesWithTagDisplay(
  categories: GoodsTagGroup[],
  rows: SuperGoodsTag[],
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

/** The dishes in one state that a text finds. */
export function filterMerchantHubGoods(
  goodsList: readonly GoodsListItem[],
  tab: HubStatusTab,
  text: string,
): GoodsListItem[] {
  const keyword = text.trim();
  return goodsList.filter(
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
