import { ShopDeliveryScreen } from './delivery/ShopDeliveryScreen';

interface OnboardingDeliveryStandaloneFlowProps {
  onCloseStandaloneDelivery: () => void;
}

/** The delivery task of the store-opening hub. */
export function OnboardingDeliveryStandaloneFlow({
  onCloseStandaloneDelivery,
}: OnboardingDeliveryStandaloneFlowProps) {
  return <ShopDeliveryScreen onBack={onCloseStandaloneDelivery} />;
}
