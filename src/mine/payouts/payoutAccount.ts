import { getGroveKeeperInfo, type PayoutAccount } from '../../api/payouts/payouts';
import { orBlank } from '../../net/answer';
import { createShopLoad, type LoadState } from '../../records/load';

/** The Alipay account that receives the payouts of a 守苑人. There may be none yet. */
export const payoutAccount = createShopLoad(async () => orBlank(await getGroveKeeperInfo(), {}));

/** Only where none is bound for sure one is asked to bind one. A refusal may say that, too, in its own words. */
export function textOfPayoutAccount({ data, failure, goOn }: LoadState<PayoutAccount>): string {
  if (data) return data.pay_account ? `${data.pay_account} 修改` : '去绑定';
  if (goOn && failure) return failure.message;
  return failure ? '加载失败' : '';
}
