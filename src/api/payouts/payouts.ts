import type { ApiResult } from '../../net/answer';
import { PATHS } from '../../net/paths';
import { apiGet, apiPostToDomain } from '../../net/requests';
import { merchantId } from '../accounts/merchantId';
import { type ActionResult, actionResult, type PageResult, readAnswer } from '../outcome';
import { filledText, recordReader, text } from '../read';
import { entriesOf } from '../values';

/** Where a 守苑人 is paid; without an account none was named yet. */
export type PayoutAccount = ReturnType<typeof readPayoutAccount>;

const readPayoutAccount = recordReader({ pay_account: filledText('pay_account') });

export async function getGroveKeeperInfo(): Promise<ApiResult<PayoutAccount>> {
  return readAnswer(await apiGet('user_merchant', PATHS.groveKeeperInfo), readPayoutAccount);
}

export async function groveKeeperAlipayModify(change: {
  name: string;
  account: string;
  /** The code that was sent to the mobile of the login. */
  captcha: string;
  /** The account that the new one takes the place of. */
  old_account?: string;
}): Promise<ActionResult> {
  const fields = { ...change, captcha_type: '101' };
  return actionResult(await apiGet('user_merchant', PATHS.groveKeeperModify, fields));
}

/** What a 守苑人 was paid at one time. */
export type PaymentDetailRow = ReturnType<typeof readPayment>;

const readPayment = recordReader({
  scheduleBillCode: text('scheduleBillCode'),
  actualPayDate: text('actualPayDate'),
  billAmount: filledText('billAmount'),
});

export async function paymentDetailList(page: {
  pageNo: number;
  pageSize: number;
}): Promise<PageResult<PaymentDetailRow>> {
  const merchant = await merchantId('缺少店铺信息，请重新登录');
  if (!merchant.success) return merchant;
  const query = { source: '1', billStatus: '2', commercialIds: merchant.data, ...page };
  const answer = await apiPostToDomain('finace_center', PATHS.detailGrove, query);
  return readAnswer(answer, (payload) => entriesOf(payload).map(readPayment));
}
