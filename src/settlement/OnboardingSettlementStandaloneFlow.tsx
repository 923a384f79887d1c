import { useEffect } from 'react';
import { useAndroidHardwareBack } from '../ui/androidHardwareBack';
import { EmptyStateView } from '../ui/EmptyStateView';
import { SubPageView } from '../ui/SubPageView';

interface OnboardingSettlementStandaloneFlowProps {
  onCloseStandaloneSettlement: () => void;
  onSubPageChange: (open: boolean) => void;
}

/** The settlement task of the store-opening hub. */
export function OnboardingSettlementStandaloneFlow({
  onCloseStandaloneSettlement,
  onSubPageChange,
}: OnboardingSettlementStandaloneFlowProps) {
  useEffect(() => {
    onSubPageChange(true);
    return () => onSubPageChange(false);
  }, [onSubPageChange]);

  useAndroidHardwareBack(true, () => {
    onCloseStandaloneSettlement();
    return true;
  });

  return (
    <SubPageView title="结算管理" onBack={onCloseStandaloneSettlement}>
      <EmptyStateView title="结算管理即将开放" subtitle="收款账户将在这里开通" />
    </SubPageView>
  );
}
