import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { StandaloneFlow } from '../session/navigationBus';
import { lazyNamed } from '../ui/lazyNamed';
import { Place } from '../ui/Place';
import { SHADE } from '../ui/palette';

interface StandaloneFlowsProps {
  open: readonly StandaloneFlow[];
  onClose: (flow: StandaloneFlow) => void;
}

/** The tasks of the store-opening hub, each a layer that fills the screen. */
export function StandaloneFlows({ open, onClose }: StandaloneFlowsProps) {
  const top = Math.max(...open.map((flow) => LAYERS[flow].zIndex));
  return open.map((flow) => {
    const { zIndex, draw } = LAYERS[flow];
    const isTop = zIndex === top;
    return (
      <Place key={flow} shown={isTop}>
        <View aria-hidden={!isTop} style={[styles.layer, { zIndex, elevation: zIndex }]}>
          {draw(() => onClose(flow))}
        </View>
      </Place>
    );
  });
}

const LAYERS: Record<StandaloneFlow, { zIndex: number; draw: (close: () => void) => ReactNode }> = {
  standaloneSettlementManagement: {
    zIndex: 4500,
    draw: (close) => <SettlementFlow onCloseStandaloneSettlement={close} />,
  },
  standaloneShopDelivery: {
    zIndex: 4150,
    draw: (close) => <DeliveryFlow onCloseStandaloneDelivery={close} />,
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
    draw: (close) => <GoodsFlow onCloseStandaloneGoodsManagement={close} />,
  },
};

const SettlementFlow = lazyNamed(
  () => import('../settlement/OnboardingSettlementStandaloneFlow'),
  'OnboardingSettlementStandaloneFlow',
  (props) => props.onCloseStandaloneSettlement,
);

const DeliveryFlow = lazyNamed(
  () => import('../mine/OnboardingDeliveryStandaloneFlow'),
  'OnboardingDeliveryStandaloneFlow',
  (props) => props.onCloseStandaloneDelivery,
);

const DecorationFlow = lazyNamed(
  () => import('../onboarding/decoration/ShopDecorationStandaloneFlow'),
  'ShopDecorationStandaloneFlow',
  (props) => props.onCloseStandaloneShopDecoration,
);

const SettleMaterialsFlow = lazyNamed(
  () => import('../onboarding/materials/OnboardingSettleMaterialsStandaloneFlow'),
  'OnboardingSettleMaterialsStandaloneFlow',
  (props) => props.onCloseStandalone,
);

const GoodsFlow = lazyNamed(
  () => import('../goods/OnboardingGoodsStandaloneFlow'),
  'OnboardingGoodsStandaloneFlow',
  (props) => props.onCloseStandaloneGoodsManagement,
);

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, backgroundColor: SHADE.white },
});
