import { type ApiResult, failure } from '../../net/answer';
import { getCommercialId } from '../../session/session';
import { textOf } from '../../util/text';
import { wording } from '../../util/wording';
import { getAccountInfo } from './account';
import { shopIdsIn } from './accountInfo';

/** The merchant to whom the shop belongs: there may be several shops. */
export async function merchantId(missing: string): Promise<ApiResult<string>> {
  const stored = textOf(await getCommercialId()).trim();
  if (stored) return { success: true, data: stored };
  const account = await getAccountInfo();
  if (!account.success) return account;
  const id = shopIdsIn(account.data).commercialId?.trim();
  return id ? { success: true, data: id } : failure(wording(missing, '缺少店铺信息，请重新登录'));
}
