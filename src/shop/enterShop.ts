import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import { getAccountInfo, rememberShop } from '../api/accounts/account';
import type { AccountInfo } from '../api/accounts/accountInfo';
import { decorateInfoPickShopName } from '../api/application/decorateInfo';
import type { ShopSwitchEntry } from '../api/shop/shopProfile';
import { asApiRecord } from '../api/values';
import { shopIdsOf } from '../net/currentShop';
import { namesUnderWay, whenActed } from '../records/underWay';
import { leaveShop, shopChanged, takeShopTicket } from '../session/appEvents';
import {
  changeSession,
  getCommercialId,
  getSchoolId,
  getShopId,
  setCommercialId,
  setSchoolId,
  setShopId,
  whyNotStored,
} from '../session/session';
import { showCustomConfirm, showTip } from '../ui/dialogs';
import { atMost } from '../util/atMost';
import { textOf } from '../util/text';
import { account } from './account';

type Shop = Pick<ShopSwitchEntry, 'id' | 'school_id' | 'commercial_id'>;

/** So long does a merchant who wants to be in another shop wait for all answers together. */
const PATIENCE_MS = 5000;

interface Entering {
  shopId: string;
  /** The merchant still wants to be there. */
  isWanted: () => boolean;
}

const entering = createStore<{ now?: Entering }>(() => ({}));
const enteredShop = ({ now }: { now?: Entering }) => (now?.isWanted() ? now.shopId : undefined);

/** The shop that is being entered. */
export function useEnteredShop(): string | undefined {
  return useStore(entering, enteredShop);
}

/**
 * The one way from one shop to another. The other one is looked up from the open one, which is left only once
 * nothing need be waited for any more: whatever is pressed until then counts for the shop in sight. What is
 * still being changed there ends first. What has no answer after some seconds is named, so that the merchant
 * can look whether it was done. Then every tab begins anew. Returns whether the other shop was entered: who
 * has gone elsewhere meanwhile, as `isWanted` tells, stays where they are.
 */
export async function enterShop(shop: Shop, isWanted = () => true): Promise<boolean> {
  const isSameShop = takeShopTicket();
  if (!isSameShop() || enteredShop(entering.getState())) return false;
  const now = { shopId: shop.id, isWanted: () => isSameShop() && isWanted() };
  entering.setState({ now });
  let known: AccountInfo | undefined;
  const look = async () => {
    known = (await getAccountInfo(shop.id)).data;
    await whenActed();
  };
  await atMost(PATIENCE_MS, look());
  if (!now.isWanted()) return false;
  const unanswered = namesUnderWay();
  const { shop_name = '上一家店铺' } = account.store.getState().data ?? {};
  leaveShop();
  const isEntered = await keepShop(shop, known);
  shopChanged.emit();
  // The event has emptied the account, for it was the former shop's.
  if (isEntered && known) account.set(known);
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
export async function enterShopOf(info: unknown, isWanted?: () => boolean): Promise<boolean> {
  const { shopId, commercialId, schoolId } = shopIdsOf(info);
  const openShop = textOf(await getShopId()).trim();
  if (!shopId || !openShop || shopId === openShop) return true;
  const name = decorateInfoPickShopName(asApiRecord(info)) || '另一家店铺';
  const isAgreed = await new Promise<boolean>((resolve) => {
    const question = `这项任务属于「${name}」，需要先切换到该店铺`;
    const answer = (yes: boolean) => () => resolve(yes);
    showCustomConfirm('切换店铺', question, '取消', '切换', answer(true), answer(false));
  });
  const ids = { school_id: textOf(schoolId), commercial_id: commercialId };
  return isAgreed && enterShop({ id: shopId, ...ids }, isWanted);
}

async function keepShop(shop: Shop, known?: AccountInfo): Promise<boolean> {
  try {
    await changeSession(async () => {
      await storeShop(shop);
      if (known) await rememberShop(known).catch(() => {});
    });
    return true;
  } catch (fault) {
    showTip('提示', `切换店铺失败，${whyNotStored(fault, '请重试')}`);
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
