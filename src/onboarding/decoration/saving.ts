import { type OrBlank, orBlank } from '../../net/answer';
import { postMerchantSettleDecorateInfo, rememberShopOf } from '../../net/currentShop';
import { readToEdit, useActing } from '../../records/underWay';
import { act } from '../../ui/act';
import { mayReplace, showRefusal } from '../../ui/dialogs';

const PAGE = 'page of the shop decoration';

/**
 * Saves a page of the decoration, one at a time, also when one was left meanwhile and opened again. It is
 * under way until its photos are sent, and what follows the save has ended, too.
 */
export async function savePage(save: () => Promise<unknown>): Promise<void> {
  await act({
    on: PAGE,
    async send() {
      await save();
      return { success: true };
    },
    refused: '保存失败',
    about: '店铺装修',
  });
}

/**
 * Reads the decoration once more before a page is saved, as another phone may have changed it meanwhile.
 * Without an answer nothing is saved.
 */
export async function takeNewest(mobile: string, take: (info: unknown) => void): Promise<boolean> {
  const info = await readDecoration(mobile);
  if (info.success) take(info.data);
  else if (info.blank === undefined) showRefusal('保存失败', info.message);
  return info.success || mayReplace(info);
}

export function useIsSavingPage(): boolean {
  return useActing(PAGE) !== undefined;
}

/** What a page of the decoration begins with: it waits for one that is still being saved. */
export function fetchDecoration(mobile: string): Promise<OrBlank<unknown>> {
  return readToEdit(PAGE, () => readDecoration(mobile));
}

/**
 * What the platform knows of the shop that a mobile is opening: perhaps nothing yet. The save of a page
 * reads it so, as it would wait for itself.
 */
export async function readDecoration(mobile: string): Promise<OrBlank<unknown>> {
  return orBlank(await rememberShopOf(postMerchantSettleDecorateInfo(mobile)), {});
}
