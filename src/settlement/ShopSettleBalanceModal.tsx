import { EmptyStateView } from '../ui/EmptyStateView';
import { TabPage } from '../ui/TabPage';

export type SettleBalanceMode = 'turnover' | 'refund' | 'real';

interface ShopSettleBalanceModalProps {
  visible: boolean;
  onClose: () => void;
  mode: SettleBalanceMode;
  /** As 2024-05-01. */
  initialDate: string;
  sysCode?: string;
  isSaasShop?: boolean;
}

/** Holds the place of one day's settlement, which is still to come. */
export function ShopSettleBalanceModal({ visible, onClose }: ShopSettleBalanceModalProps) {
  return (
    <TabPage open={visible} title="实收金额结算" onBack={onClose}>
      <EmptyStateView title="实收金额结算即将开放" />
    </TabPage>
  );
}
