import { ComingPage } from '../ui/ComingPage';

interface OnboardingDeliveryStandaloneFlowProps {
  onCloseStandaloneDelivery: () => void;
}

/** The delivery task of the store-opening hub. */
export function OnboardingDeliveryStandaloneFlow({
  onCloseStandaloneDelivery,
}: OnboardingDeliveryStandaloneFlowProps) {
  return (
    <ComingPage
      title="配送管理"
      subtitle="配送范围与配送人员将在这里设置"
      onBack={onCloseStandaloneDelivery}
    />
  );
}
