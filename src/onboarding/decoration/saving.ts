import type { ApiResult } from '../../net/answer';
import { postMerchantSettleDecorateInfo, rememberShopOf } from '../../net/currentShop';
import {
  beginChange,
  changeUnderWay,
  endChange,
  readToEdit,
  useActing,
} from '../../records/underWay';
import { takeShopTicket } from '../../session/appEvents';

const PAGE = 'page of the shop decoration';

/**
 * Saves a page of the decoration, one at a time, also when one was left meanwhile and opened again. It is
 * under way until its photos are sent, and what follows the save has ended, too.
 */
export async function savePage(save: () => Promise<unknown>): Promise<void> {
  if (changeUnderWay(PAGE)) return;
  const isSameShop = takeShopTicket();
  beginChange(PAGE, { button: '', name: () => '店铺装修' });
  await save().finally(() => isSameShop() && endChange(PAGE));
}

export function useIsSavingPage(): boolean {
  return useActing(PAGE) !== undefined;
}

/** What the platform knows of the shop that a mobile is opening: nothing, where it refuses to tell. */
export function fetchDecoration(mobile: string): Promise<ApiResult> {
  return readToEdit(PAGE, async () => {
    const answer = await rememberShopOf(postMerchantSettleDecorateInfo(mobile));
    const isRefused = !answer.success && answer.kind !== 'noAnswer';
    return isRefused ? { success: true, data: undefined } : answer;
  });
}
