import type { StoreApi } from 'zustand/vanilla';
import type { AccountRoles } from '../api/accounts/accountRoles';
import {
  type GoodsListItem,
  type GoodsTagGroup,
  goodsList,
  shopGoodListInfo,
  superGoodsTagList,
} from '../api/goods/goods';
import { findGoods, isMarketCatalogue, WHOLE_CATALOGUE } from '../api/goods/goodsCatalogue';
import { isCode } from '../api/goods/goodsCode';
import type { ApiResult } from '../net/answer';
import { createWholeList } from '../records/wholeList';
import { patchStoreOpeningProgress } from '../session/storeOpeningProgress';
import { isSame } from '../util/layOver';
import { loadGoodsCategoriesForHub } from './hub/hubData';

/** A menu of so few dishes is read in no time. */
const FEW_DISHES = 100;
/** After so long, others may have changed a long one, too. */
const A_WHILE_MS = 50_000;
/** At least so long for each dish: thousands of them at every return would use up what a phone may load in a month. */
const EACH_DISH_MS = 200;
/** A search that finds no dish answers with all categories all the same. */
const NO_DISH = '没有这样的商品';

export type Menu = ReturnType<typeof createMenu>;

/**
 * The menu of the shop: one record, from which every list of dishes and categories is worked out. It may
 * hold thousands of dishes, so that it is seldom read as a whole. Of a dish that is opened, or was changed,
 * only the dish is read, and laid into it.
 */
