import { ComingPage } from '../ui/ComingPage';

interface OnboardingDeliveryStandaloneFlowProps {
  onCloseStandaloneDelivery: () => void;
  onSubPageChange: (open: boolean) => void;
}

/** The delivery task of the store-opening hub. */
export function OnboardingDeliveryStandaloneFlow({
  onCloseStandaloneDelivery,
  onSubPageChange,
}: OnboardingDeliveryStandaloneFlowProps) {
  return (
    <ComingPage
      title="配送管理"
      subtitle="配送范围与配送人员将在这里设置"
      onBack={onCloseStandaloneDelivery}
      onSubPageChange={onSubPageChange}
    />
  );
}
