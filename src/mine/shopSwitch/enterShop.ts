import type { ActionResult } from '../../api/outcome';
import type { ShopSwitchEntry } from '../../api/shop/shopProfile';
import { failure } from '../../net/answer';
import { emitAccountOrShopChanged } from '../../session/appEvents';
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
import { act } from '../../ui/act';
import { showTip } from '../../ui/dialogs';

/** Names the switch for `useActing`, whose button is the id of the shop that is entered. */
export const SHOP_SWITCH = 'shop switch';

/** Goes on with another shop of the account. Once that is announced, every tab begins anew. */
export function enterShop(shop: ShopSwitchEntry): Promise<boolean> {
  return act({
    on: SHOP_SWITCH,
    button: shop.id,
    send: () => switchTo(shop),
    refused: '切换店铺失败，请重试',
  });
}

async function switchTo(shop: ShopSwitchEntry): Promise<ActionResult> {
  try {
    await changeSession(() => storeShop(shop));
  } catch {
    // The phone's store is full or out of order.
    return failure('');
  }
  if (!(await account.load())) {
    showTip('提示', '店铺已切换，首页资料刷新失败，请下拉刷新「我的」');
  }
  emitAccountOrShopChanged();
  return { success: true };
}

/** All three ids or none: a school of one shop beside the id of another belongs to nobody. */
async function storeShop({ id, school_id, commercial_id }: ShopSwitchEntry): Promise<void> {
  const former = [await getShopId(), await getSchoolId(), await getCommercialId()] as const;
  const store = async (ids: readonly (string | undefined)[]) => {
    await setShopId(ids[0]);
    await setSchoolId(ids[1]);
    await setCommercialId(ids[2]);
  };
  try {
    await store([id, school_id, commercial_id]);
  } catch (fault) {
    await store(former);
    throw fault;
  }
}
