import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { StandaloneFlow } from '../session/navigationBus';
import { layer } from '../ui/layers/layerOrder';
import { lazyNamed } from '../ui/lazyNamed';
import { Place } from '../ui/Place';
import { SHADE } from '../ui/palette';

interface StandaloneFlowsProps {
  open: readonly StandaloneFlow[];
  onClose: (flow: StandaloneFlow) => void;
}

/** The tasks of the store-opening hub, each a layer that fills the screen. */
export function StandaloneFlows({ open, onClose }: StandaloneFlowsProps) {
  const flows = FLOWS.filter((flow) => open.includes(flow));
  return flows.map((flow) => {
    const isTop = flow === flows.at(-1);
    return (
      <Place key={flow} shown={isTop}>
        <View aria-hidden={!isTop} style={styles.layer}>
          {DRAWN[flow](() => onClose(flow))}
        </View>
      </Place>
    );
  });
}

/** Where several are open, a later one lies over those before it. */
const DRAWN: Record<StandaloneFlow, (close: () => void) => ReactNode> = {
  standaloneGoodsManagement: (close) => <GoodsFlow onCloseStandaloneGoodsManagement={close} />,
  standaloneSettleMaterials: (close) => <SettleMaterialsFlow onCloseStandalone={close} />,
  standaloneShopDecoration: (close) => <DecorationFlow onCloseStandaloneShopDecoration={close} />,
  standaloneShopDelivery: (close) => <DeliveryFlow onCloseStandaloneDelivery={close} />,
  standaloneSettlementManagement: (close) => <SettlementFlow onCloseStandaloneSettlement={close} />,
};
const FLOWS = Object.keys(DRAWN) as StandaloneFlow[];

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
  layer: { ...StyleSheet.absoluteFill, ...layer('flow'), backgroundColor: SHADE.white },
});
