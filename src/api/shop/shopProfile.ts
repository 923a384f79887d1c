/*
 * Reads and changes the shops of an account. The list call flattens each row and its nested detail
 * into one entry, with defaults for most gaps. Opening, closing and editing end in the same
 * function, which posts the changed fields for the current shop. The categories come from a
 * general configuration call that takes no shop id.
 */
import type { ApiResult } from '../../net/answer';
import { forShop } from '../../net/currentShop';
import { PATHS } from '../../net/paths';
import { apiGet, apiPost } from '../../net/requests';
import { listIn } from '../listIn';
import { type ActionResult, actionResult, readAnswer } from '../outcome';
import { filledText, id, number, recordReader, text } from '../read';
import { type ApiRecord, asApiRecord } from '../values';

/** A shop of the account, as the list of shops shows it. */
export type ShopSwitchEntry = ReturnType<typeof readShop>;

const detail = (row: ApiRecord) => asApiRecord(row.shop_detail);
const shopName = text('shop_name');

const readShop = recordReader({
  id: (row) => text(id('id', 'shop_id'))(row) ?? '',
  // The detail is asked before the row itself, so a row without a detail can still give its name.
  shop_name: (row) => shopName(detail(row)) ?? shopName(row) ?? '',
  pic: (row) => filledText('pic')(detail(row)) ?? '',
  // A shop counts as open unless told otherwise. `??` keeps a 0, where `||` would turn a closed
  // shop into an open one.
  is_open: (row) => number('is_open')(detail(row)) ?? 1,
  /** "1": the shop in use. */
  is_selected: (row) => text('is_selected')(row) ?? '0',
  /** How much waits to be done there. */
  wait_deal_num: (row) => filledText('wait_deal_num')(row) ?? '0',
  school_id: (row) => text(id('school_id'))(detail(row)),
  commercial_id: (row) => text(id('commercial_id'))(detail(row)),
});

export async function shopList(): Promise<ApiResult<ShopSwitchEntry[]>> {
  const answer = await forShop((shopId) =>
    apiPost('user_merchant', PATHS.shopList, { id: shopId }),
  );
  return readAnswer(answer, (payload) =>
    // Nobody can enter a shop without an id.
    (Array.isArray(payload) ? payload.map(readShop) : []).filter(({ id: shopId }) => shopId),
  );
}

export function changeShopOpen(isOpen: boolean): Promise<ActionResult> {
  return modifyShop({ is_open: isOpen ? 1 : 0 });
}

/** What the shop tells of itself, and the service's name for it. */
export type ShopInfoField =
  'shop_name' | 'content' | 'introduction' | 'service_tel' | 'address' | 'pic';

export function changeShopInfo(
  info: Partial<Record<ShopInfoField, string>>,
): Promise<ActionResult> {
  return modifyShop(info);
}

/**
 * The id comes after the spread, so nothing in `changes` can point the request at another shop.
 */
async function modifyShop(changes: Record<string, unknown>): Promise<ActionResult> {
  return actionResult(
    await forShop((shopId) =>
      apiPost('user_merchant', PATHS.changeShopMessege, { ...changes, id: shopId }),
    ),
  );
}

/** A kind of business that a shop can be in. */
export interface ManageCategory {
  manage_category_id: string;
  manage_category_name: string;
}

const readCategory = recordReader({
  id: text('manage_category_id'),
  name: text('manage_category_name'),
});

export async function fetchManageCategoryList(): Promise<ApiResult<ManageCategory[]>> {
  const answer = await apiGet('user_merchant', PATHS.categoryInfo, {
    config_key: 'commercial_manage_category',
  });
  return readAnswer(answer, (payload) =>
    listIn(payload, ['value', 'list'])
      .map(readCategory)
      .flatMap(({ id: categoryId, name }) => {
        // Name and id stand in for each other, and `||` lets an empty text count as missing. Id
        // "8" with an empty name gives "8" for both; a row with neither yields an empty list,
        // which `flatMap` drops.
        const known = name || categoryId;
        return known
          ? [{ manage_category_id: categoryId || known, manage_category_name: known }]
          : [];
      }),
  );
}
