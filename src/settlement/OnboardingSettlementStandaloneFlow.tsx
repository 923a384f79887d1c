import { useEffect, useState } from 'react';
import { useStore } from 'zustand';
import { useBackKey } from '../ui/androidHardwareBack';
import { Place, useReturn } from '../ui/Place';
import { SubPageView } from '../ui/SubPageView';
import { TabHome } from '../ui/TabPage';
import { OnboardingKuaiqianFormScreen } from './account/OnboardingKuaiqianFormScreen';
import { OnboardingKuaiqianIntroScreen } from './account/OnboardingKuaiqianIntroScreen';
import { OnboardingKuaiqianProgressScreen } from './account/OnboardingKuaiqianProgressScreen';
import type { SettledDay } from './daySettlement';
import { OnboardingSettlementHistoryScreen } from './OnboardingSettlementHistoryScreen';
import { OnboardingSettlementStatsScreen } from './OnboardingSettlementStatsScreen';
import { SAAS_CODE } from './resolveSettlementSysCode';
import { ShopSettleBalanceModal } from './ShopSettleBalanceModal';
import { createSettlementOverview } from './settlementOverview';

interface OnboardingSettlementStandaloneFlowProps {
  onCloseStandaloneSettlement: () => void;
}

/** The settlement task of the store-opening hub: what the shop earned, and how it is paid. */
export function OnboardingSettlementStandaloneFlow({
  onCloseStandaloneSettlement,
}: OnboardingSettlementStandaloneFlowProps) {
  return (
    <Place>
      <SettlementPages onClose={onCloseStandaloneSettlement} />
    </Place>
  );
}

function SettlementPages({ onClose }: { onClose: () => void }) {
  const [overview] = useState(createSettlementOverview);
  const sysCode = useStore(overview.store, ({ data }) => data?.sysCode);
  const [page, setPage] = useState<'history' | 'intro' | 'form' | 'progress'>();
  const [day, setDay] = useState<SettledDay>();
  useBackKey(onClose);
  useEffect(() => void overview.load(), [overview]);
  useReturn(() => void overview.load());

  function backToStats() {
    setPage(undefined);
    void overview.load();
  }

  return (
    <>
      <TabHome>
        <SubPageView title="结算统计" onBack={onClose}>
          <OnboardingSettlementStatsScreen
            overview={overview}
            onOpenDay={setDay}
            onOpenHistory={() => setPage('history')}
            onSupplementKuaiqian={() => setPage('intro')}
            onViewKuaiqianProgress={() => setPage('progress')}
          />
        </SubPageView>
      </TabHome>
      {page === 'history' && (
        <OnboardingSettlementHistoryScreen
          sysCode={sysCode}
          onBack={backToStats}
          onOpenDay={(date) => setDay({ mode: 'real', date })}
        />
      )}
      {page === 'intro' && (
        <OnboardingKuaiqianIntroScreen
          onBack={backToStats}
          onStartForm={() => setPage('form')}
          onViewProgress={() => setPage('progress')}
        />
      )}
      {page === 'form' && (
        <OnboardingKuaiqianFormScreen
          onBack={() => setPage('intro')}
          // Who has gone elsewhere meanwhile stays there.
          onSubmit={() => setPage((shown) => (shown === 'form' ? 'progress' : shown))}
        />
      )}
      {page === 'progress' && <OnboardingKuaiqianProgressScreen onBack={backToStats} />}
      {day && (
        <ShopSettleBalanceModal
          mode={day.mode}
          initialDate={day.date}
          sysCode={sysCode}
          isSaasShop={sysCode === SAAS_CODE}
          onClose={() => setDay(undefined)}
        />
      )}
    </>
  );
}
