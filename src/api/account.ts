import { type ApiResult, failure } from '../net/answer';
import { encryptPassword, mobileFields } from '../net/fieldCipher';
import { PATHS } from '../net/paths';
import { apiGetSignedPayloadInsertionOrder, apiPostNoAuth, NO_ANSWER } from '../net/sender';
import { emitAccountOrShopChanged } from '../session/appEvents';
import { forgetOtherApplicant } from '../session/applicant';
import { syncMerchantPushRegistration } from '../session/messagingRoutines';
import { person } from '../session/person';
import { applyPrinterPrefsFromAccountPrinter } from '../session/printerPreferences';
import {
  changeSession,
  getShopId,
  getToken,
  setAccountId,
  setBusinessCode,
  setCommercialId,
  setSchoolId,
  setShopId,
  setToken,
} from '../session/session';
import { type AccountInfo, normalizeAccountInfoFromApi } from './accountInfo';
import { actionResult } from './outcome';
import {
  asApiRecord,
  filledText,
  resolveShopIdFromDecorate,
  strFromApiFirstNonEmpty,
} from './read';

export interface LoginResult {
  success: boolean;
  /** On failure, for the user; the service may have given none. */
  message?: string;
}

const shopIdOf = filledText(
  'shop_id',
  'shopId',
  'supplier_id',
  'supplierId',
  'merchant_id',
  'merchantId',
  'build_name',
  'buildName',
);

export async function login(account: string, password: string): Promise<LoginResult> {
  const isNewest = person.take();
  const answer = await apiPostNoAuth('user_merchant', PATHS.signByPwd, {
    account,
    password: encryptPassword(password),
    client_type: '1',
  });
  if (!answer.success || !answer.data) return { success: false, message: answer.message };

  const session = asApiRecord(answer.data);
  const shopId = shopIdOf(session);
  if (!shopId) return failure('缺少店铺标识，无法登录');
  // A login without a token would look done and leave the merchant logged out.
  if (!strFromApiFirstNonEmpty(session.token)) return failure('登录失败');
  const accountId = session.account_id || session.id || '';

  return openSession(account, isNewest, { token: session.token, shopId, accountId });
}

export async function loginBySms(mp: string, captcha: string): Promise<LoginResult> {
  const isNewest = person.take();
  const answer = await apiPostNoAuth('user_merchant', PATHS.signBySms, {
    ...mobileFields(mp),
    captcha: captcha.trim(),
  });
  if (!answer.success || !answer.data) return { success: false, message: answer.message };

  const session = asApiRecord(answer.data);
  const token = strFromApiFirstNonEmpty(session.token, session.access_token, session.accessToken);
  if (!token) return failure('登录失败');
  const accountId = strFromApiFirstNonEmpty(session.account_id, session.accountId, session.id);

  return openSession(mp, isNewest, { token, shopId: shopIdOf(session), accountId });
}

interface OpenedSession {
  token: unknown;
  shopId?: string;
  accountId?: unknown;
}

/** An applicant's login has no shop yet: the stored one stays, and nothing is announced. */
async function openSession(
  mobile: string,
  isNewest: () => boolean,
  { token, shopId, accountId }: OpenedSession,
): Promise<LoginResult> {
  try {
    await changeSession(async () => {
      if (!isNewest()) return;
      await forgetOtherApplicant(mobile);
      await setToken(token);
      if (shopId) await setShopId(shopId);
      if (accountId !== undefined) await setAccountId(accountId);
    });
  } catch {
    // The phone's store is full or out of order.
    return failure(NO_ANSWER);
  }
  if (isNewest()) await getAccountInfo();
  if (!isNewest()) return failure('已由新的登录代替');
  if (shopId) announceShop();
  return { success: true };
}

export async function resetPasswordBySms(request: {
  mp: string;
  captcha: string;
  newPassword: string;
}): Promise<LoginResult> {
  return actionResult(
    await apiPostNoAuth('user_merchant', PATHS.forgetPwd, {
      ...mobileFields(request.mp),
      captcha: request.captcha.trim(),
      password: encryptPassword(request.newPassword),
    }),
  );
}

/** Asks for the account anew, and refreshes the stored ids and printer preferences from it. */
export async function getAccountInfo(): Promise<ApiResult<AccountInfo>> {
  const token = await getToken();
  const shopId = (await resolveShopIdFromDecorate())?.trim() ?? '';
  if (!token) return failure('请先登录');

  const answer = await apiGetSignedPayloadInsertionOrder('user_merchant', PATHS.accountInfo, {
    token,
    ...(shopId && { shop_id: shopId, supplierId: shopId }),
  });
  if (!answer.success) return failure(answer.message);

  const account = normalizeAccountInfoFromApi(answer.data);
  await changeSession(async () => {
    // After a logout or a shop switch this answer is late: to store its shop would send the next
    // change of the menu to the shop that the merchant has just left.
    const isCurrent = (await getToken()) === token && (await storedShopId()) === shopId;
    if (isCurrent) await rememberShop(account, shopId);
  }).catch(() => {});
  return { success: true, data: account };
}

async function rememberShop(account: AccountInfo, storedId: string): Promise<void> {
  const shop = account.shop_detail;
  const shopId = strFromApiFirstNonEmpty(
    account.shop_id,
    shop?.shop_id,
    shop?.supplier_id,
    account.supplier_id,
  );
  const businessCode = strFromApiFirstNonEmpty(account.business_code, shop?.business_code);
  const schoolId = strFromApiFirstNonEmpty(account.school_id, shop?.school_id);
  const commercialId = strFromApiFirstNonEmpty(account.commercial_id, shop?.commercial_id);

  if (shopId && shopId !== storedId) await setShopId(shopId);
  if (businessCode) await setBusinessCode(businessCode);
  if (schoolId) await setSchoolId(schoolId);
  if (commercialId) await setCommercialId(commercialId);
  await applyPrinterPrefsFromAccountPrinter(account.printer);
}

async function storedShopId(): Promise<string> {
  return (await getShopId())?.trim() ?? '';
}

/** Screens start afresh for the new shop, and push messages find their way to it. */
function announceShop(): void {
  emitAccountOrShopChanged();
  void syncMerchantPushRegistration();
}
