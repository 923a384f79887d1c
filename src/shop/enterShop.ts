import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { decorateInfoPickShopName } from '../api/application/decorateInfo';
import type { ShopSwitchEntry } from '../api/shop/shopProfile';
import { asApiRecord } from '../api/values';
import { shopIdsOf } from '../net/currentShop';
import { namesUnderWay, whenActed } from '../records/underWay';
import { leaveShop, shopChanged } from '../session/appEvents';
import {
  changeSession,
  getCommercialId,
  getSchoolId,
  getShopId,
  setCommercialId,
  setSchoolId,
  setShopId,
} from '../session/session';
import { showCustomConfirm, showTip } from '../ui/dialogs';
import { atMost } from '../util/atMost';
import { textOf } from '../util/text';
import { account } from './account';

type Shop = Pick<ShopSwitchEntry, 'id' | 'school_id' | 'commercial_id'>;

/** So long does a merchant who wants to be in another shop wait for any answer. */
const PATIENCE_MS = 5000;

const entering = createStore<{ shopId?: string }>(() => ({}));

/** The shop that is being entered. */
export function useEnteredShop(): string | undefined {
  return useStore(entering, ({ shopId }) => shopId);
}

/**
 * The one way from one shop to another. What is still being changed in the open shop ends first. What has
 * no answer after some seconds is named, so that the merchant can look whether it was done. Once the other
 * shop is announced, every tab begins anew. Returns whether it was entered.
 */
export async function enterShop(shop: Shop): Promise<boolean> {
  if (entering.getState().shopId) return false;
  entering.setState({ shopId: shop.id });
  await atMost(PATIENCE_MS, whenActed());
  const unanswered = namesUnderWay();
  const { shop_name = '上一家店铺' } = account.store.getState().data ?? {};
  leaveShop();
  const isEntered = await keepShop(shop);
  const entered = isEntered && (await atMost(PATIENCE_MS, account.load()));
  entering.setState({ shopId: undefined });
  shopChanged.emit();
  // The event has emptied the account, for it may be the former shop's. This one need not be awaited again.
  if (entered) account.set(entered);
  else if (isEntered) showTip('提示', '店铺已切换，首页资料刷新失败，请下拉刷新「我的」');
  if (unanswered.length > 0) {
    showTip(
      '提示',
      `「${shop_name}」有操作尚无结果，请稍后切换回去查看：\n${unanswered.join('\n')}`,
    );
  }
  return isEntered;
}

/**
 * What a settle-in answer tells of may belong to another shop than the open one, as a task of 开店进度
 * does for who already has a shop. Then the merchant is asked, and enters it. Returns whether the open
 * shop is the right one now.
 */
export async function enterShopOf(info: unknown): Promise<boolean> {
  const { shopId, commercialId, schoolId } = shopIdsOf(info);
  const openShop = textOf(await getShopId()).trim();
  if (!shopId || !openShop || shopId === openShop) return true;
  const name = decorateInfoPickShopName(asApiRecord(info)) || '另一家店铺';
  const isWanted = await new Promise<boolean>((resolve) => {
    const question = `这项任务属于「${name}」，需要先切换到该店铺`;
    const answer = (yes: boolean) => () => resolve(yes);
    showCustomConfirm('切换店铺', question, '取消', '切换', answer(true), answer(false));
  });
  const ids = { school_id: textOf(schoolId), commercial_id: commercialId };
  return isWanted && enterShop({ id: shopId, ...ids });
}

async function keepShop(shop: Shop): Promise<boolean> {
  try {
    await changeSession(() => storeShop(shop));
    return true;
  } catch {
    // The phone's store is full or out of order.
    showTip('提示', '切换店铺失败，请重试');
    return false;
  }
}

/** All three ids or none: a school of one shop beside the id of another belongs to nobody. */
async function storeShop({ id, school_id, commercial_id }: Shop): Promise<void> {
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
