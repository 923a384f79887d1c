import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { StandaloneFlow } from '../session/navigationBus';
import { lazyNamed } from '../ui/lazyNamed';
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
        {draw(() => onClose(flow))}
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

const SettlementFlow = lazyNamed(
  () => import('../settlement/OnboardingSettlementStandaloneFlow'),
  'OnboardingSettlementStandaloneFlow',
);

const DeliveryFlow = lazyNamed(
  () => import('../mine/OnboardingDeliveryStandaloneFlow'),
  'OnboardingDeliveryStandaloneFlow',
);

const DecorationFlow = lazyNamed(
  () => import('../onboarding/ShopDecorationStandaloneFlow'),
  'ShopDecorationStandaloneFlow',
);

const SettleMaterialsFlow = lazyNamed(
  () => import('../onboarding/OnboardingSettleMaterialsStandaloneFlow'),
  'OnboardingSettleMaterialsStandaloneFlow',
);

const GoodsFlow = lazyNamed(
  () => import('../goods/OnboardingGoodsStandaloneFlow'),
  'OnboardingGoodsStandaloneFlow',
);

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, backgroundColor: SHADE.white },
});
