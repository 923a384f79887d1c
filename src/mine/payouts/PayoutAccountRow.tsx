import { useEffect } from 'react';
import { useStore } from 'zustand';
import { ValueRow } from '../../ui/lists/ValueRow';
import { payoutAccount, textOfPayoutAccount } from './payoutAccount';

/** The row of the menu that tells where the payouts go. */
export function PayoutAccountRow({ onPress }: { onPress: () => void }) {
  const state = useStore(payoutAccount.store);
  useEffect(() => void payoutAccount.load(), []);
  const bound = state.data?.pay_account;
  return (
    <ValueRow
      title="支付宝账号"
      value={textOfPayoutAccount(state)}
      accessibilityLabel={bound && `支付宝账号 ${bound}`}
      accessibilityHint="打开详情"
      onPress={onPress}
    />
  );
}
