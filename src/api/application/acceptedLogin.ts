import { getAccountInfo } from '../accounts/account';
import { postMerchantSettleInfo } from './application';
import { postMerchantSettleAudit } from './audit';
import { parseSettleApplicationIdFromPayload } from './settleSave';

/**
 * Sees to it that whoever was accepted is logged in. The answer that brought the login may never have
 * come: the review was done by hand, or the line was cut. Or the login has expired since.
 */
export async function ensureLogin(mp: string): Promise<boolean> {
  if (await isLoggedIn()) return true;
  await logInAccepted(mp);
  return isLoggedIn();
}

/** The review judges nobody twice: its refusal carries the login of who was accepted before. */
export async function logInAccepted(mp: string): Promise<void> {
  const info = await postMerchantSettleInfo(mp);
  const id = parseSettleApplicationIdFromPayload(info.data);
  if (id) await postMerchantSettleAudit({ mp, id });
}

async function isLoggedIn(): Promise<boolean> {
  const { kind } = await getAccountInfo();
  return kind !== 'loginExpired';
}
