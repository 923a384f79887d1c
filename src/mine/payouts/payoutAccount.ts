import { getGroveKeeperInfo, type PayoutAccount } from '../../api/payouts/payouts';
import { createShopLoad, type LoadState } from '../../records/load';

/** The Alipay account that receives the payouts of a 守苑人. */
export const payoutAccount = createShopLoad(getGroveKeeperInfo);

/** Only where none is bound for sure one is asked to bind one. */
export function textOfPayoutAccount({ data, failure }: LoadState<PayoutAccount>): string {
  if (data) return data.pay_account ? `${data.pay_account} 修改` : '去绑定';
  return failure ? '加载失败' : '';
}
