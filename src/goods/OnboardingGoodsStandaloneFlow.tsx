import { useEffect } from 'react';
import { useAndroidHardwareBack } from '../ui/androidHardwareBack';
import { EmptyStateView } from '../ui/EmptyStateView';
import { SubPageView } from '../ui/SubPageView';

interface OnboardingGoodsStandaloneFlowProps {
  onCloseStandaloneGoodsManagement: () => void;
  onSubPageChange: (open: boolean) => void;
}

/** The goods task of the store-opening hub. */
export function OnboardingGoodsStandaloneFlow({
  onCloseStandaloneGoodsManagement,
  onSubPageChange,
}: OnboardingGoodsStandaloneFlowProps) {
  useEffect(() => {
    onSubPageChange(true);
    return () => onSubPageChange(false);
  }, [onSubPageChange]);

  useAndroidHardwareBack(true, () => {
    onCloseStandaloneGoodsManagement();
    return true;
  });

  return (
    <SubPageView title="商品管理" onBack={onCloseStandaloneGoodsManagement}>
      <EmptyStateView title="商品管理即将开放" subtitle="商品将在这里上架与管理" />
    </SubPageView>
  );
}
