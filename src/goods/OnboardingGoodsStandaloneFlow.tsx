import { ComingPage } from '../ui/ComingPage';

interface OnboardingGoodsStandaloneFlowProps {
  onCloseStandaloneGoodsManagement: () => void;
}

/** The goods task of the store-opening hub. */
export function OnboardingGoodsStandaloneFlow({
  onCloseStandaloneGoodsManagement,
}: OnboardingGoodsStandaloneFlowProps) {
  return (
    <ComingPage
      title="商品管理"
      subtitle="商品将在这里上架与管理"
      onBack={onCloseStandaloneGoodsManagement}
    />
  );
}
