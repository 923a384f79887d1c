import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import type { ShopSwitchEntry } from '../../api/shop/shopProfile';
import { leaveShop, shopChanged } from '../../session/appEvents';
import {
  changeSession,
  getCommercialId,
  getSchoolId,
  getShopId,
  setCommercialId,
  setSchoolId,
  setShopId,
} from '../../session/session';
import { account } from '../../shop/account';
import { showTip } from '../../ui/dialogs';

const entering = createStore<{ shopId?: string }>(() => ({}));

/** The shop that is being entered. */
export function useEnteredShop(): string | undefined {
  return useStore(entering, ({ shopId }) => shopId);
}

/** Goes on with another shop of the account. Once that is announced, every tab begins anew. */
export async function enterShop(shop: ShopSwitchEntry): Promise<void> {
  if (entering.getState().shopId) return;
  entering.setState({ shopId: shop.id });
  // A photo that is still on its way would be saved for the entered shop.
  leaveShop();
  try {
    await changeSession(() => storeShop(shop));
    if (!(await account.load())) {
      showTip('提示', '店铺已切换，首页资料刷新失败，请下拉刷新「我的」');
    }
  } catch {
    // The phone's store is full or out of order.
    showTip('提示', '切换店铺失败，请重试');
  }
  entering.setState({ shopId: undefined });
  shopChanged.emit();
}

/** All three ids or none: a school of one shop beside the id of another belongs to nobody. */
async function storeShop({ id, school_id, commercial_id }: ShopSwitchEntry): Promise<void> {
  const former = [await getShopId(), await getSchoolId(), await getCommercialId()];
  try {
    await storeIds([id, school_id, commercial_id]);
  } catch (fault) {
    await storeIds(former);
    throw fault;
  }
}

async function storeIds([shopId, schoolId, commercialId]: (string | undefined)[]): Promise<void> {
  await setShopId(shopId);
  await setSchoolId(schoolId);
  await setCommercialId(commercialId);
}
