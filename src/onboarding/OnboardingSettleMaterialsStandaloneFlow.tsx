import { useAndroidHardwareBack } from '../ui/androidHardwareBack';
import { EmptyStateView } from '../ui/EmptyStateView';
import { SubPageView } from '../ui/SubPageView';

interface OnboardingSettleMaterialsStandaloneFlowProps {
  onCloseStandalone: () => void;
}

/** The settle materials of the store-opening hub. */
export function OnboardingSettleMaterialsStandaloneFlow({
  onCloseStandalone,
}: OnboardingSettleMaterialsStandaloneFlowProps) {
  useAndroidHardwareBack(true, () => {
    onCloseStandalone();
    return true;
  });

  return (
    <SubPageView title="入驻资料" onBack={onCloseStandalone}>
      <EmptyStateView title="入驻资料即将开放" subtitle="主体、门店与资质将在这里修改" />
    </SubPageView>
  );
}
