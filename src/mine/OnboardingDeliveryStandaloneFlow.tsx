import { useEffect, useEffectEvent } from 'react';
import { listenToNewOwner } from '../session/appEvents';
import { ShopDeliveryScreen } from './delivery/ShopDeliveryScreen';

interface OnboardingDeliveryStandaloneFlowProps {
  onCloseStandaloneDelivery: () => void;
}

/** The delivery task of the store-opening hub. It ends when another shop is chosen. */
export function OnboardingDeliveryStandaloneFlow({
  onCloseStandaloneDelivery,
}: OnboardingDeliveryStandaloneFlowProps) {
  const close = useEffectEvent(onCloseStandaloneDelivery);
  useEffect(() => listenToNewOwner(() => close()), []);
  return <ShopDeliveryScreen onBack={onCloseStandaloneDelivery} />;
}
