import { ComingPage } from '../ui/ComingPage';

interface OnboardingSettleMaterialsStandaloneFlowProps {
  onCloseStandalone: () => void;
}

/** The settle materials of the store-opening hub. */
export function OnboardingSettleMaterialsStandaloneFlow({
  onCloseStandalone,
}: OnboardingSettleMaterialsStandaloneFlowProps) {
  return (
    <ComingPage
      title="入驻资料"
      subtitle="主体、门店与资质将在这里修改"
      onBack={onCloseStandalone}
    />
  );
}
