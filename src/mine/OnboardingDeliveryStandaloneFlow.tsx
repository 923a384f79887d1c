import { useEffect } from 'react';
import { useAndroidHardwareBack } from '../ui/androidHardwareBack';
import { EmptyStateView } from '../ui/EmptyStateView';
import { SubPageView } from '../ui/SubPageView';

interface OnboardingDeliveryStandaloneFlowProps {
  onCloseStandaloneDelivery: () => void;
  onSubPageChange: (open: boolean) => void;
}

/** The delivery task of the store-opening hub. */
export function OnboardingDeliveryStandaloneFlow({
  onCloseStandaloneDelivery,
  onSubPageChange,
}: OnboardingDeliveryStandaloneFlowProps) {
  useEffect(() => {
    onSubPageChange(true);
    return () => onSubPageChange(false);
  }, [onSubPageChange]);

  useAndroidHardwareBack(true, () => {
    onCloseStandaloneDelivery();
    return true;
  });

  return (
    <SubPageView title="配送管理" onBack={onCloseStandaloneDelivery}>
      <EmptyStateView title="配送管理即将开放" subtitle="配送范围与配送人员将在这里设置" />
    </SubPageView>
  );
}
