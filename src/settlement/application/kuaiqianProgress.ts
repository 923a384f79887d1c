import { createStore } from 'zustand/vanilla';
import { resolveLoginMerchantMp } from '../../api/accounts/accountRoles';
import { filledText, recordReader, trimmedText } from '../../api/read';
import { asApiRecord, entriesOf, numFromApi } from '../../api/values';
import { postSettleOpenProgress, resolveShopIdFromDecorate } from '../../net/currentShop';
import { takeShopTicket } from '../../session/appEvents';
import { idUnlessZero } from '../../util/id';
import { createLatest } from '../../util/latest';
import { textOf } from '../../util/text';

/** Where the application stands. */
export interface KuaiqianProgressCard {
  title: string;
  desc: string;
  passed: boolean;
  statusLabel: string;
  /** Empty unless it was refused. */
  failReason: string;
  shopName: string;
}

interface ProgressState {
  isLoading: boolean;
  error?: string;
  /** There is none for who has not applied yet. */
  card?: KuaiqianProgressCard;
}

export type KuaiqianProgress = ReturnType<typeof createKuaiqianProgress>;

/** How the review of the shop's settlement account goes. */
export function createKuaiqianProgress() {
  const store = createStore<ProgressState>(() => ({ isLoading: true }));
  const loads = createLatest();

  return {
    store,
    /** Loads anew, with nothing to be seen until the answer is there. */
    load() {
      store.setState({ isLoading: true });
      return refresh();
    },
    /** What is shown stays until the answer is there. */
    refresh,
  };

  async function refresh(): Promise<void> {
    const isNewest = loads.take();
    const isSameShop = takeShopTicket();
    const state = await readProgress();
    if (isNewest() && isSameShop()) store.setState({ ...state, isLoading: false }, true);
  }
}

async function readProgress(): Promise<Omit<ProgressState, 'isLoading'>> {
  const mobile = await resolveLoginMerchantMp();
  if (!mobile) return {};
  const [shopId, answer] = await Promise.all([
    resolveShopIdFromDecorate(),
    postSettleOpenProgress(mobile),
  ]);
  if (!answer.success) return { error: answer.message || '加载失败' };
  // The service answers for one shop of the merchant, and there may be others.
  const about = textOf(idUnlessZero(asApiRecord(answer.data).shop_id));
  if (about && shopId && about !== shopId) return {};
  return { card: buildKuaiqianProgressFromSettleOpenProgress(answer.data) };
}

/** Whether the shop's application is being looked at. Undefined when nobody can tell now. */
export async function isUnderReview(): Promise<boolean | undefined> {
  const { error, card } = await readProgress();
  return error === undefined ? card?.statusLabel.includes('审核中') === true : undefined;
}

/** The part of a shop's opening that is about its settlement account, if there is one. */
export function buildKuaiqianProgressFromSettleOpenProgress(
  progress: unknown,
): KuaiqianProgressCard | undefined {
  const { tasks, shop_name } = asApiRecord(progress);
  const task = entriesOf(tasks).find((each) => readTask(each).task_key === 'settle');
  if (!task) return undefined;
  const { title = '结算管理', desc = '', status, status_text, fail_reason = '' } = readTask(task);
  const passed = status === 1;
  return {
    title,
    desc,
    passed,
    statusLabel: status_text ?? (passed ? '审核通过' : '未通过'),
    failReason: passed ? '' : fail_reason,
    shopName: shopName({ shop_name }) ?? '',
  };
}

const shopName = filledText('shop_name');
const readTask = recordReader({
  task_key: trimmedText('task_key'),
  title: filledText('title'),
  desc: filledText('desc'),
  status: ({ status }) => numFromApi(status),
  status_text: filledText('status_text'),
  fail_reason: filledText('fail_reason'),
});
