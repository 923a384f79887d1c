import { useStore } from 'zustand';
import { ShopSettleBalanceModal } from '../settlement/ShopSettleBalanceModal';
import { ShopSettleHistoryModal } from '../settlement/ShopSettleHistoryModal';
import { useAccountRoles } from '../shop/account';
import type { OperationTab } from './operationTab';

/** The settlement of a day and of a month. Both stay up while the page below them changes. */
export function SettlementSheets({ tab }: { tab: OperationTab }) {
  const { daySettlement, isSettlementHistoryOpen } = useStore(tab.store);
  const { businessCode, isSaas } = useAccountRoles();
  const sysCode = businessCode || undefined;
  return (
    <>
      <ShopSettleHistoryModal
        visible={isSettlementHistoryOpen}
        sysCode={sysCode}
        onClose={tab.closeSettlementHistory}
        onSelectDay={(date) => tab.openDaySettlement({ mode: 'real', date })}
      />
      {daySettlement && (
        <ShopSettleBalanceModal
          mode={daySettlement.mode}
          initialDate={daySettlement.date}
          isOneOfMany={daySettlement.isOneOfMany}
          sysCode={sysCode}
          isSaasShop={isSaas}
          onClose={tab.closeDaySettlement}
        />
      )}
    </>
  );
}
