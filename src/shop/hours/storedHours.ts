import type { AccountInfo } from '../../api/accounts/accountInfo';
import type { ActionResult } from '../../api/outcome';
import { commercialSetting } from '../../api/shop/commercialSetting';
import {
  type OpenTimeGroup,
  parseAccountToOpenTimeGroups,
  serializeOpenTimeGroupsForApi,
} from './openTimeGroups';

export interface StoredHours {
  groups: readonly OpenTimeGroup[];
  /** The service takes the shop's category along with its hours. */
  category?: Record<string, string>;
}

export function storedHours(shop: AccountInfo): StoredHours {
  const { manage_category_id, manage_category_name } = shop;
  const category = {
    ...(manage_category_id?.trim() && { manage_category_id: manage_category_id.trim() }),
    ...(manage_category_name && { manage_category_name }),
  };
  return {
    groups: parseAccountToOpenTimeGroups(shop),
    category: Object.keys(category).length > 0 ? category : undefined,
  };
}

/** Puts these hours in place of all that the open shop has. */
export function storeHours({ groups, category }: StoredHours): Promise<ActionResult> {
  return commercialSetting({
    weeks_no: serializeOpenTimeGroupsForApi(groups),
    shop_base: category,
  });
}
