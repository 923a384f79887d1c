import { person } from '../../session/person';
import { postMerchantSettleInfo } from './application';
import { postMerchantSettleAudit } from './audit';
import { parseSettleApplicationIdFromPayload } from './settleSave';

/**
 * Logs in who was accepted. The answer that brought their login may never have come: the review was done by
 * hand, or the line was cut. The review judges nobody twice: its refusal carries that login, too.
 */
export async function logInAccepted(mp: string): Promise<void> {
  const isSamePerson = person.watch();
  const info = await postMerchantSettleInfo(mp);
  const id = parseSettleApplicationIdFromPayload(info.data);
  if (id && isSamePerson()) await postMerchantSettleAudit({ mp, id });
}
