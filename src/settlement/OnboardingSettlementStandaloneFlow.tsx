import { ComingPage } from '../ui/ComingPage';

interface OnboardingSettlementStandaloneFlowProps {
  onCloseStandaloneSettlement: () => void;
  onSubPageChange: (open: boolean) => void;
}

/** The settlement task of the store-opening hub. */
export function OnboardingSettlementStandaloneFlow({
  onCloseStandaloneSettlement,
  onSubPageChange,
}: OnboardingSettlementStandaloneFlowProps) {
  return (
    <ComingPage
      title="结算管理"
      subtitle="收款账户将在这里开通"
      onBack={onCloseStandaloneSettlement}
      onSubPageChange={onSubPageChange}
    />
  );
}
