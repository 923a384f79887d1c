import { EmptyStateView } from '../ui/EmptyStateView';
import { TabPage } from '../ui/TabPage';

interface ShopSettleHistoryModalProps {
  visible: boolean;
  onClose: () => void;
  sysCode?: string;
  /** Gets a day as 2024-05-01. */
  onSelectDay: (date: string) => void;
}

/** Holds the place of the settlement history, month by month, which is still to come. */
export function ShopSettleHistoryModal({ visible, onClose }: ShopSettleHistoryModalProps) {
  return (
    <TabPage open={visible} title="历史结算记录" onBack={onClose}>
      <EmptyStateView title="历史结算记录即将开放" />
    </TabPage>
  );
}
