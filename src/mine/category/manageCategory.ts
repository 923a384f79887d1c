import { commercialSetting } from '../../api/shop/commercialSetting';
import type { ManageCategory } from '../../api/shop/shopProfile';
import { account, accountHas, changeCategory } from '../../shop/account';
import { act } from '../../ui/act';
import { showToast } from '../../ui/toast';

/** The shop's own category: by its id, else by its name. */
export function categoryOfShop(
  categories: readonly ManageCategory[],
  shop: Partial<ManageCategory> = {},
): ManageCategory | undefined {
  const id = shop.manage_category_id?.trim();
  const name = shop.manage_category_name?.trim();
  return (
    categories.find(({ manage_category_id }) => manage_category_id === id) ??
    categories.find(({ manage_category_name }) => manage_category_name === name)
  );
}

/** The categories whose name holds what was typed. */
export function findCategories(
  categories: readonly ManageCategory[],
  typed: string,
): readonly ManageCategory[] {
  const wanted = typed.trim().toLowerCase();
  return categories.filter(({ manage_category_name }) =>
    manage_category_name.toLowerCase().includes(wanted),
  );
}

/** Names the save for `useActing`. */
export const CATEGORY = 'shop category';

export function saveCategory(chosen: ManageCategory, onSaved: () => void): Promise<boolean> {
  return act({
    on: CATEGORY,
    about: '经营品类',
    send: () => commercialSetting({ shop_base: { ...chosen } }),
    refused: '保存失败',
    wanted: chosen.manage_category_id,
    wasDone: () =>
      accountHas(({ manage_category_id }) => manage_category_id === chosen.manage_category_id),
    onDone() {
      changeCategory(chosen);
      showToast('已保存');
      onSaved();
    },
    reload: account.load,
  });
}
