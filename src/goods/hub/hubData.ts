import {
  type GoodsListItem,
  type GoodsTagGroup,
  goodsList,
  superGoodsTagList,
} from '../../api/goods';
import { isMarketCatalogue, marketGroups, withWholeCatalogue } from '../../api/goodsCatalogue';
import { shopTagList } from '../../api/goodsCategories';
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

const SALE_ABLE: Record<HubStatusTab, string> = { all: '0', on_sale: '1', off: '2', soldout: '3' };

export function hubStatusTabToSaleAble(tab: HubStatusTab): string {
  return SALE_ABLE[tab];
}

/** The categories with their dishes, in the state that is asked for as far as the service knows it. */
export async function loadGoodsCategoriesForHub(
  reqType: string,
  tab: HubStatusTab = 'all',
): Promise<ApiResult<GoodsTagGroup[]>> {
  const [answer, rows] = await Promise.all([
    isMarketCatalogue(reqType)
      ? loadMarket()
      : goodsList({ sale_able: hubStatusTabToSaleAble(tab) }),
    loadManageCategoryRows(reqType),
  ]);
  return answer.success
    ? { success: true, data: withDisplay(answer.data, rows.data ?? []) }
    : answer;
}

async function loadMarket(): Promise<ApiResult<GoodsTagGroup[]>> {
  return { success: true, data: withWholeCatalogue(await marketGroups()) };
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
export async function enrichGoodsCategoriesWithTagDisplay(
  categories: GoodsTagGroup[],
  reqType: string,
): Promise<GoodsTagGroup[]> {
  const { data: rows = [] } = await loadManageCategoryRows(reqType);
  return withDisplay(categories, rows);
}

function withDisplay(categories: GoodsTagGroup[], rows: GoodsTagGroup[]): GoodsTagGroup[] {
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
  { statusAlreadyFromApi }: { statusAlreadyFromApi: boolean },
): GoodsListItem[] {
  const chosen = categories[Math.min(Math.max(index, 0), categories.length - 1)];
  const keyword = text.trim();
  return (chosen?.goodsList ?? []).filter(
    (goods) =>
      (!keyword || goodsItemMatchesKeyword(goods, keyword)) &&
      (statusAlreadyFromApi || isInTab(goods, tab)),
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
