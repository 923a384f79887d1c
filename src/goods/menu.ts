import type { StoreApi } from 'zustand/vanilla';
import type { AccountRoles } from '../api/accounts/accountRoles';
import { type GoodsListItem, type GoodsTagGroup, shopGoodListInfo } from '../api/goods/goods';
import { isCode } from '../api/goods/goodsCode';
import type { ApiResult } from '../net/answer';
import { createWholeList } from '../records/wholeList';
import { patchStoreOpeningProgress } from '../session/storeOpeningProgress';
import { isSame } from '../util/layOver';
import { loadGoodsCategoriesForHub } from './hub/hubData';

/** A menu of so few dishes is read in no time. */
const FEW_DISHES = 100;
/** After so long, others may have changed a long one, too. */
const A_WHILE_MS = 60_000;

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

  return { ...rows, lookAgain, comeBack, readGoods, changeGoods, change };

  async function load(isWanted: () => boolean) {
    const answer = await loadGoodsCategoriesForHub(account.getState().requestType);
    if (!answer.success || !isWanted()) return answer;
    readAt = Date.now();
    const hasGoods = answer.data.some(({ goodsList }) => goodsList.length > 0);
    if (hasGoods) void patchStoreOpeningProgress({ goods: true });
    return answer;
  }

  /** Whether others have changed it: a short menu is read at every occasion, a long one where it `isDue`. */
  function lookAgain(isDue = false): void {
    const { items, failed } = rows.store.getState();
    const count = items.reduce((sum, { goodsList }) => sum + goodsList.length, 0);
    if (isDue || failed || count <= FEW_DISHES) void rows.reload();
  }

  /** For who comes back to the menu, from wherever they were. */
  function comeBack(): void {
    lookAgain(Date.now() - readAt > A_WHILE_MS);
  }

  /** Asks for a dish as it is now, and shows it so on the menu. */
  async function readGoods(gdCode: string): Promise<ApiResult<GoodsListItem>> {
    const reading = Symbol();
    readings.set(gdCode, reading);
    const { goodsManagerSource } = account.getState().roles;
    const answer = await shopGoodListInfo({ gdCode, source: goodsManagerSource });
    if (readings.get(gdCode) !== reading) return answer;
    if (answer.success) changeGoods([gdCode], () => ({ ...answer.data, gdCode }));
    // Only the whole menu tells where it stands now.
    if (answer.success ? isElsewhere(gdCode, answer.data) : !answer.kind) void rows.reload();
    return answer;
  }

  /** Whether a dish is new to the menu, or was put into another category. */
  function isElsewhere(gdCode: string, { tagCode }: GoodsListItem): boolean {
    const { items } = rows.store.getState();
    const has = ({ goodsList }: GoodsTagGroup) => goodsList.some((row) => row.gdCode === gdCode);
    const category = items.find((each) => isCode(tagCode) && each.tagCode === tagCode);
    return items.length > 0 && !(category ? has(category) : items.some(has));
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
    // An answer on its way doesn't know of it.
    if (rows.store.getState().loading) void rows.reload();
  }
}

export function menuKey({ tagCode = '', tagName = '' }: Partial<GoodsTagGroup>): string {
  return tagCode || tagName;
}
