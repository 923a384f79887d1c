import { lazy, type ReactNode, Suspense } from 'react';
import { StyleSheet, View } from 'react-native';
import type { StandaloneFlow } from '../session/navigationBus';
import { EmptyStateView } from '../ui/EmptyStateView';
import { SHADE } from '../ui/palette';

interface StandaloneFlowsProps {
  open: readonly StandaloneFlow[];
  onClose: (flow: StandaloneFlow) => void;
}

/** The tasks of the store-opening hub, each a layer that fills the screen. */
export function StandaloneFlows({ open, onClose }: StandaloneFlowsProps) {
  return open.map((flow) => {
    const { zIndex, draw } = LAYERS[flow];
    return (
      <View key={flow} style={[styles.layer, { zIndex, elevation: zIndex }]}>
        <Suspense fallback={<EmptyStateView loading />}>{draw(() => onClose(flow))}</Suspense>
      </View>
    );
  });
}

const LAYERS: Record<StandaloneFlow, { zIndex: number; draw: (close: () => void) => ReactNode }> = {
  standaloneSettlementManagement: {
    zIndex: 4500,
    draw: (close) => (
      <SettlementFlow onCloseStandaloneSettlement={close} onSubPageChange={ignoreSubPages} />
    ),
  },
  standaloneShopDelivery: {
    zIndex: 4150,
    draw: (close) => (
      <DeliveryFlow onCloseStandaloneDelivery={close} onSubPageChange={ignoreSubPages} />
    ),
  },
  standaloneShopDecoration: {
    zIndex: 4100,
    draw: (close) => <DecorationFlow onCloseStandaloneShopDecoration={close} />,
  },
  standaloneSettleMaterials: {
    zIndex: 4050,
    draw: (close) => <SettleMaterialsFlow onCloseStandalone={close} />,
  },
  standaloneGoodsManagement: {
    zIndex: 4000,
    draw: (close) => (
      <GoodsFlow onCloseStandaloneGoodsManagement={close} onSubPageChange={ignoreSubPages} />
    ),
  },
};

/** A flow covers the tab bar, so its sub-pages have nothing to hide. */
function ignoreSubPages() {}

const SettlementFlow = lazy(async () => {
  const flow = await import('../settlement/OnboardingSettlementStandaloneFlow');
  return { default: flow.OnboardingSettlementStandaloneFlow };
});

const DeliveryFlow = lazy(async () => {
  const flow = await import('../mine/OnboardingDeliveryStandaloneFlow');
  return { default: flow.OnboardingDeliveryStandaloneFlow };
});

const DecorationFlow = lazy(async () => {
  const flow = await import('../onboarding/ShopDecorationStandaloneFlow');
  return { default: flow.ShopDecorationStandaloneFlow };
});

const SettleMaterialsFlow = lazy(async () => {
  const flow = await import('../onboarding/OnboardingSettleMaterialsStandaloneFlow');
  return { default: flow.OnboardingSettleMaterialsStandaloneFlow };
});

const GoodsFlow = lazy(async () => {
  const flow = await import('../goods/OnboardingGoodsStandaloneFlow');
  return { default: flow.OnboardingGoodsStandaloneFlow };
});

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, backgroundColor: SHADE.white },
});