export function createMenu(
  account: Pick<StoreApi<{ requestType: string; roles: AccountRoles }>, 'getState'>,
) {
  const rows = createWholeList({ load, keyOf: menuKey, failed: '加载商品失败' });
  /** The newest reading of each dish. */
  const readings = new Map<string | undefined, symbol>();
  let readAt = 0;

  return {
    ...rows,
    lookAgain,
    readCategories,
    readGoods,
    readNewGoods,
    changeGoods,
    change,
  };

  async function load(isWanted: () => boolean) {
    const answer = await loadGoodsCategoriesForHub(account.getState().requestType);
    if (!answer.success || !isWanted()) return answer;
    readAt = Date.now();
    const hasGoods = answer.data.some(({ goodsList }) => goodsList.length > 0);
    if (hasGoods) void patchStoreOpeningProgress({ goods: true });
    return { ...answer, data: answer.data.map(withKnownDishes) };
  }

  /** A category of a market that is refused this time keeps what is known of it. */
  function withKnownDishes(category: GoodsTagGroup): GoodsTagGroup {
    const key = menuKey(category);
    const known = rows.store.getState().items.find((other) => menuKey(other) === key);
    return category.failure && known ? { ...category, goodsList: known.goodsList } : category;
  }

  function countDishes(): number {
    const { items } = rows.store.getState();
    return items.reduce((sum, { goodsList }) => sum + goodsList.length, 0);
  }

  function isShort(): boolean {
    return countDishes() <= FEW_DISHES;
  }

  /** Whether others have changed it: a short menu is read at every occasion, a longer one more seldom. */
  function lookAgain(): void {
    const isDue = Date.now() - readAt > Math.max(A_WHILE_MS, countDishes() * EACH_DISH_MS);
    if (isDue || isShort() || rows.store.getState().failed) void rows.reload();
  }

  /** Asks for the names and the order of the categories, where one was `made` for that, too. */
  async function readCategories(made?: string): Promise<void> {
    if (isShort()) return rows.reload();
    const { items } = rows.store.getState();
    const { data = [] } = await withoutDishes();
    if (data.length === 0 && !made) return undefined;
    if (items !== rows.store.getState().items) return readCategories(made);
    const known = new Map(items.map((category) => [menuKey(category), category]));
    const found = data.filter((category) => known.has(menuKey(category)));
    const others = data.filter((category) => !found.includes(category));
    // What others have made may hold dishes, and what they took away may have left some.
    const isAll = found.length === items.length && others.every(({ tagName }) => tagName === made);
    if (!isAll) return rows.reload();
    const next = data.map((category) => {
      const { goodsList = [], display, failure } = known.get(menuKey(category)) ?? category;
      return { ...category, display: category.display ?? display, goodsList, failure };
    });
    if (!isSame(next, items)) show(next);
    return undefined;
  }

  async function withoutDishes(): Promise<ApiResult<Partial<GoodsTagGroup>[]>> {
    const isMarket = isMarketCatalogue(account.getState().requestType);
    if (!isMarket) return goodsList({ keyword: NO_DISH, sale_able: '0' });
    const tags = await superGoodsTagList();
    return tags.success ? { ...tags, data: [WHOLE_CATALOGUE, ...tags.data] } : tags;
  }

  /** Asks for a dish as it is now, and shows it so on the menu. */
  async function readGoods(gdCode: string): Promise<ApiResult<GoodsListItem>> {
    const reading = Symbol();
    readings.set(gdCode, reading);
    const { goodsManagerSource } = account.getState().roles;
    const answer = await shopGoodListInfo({ gdCode, source: goodsManagerSource });
    // The dish was changed meanwhile, which this answer may not know.
    if (!readings.has(gdCode)) return readGoods(gdCode);
    if (readings.get(gdCode) !== reading) return answer;
    if (answer.success) layGoods({ ...answer.data, gdCode });
    // It may be gone. Who comes back sees: a service that is busy is asked for no more now.
    else readAt = 0;
    return answer;
  }

  /** Finds a dish that was made just now, and shows it. */
  async function readNewGoods(name: string): Promise<void> {
    if (isShort()) return rows.reload();
    const { data = [] } = await findGoods(name, account.getState().requestType);
    const isOnMenu = (code?: string) => rows.store.getState().items.some(holds(code));
    const added = data.filter(({ gdCode, gdName }) => gdName === name && !isOnMenu(gdCode));
    for (const goods of added) layGoods(goods);
    return added.length > 0 ? undefined : rows.reload();
  }

  /** Shows a dish as it is now. One that is new to its category stands last there, until the menu is read. */
  function layGoods(goods: GoodsListItem): void {
    const { gdCode = '', tagCode } = goods;
    changeGoods([gdCode], () => goods);
    const { items } = rows.store.getState();
    const category = items.find((each) => isCode(tagCode) && each.tagCode === tagCode);
    const places = items.filter(holds(gdCode));
    if (category ? places.includes(category) : places.length > 0) return;
    if (!category || places.length > 1) {
      void rows.reload();
      return;
    }
    for (const place of places) {
      const goodsList = place.goodsList.filter((each) => each.gdCode !== gdCode);
      change(menuKey(place), (row) => ({ ...row, goodsList }));
    }
    change(menuKey(category), (row) => ({ ...row, goodsList: [...row.goodsList, goods] }));
  }

  /** Shows a change to dishes wherever they stand. What was read of them before no longer counts. */
  function changeGoods(
    gdCodes: readonly string[],
    update: (goods: GoodsListItem) => GoodsListItem,
  ): void {
    const codes = new Set<string | undefined>(gdCodes);
    for (const code of codes) readings.delete(code);
    for (const category of rows.store.getState().items) {
      const goodsList = category.goodsList.map((goods) => {
        const changed = codes.has(goods.gdCode) ? update(goods) : goods;
        return isSame(goods, changed) ? goods : changed;
      });
      // Nothing is drawn anew for a dish that is as it was.
      const isOther = goodsList.some((goods, index) => goods !== category.goodsList[index]);
      if (isOther) change(menuKey(category), (row) => ({ ...row, goodsList }));
    }
  }

  /** Changes a category. */
  function change(key: string, update: (category: GoodsTagGroup) => GoodsTagGroup): void {
    rows.change(key, update);
    readOver();
  }

  function show(items: readonly GoodsTagGroup[]): void {
    rows.store.setState({ items });
    readOver();
  }

  /** An answer on its way doesn't know of what was changed. */
  function readOver(): void {
    if (rows.store.getState().loading) void rows.reload();
  }
}

export function findOnMenu(
  menu: readonly GoodsTagGroup[],
  gdCode?: string,
): GoodsListItem | undefined {
  const all = menu.flatMap(({ goodsList }) => goodsList);
  return all.find((goods) => !!gdCode && goods.gdCode === gdCode);
}

/** Whether a dish stands in a category. */
function holds(gdCode?: string) {
  return ({ goodsList }: GoodsTagGroup) =>
    !!gdCode && goodsList.some((goods) => goods.gdCode === gdCode);
}

export function menuKey({ tagCode = '', tagName = '' }: Partial<GoodsTagGroup>): string {
  return tagCode || tagName;
}
