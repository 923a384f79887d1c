import { createStore } from 'zustand/vanilla';
import type { ApiResult } from '../../net/answer';
import { postMerchantSettleDecorateInfo, rememberShopOf } from '../../net/currentShop';

const store = createStore(() => ({ isSaving: false }));
let underWay: Promise<unknown> = Promise.resolve();

/**
 * The pages of the decoration are saved one at a time, also when one was left meanwhile and opened
 * again. The decoration is busy until what follows a save has ended, too.
 */
export const saving = {
  store,
  async run(save: () => Promise<unknown>): Promise<void> {
    if (store.getState().isSaving) return;
    store.setState({ isSaving: true });
    underWay = save().finally(() => store.setState({ isSaving: false }));
    await underWay;
  },
};

/**
 * What the platform knows of the shop that a mobile is opening: nothing, where it refuses to tell. A page
 * that was read before a save had ended would put back what stood there before.
 */
export async function fetchDecoration(mobile: string): Promise<ApiResult> {
  await underWay.catch(() => {});
  const answer = await rememberShopOf(postMerchantSettleDecorateInfo(mobile));
  const isRefused = !answer.success && answer.kind !== 'noAnswer';
  return isRefused ? { success: true, data: undefined } : answer;
}
