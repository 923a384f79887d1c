import { type ApiResult, failure } from '../../net/answer';
import { DOMAINS } from '../../net/domains';
import { PATHS } from '../../net/paths';
import { apiGet, apiPost } from '../../net/requests';
import { NO_ANSWER, send } from '../../net/sender';
import { percentEncode } from '../../util/percentEncode';
import { plainText, snakeCase } from '../../util/text';
import { wording } from '../../util/wording';
import { merchantId } from '../accounts/merchantId';
import { type ActionResult, actionResult, readAnswer } from '../outcome';
import { filledText, recordReader, text } from '../read';
import { type ApiRecord, asApiRecord, isApiRecord, parseJsonIfString } from '../values';
import { type CommercialInfo, readCommercialInfo } from './commercialInfo';

/** The bank account to which the platform pays the shop. */
export type FinanceModel = ReturnType<typeof readFinance>;

const readFinance = recordReader({
  /** "1": of a company, "2": of a person. */
  account_type: text('account_type'),
  pay_name: text('pay_name'),
  /** The number of the card, as the merchant edits it. */
  bank_account_encryption: text('bank_account_encryption'),
  bank_name: text('bank_name'),
  bank_id: text('bank_id'),
  bank_branch_id: text('bank_branch_id'),
  bank_branch_name: text('bank_branch_name'),
  /** The account's number with most digits hidden, or the number of the branch. */
  bank_no: text('bank_no'),
  bank_province_code: text('bank_province_code'),
  bank_province_name: text('bank_province_name'),
  bank_city_code: text('bank_city_code'),
  bank_city_name: text('bank_city_name'),
  bank_area_code: text('bank_area_code'),
  bank_area_name: text('bank_area_name'),
});

export async function getFinance(): Promise<ApiResult<FinanceModel>> {
  return readAnswer(await apiPost('user_merchant', PATHS.finance, {}), readFinance);
}

export async function financeModify(account: FinanceModel): Promise<ActionResult> {
  return actionResult(await apiPost('user_merchant', PATHS.financeModify, account));
}

/** What the platform has learnt of the merchant from earlier applications. */
export async function fetchCommercialInfoCenter(): Promise<ApiResult<CommercialInfo>> {
  const merchant = await merchantId('缺少商户 id，请先登录或传入 id');
  if (!merchant.success) return merchant;
  const answer = await apiGet('user_merchant', PATHS.commercialInfoCenter, { id: merchant.data });
  return readAnswer(answer, (payload) => {
    const record = asApiRecord(parseJsonIfString(payload));
    const inner = record.data ?? record.info ?? record.detail;
    return readCommercialInfo(isApiRecord(inner) ? inner : record);
  });
}

/** Applies for the settlement account. The service knows most fields under both spellings. */
export async function bindKqCenterSubmit(form: ApiRecord): Promise<ActionResult> {
  const merchant = await merchantId('缺少 commercial_id，请先登录或在请求体中传入');
  // Nothing was sent: nobody need look what became of it.
  if (!merchant.success) return failure(merchant.message);
  const fields = Object.entries({ ...form, commercial_id: merchant.data });
  const body = Object.fromEntries(
    fields.flatMap(([name, value]) => [
      [name, value],
      [snakeCase(name), value],
    ]),
  );
  return actionResult(await apiPost('user_merchant', PATHS.bindKqCenterSubmit, body));
}

/**
 * Tells the payment firm of a picture at the picture service, and answers the firm's own id of it.
 * Where the configured host is a plain one, as in development, a secure one may not be there.
 */
export async function kuaiqianExchangeImageUrlForFssId(url: string): Promise<ApiResult<string>> {
  const host = DOMAINS.payment;
  const secureHost = host.replace(/^http:/i, 'https:');
  const answer = await registerPicture(secureHost, url);
  return answer.success || host === secureHost ? answer : registerPicture(host, url);
}

async function registerPicture(host: string, url: string): Promise<ApiResult<string>> {
  const address = `${host}${PATHS.kuaiqianFileUploadByUrl}?url=${percentEncode(url)}`;
  const headers = { 'Content-Type': 'application/json' };
  const answer = await send(
    () => ({ url: address, init: { method: 'POST', headers, body: '{}' } }),
    { messageOf: (error) => messageOfFailure(error, host) },
  );
  if (!answer.success) return answer;
  const fileId = fileIdIn(answer.data);
  return fileId ? { success: true, data: fileId } : failure(wording('未返回快钱文件 ID', NOT_SENT));
}

function messageOfFailure(error: unknown, host: string): string {
  const text = error instanceof Error ? error.message : '';
  if (text === NO_ANSWER) return wording(`网络请求失败（快钱登记 ${host}）`, NOT_SENT);
  return text || '网络错误';
}

const NOT_SENT = '图片上传失败，请检查网络后重试';

/** The id comes by itself, or under a name that says what the picture is for. */
function fileIdIn(payload: unknown): string | undefined {
  const record = asApiRecord(payload);
  return plainText(payload)?.trim() || fileId(record) || fileId(asApiRecord(record.data));
}

const fileId = filledText(
  ...['openWillFssId', 'personalSettleAuthFssId', 'accOpenFssId', 'additionFssId'],
  ...['fssId', 'fileId'],
);
