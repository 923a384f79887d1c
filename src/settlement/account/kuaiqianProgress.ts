import { resolveLoginMerchantMp } from '../../api/accounts/accountRoles';
import { readAnswer } from '../../api/outcome';
import { filledText, recordReader, trimmedText } from '../../api/read';
import { asApiRecord, entriesOf, numFromApi } from '../../api/values';
import { type ApiResult, failure } from '../../net/answer';
import { postSettleOpenProgress, resolveShopIdFromDecorate } from '../../net/currentShop';
import { idUnlessZero } from '../../util/id';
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

/**
 * How the review of the shop's settlement account goes. Who has not applied yet has no card, which only an
 * answer about this very shop can tell.
 */
export async function readKuaiqianProgress(): Promise<ApiResult<{ card?: KuaiqianProgressCard }>> {
  const mobile = await resolveLoginMerchantMp();
  if (!mobile.success) return mobile;
  if (!mobile.data) return { success: true, data: {} };
  const [shopId, answer] = await Promise.all([
    resolveShopIdFromDecorate(),
    postSettleOpenProgress(mobile.data),
  ]);
  // The service answers for one shop of the merchant, and there may be others.
  const about = textOf(idUnlessZero(asApiRecord(answer.data).shop_id));
  if (about && shopId && about !== shopId) return failure('暂时查不到本店的进件进度');
  return readAnswer(answer, (progress) => ({
    card: buildKuaiqianProgressFromSettleOpenProgress(progress),
  }));
}

/** The shop's application while it is being looked at, as a list for `createNewcomers`. */
export async function findUnderReview(): Promise<ApiResult<KuaiqianProgressCard[]>> {
  return readAnswer(await readKuaiqianProgress(), ({ card }) =>
    card?.statusLabel.includes('审核中') ? [card] : [],
  );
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
