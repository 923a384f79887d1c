import { type ApiResult, failure, noAnswer } from '../../net/answer';
import { resolveShopIdFromDecorate } from '../../net/currentShop';
import { encryptPassword, mobileFields } from '../../net/fieldCipher';
import { PATHS } from '../../net/paths';
import { apiGetSignedPayloadInsertionOrder, apiPostNoAuth, NO_ANSWER } from '../../net/sender';
import { loggedOut, shopChanged } from '../../session/appEvents';
import { forgetOtherApplicant, setOnboardingSettleMp } from '../../session/applicant';
import { syncMerchantPushRegistration } from '../../session/messagingRoutines';
import { person } from '../../session/person';
import { applyPrinterPrefsFromAccountPrinter } from '../../session/printerPreferences';
import {
  changeSession,
  forgetLogin,
  forgetShop,
  getShopId,
  getToken,
  rememberShopIds,
  setAccountId,
  setBusinessCode,
  setShopId,
  setToken,
  whyNotStored,
} from '../../session/session';
import { resetStoreOpeningProgressForNewMerchant } from '../../session/storeOpeningProgress';
import { atMost } from '../../util/atMost';
import { idUnlessZero } from '../../util/id';
import { actionResult, readRecord } from '../outcome';
import { firstOf, id, recordReader } from '../read';
import { type AccountInfo, normalizeAccountInfoFromApi, shopIdsIn } from './accountInfo';

export interface LoginResult {
  success: boolean;
  /** On failure, for the user; the service may have given none. */
  message?: string;
}

type Session = ReturnType<typeof readSession>;

/** What a login answers. Who applies has no shop yet, which some answers say with a 0. */
export const readSession = recordReader({
  token: id('token', 'access_token'),
  shopId: firstOf(idUnlessZero, 'shop_id', 'supplier_id', 'merchant_id', 'build_name'),
  accountId: firstOf(idUnlessZero, 'account_id', 'id'),
});

export async function login(account: string, password: string): Promise<LoginResult> {
  const isNewest = person.take();
  const answer = await apiPostNoAuth('user_merchant', PATHS.signByPwd, {
    account,
    password: encryptPassword(password),
    client_type: '1',
  });
  if (!answer.success || !answer.data) return { success: false, message: answer.message };

  const { token, shopId, accountId } = readSession(answer.data);
  if (!shopId) return failure('缺少店铺标识，无法登录');
  // A login without a token would look done and leave the merchant logged out.
  if (!token) return failure('登录失败');
  // Whoever was logged in before leaves no account behind.
  return openSession(account, isNewest, { token, shopId, accountId: accountId ?? '' });
}

export async function loginBySms(mp: string, captcha: string): Promise<LoginResult> {
  const isNewest = person.take();
  const answer = await apiPostNoAuth('user_merchant', PATHS.signBySms, {
    ...mobileFields(mp),
    captcha: captcha.trim(),
  });
  if (!answer.success || !answer.data) return { success: false, message: answer.message };

  const { token, shopId, accountId } = readSession(answer.data);
  if (!token) return failure('登录失败');
  return openSession(mp, isNewest, { token, shopId, accountId });
}

async function openSession(
  mobile: string,
  isNewest: () => boolean,
  session: Session,
): Promise<LoginResult> {
  try {
    await keepSession(mobile, isNewest, session);
  } catch (fault) {
    return noAnswer(whyNotStored(fault, NO_ANSWER));
  }
  if (!isNewest()) return failure('已由新的登录代替');
  // An applicant goes back to the login page without a logout: nothing of them is left for who comes next.
  await resetStoreOpeningProgressForNewMerchant().catch(() => {});
  if (session.shopId) announceShop();
  else loggedOut.emit();
  return { success: true };
}

/**
 * Stores a login, unless somebody else has begun to log in since. It begins without a shop, for the one
 * that is stored may be somebody else's. Only who is applying for it keeps it.
 */
export async function keepSession(
  mobile: string,
  isNewest: () => boolean,
  { token, shopId, accountId }: Session,
): Promise<void> {
  await changeSession(async () => {
    if (!isNewest()) return;
    if (!(await forgetOtherApplicant(mobile))) await forgetShop();
    try {
      if (shopId) await setShopId(shopId);
      // Whose login names no shop applies for one: by their mobile the next start finds the application.
      else await setOnboardingSettleMp(mobile);
      if (accountId !== undefined) await setAccountId(accountId);
      await setToken(token);
    } catch (fault) {
      // The store is full. Half a login would be taken for a whole one, also after a restart.
      await forgetLogin();
      throw fault;
    }
  });
  // Its screens may open before the account is told. Without a shop that is looked for where it is needed.
  if (shopId && isNewest()) await atMost(PATIENCE_MS, getAccountInfo());
}

/** So long does a login wait for the account, which makes its screens complete at once. */
const PATIENCE_MS = 3000;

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

/** The answers that are on their way, by login and shop. */
const underWay = new Map<string, { answer: Promise<ApiResult<AccountInfo>>; since: number }>();

/** Who asks later wants to know anew. The earlier question may have gone out on a dead line. */
const SHARED_MS = 1000;

/**
 * Called after a change at the service: an answer that is on its way may not know of it, so who asks next
 * gets a new one.
 */
export function askAccountAnew(): void {
  underWay.clear();
}

/**
 * Asks for the account, and refreshes the stored ids and printer preferences from it. A screen opens with
 * several questions for it: those of one moment share an answer. `ofShop` looks at another shop before it is
 * entered, and stores nothing.
 */
export async function getAccountInfo(ofShop?: string): Promise<ApiResult<AccountInfo>> {
  const token = await getToken();
  const shopId = ofShop ?? (await resolveShopIdFromDecorate())?.trim() ?? '';
  if (!token) return failure('请先登录');

  const asker = `${token} ${shopId}`;
  const earlier = underWay.get(asker);
  if (earlier && Date.now() - earlier.since < SHARED_MS) return earlier.answer;
  const question = { answer: fetchAccount(token, shopId), since: Date.now() };
  underWay.set(asker, question);
  const result = await question.answer;
  if (underWay.get(asker) === question) underWay.delete(asker);
  return result;
}

async function fetchAccount(token: string, shopId: string): Promise<ApiResult<AccountInfo>> {
  const answer = await apiGetSignedPayloadInsertionOrder('user_merchant', PATHS.accountInfo, {
    token,
    ...(shopId && { shop_id: shopId, supplierId: shopId }),
  });
  const result = readRecord(answer, normalizeAccountInfoFromApi);
  if (!result.success) return result;

  await changeSession(async () => {
    // After a logout or a shop switch this answer is late: to store its shop would send the next
    // change of the menu to the shop that the merchant has just left.
    const isCurrent = (await getToken()) === token && (await storedShopId()) === shopId;
    if (isCurrent) await rememberShop(result.data);
  }).catch(() => {});
  return result;
}

/** Stores what the account tells of its shop. */
export async function rememberShop(account: AccountInfo): Promise<void> {
  await rememberShopIds(shopIdsIn(account));
  if (account.business_code) await setBusinessCode(account.business_code);
  await applyPrinterPrefsFromAccountPrinter(account.printer);
}

async function storedShopId(): Promise<string> {
  return (await getShopId())?.trim() ?? '';
}

/** Screens start afresh for the new shop, and push messages find their way to it. */
function announceShop(): void {
  shopChanged.emit();
  void syncMerchantPushRegistration();
}
