import { useEffect, useEffectEvent, useState } from 'react';
import { useStore } from 'zustand';
import { createLoad } from '../records/load';
import { useBackKey } from '../ui/androidHardwareBack';
import { Place, useReturn } from '../ui/Place';
import { createPages, PageStack, type PlainPage } from '../ui/pages';
import { SubPageView } from '../ui/SubPageView';
import { TabHome } from '../ui/TabPage';
import { readKuaiqianProgress } from './account/kuaiqianProgress';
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

type SettlementPage =
  PlainPage<'history' | 'intro' | 'form' | 'progress'> | { name: 'day'; day: SettledDay };

function SettlementPages({ onClose }: { onClose: () => void }) {
  const [overview] = useState(createSettlementOverview);
  const [progress] = useState(() => createLoad(readKuaiqianProgress));
  const [pages] = useState(() => createPages<SettlementPage>());
  const sysCode = useStore(overview.store, ({ data }) => data?.sysCode);
  useBackKey(onClose);

  const load = () => void Promise.all([overview.load(), progress.load()]);
  const loadAgain = useEffectEvent(load);
  useEffect(() => {
    loadAgain();
    return pages.store.subscribe((open) => open.length === 0 && loadAgain());
  }, [pages]);
  useReturn(load);

  return (
    <>
      <TabHome>
        <SubPageView title="结算统计" onBack={onClose}>
          <OnboardingSettlementStatsScreen
            overview={overview}
            progress={progress}
            onOpenDay={(day) => pages.open({ name: 'day', day })}
            onOpenHistory={() => pages.open({ name: 'history' })}
            onSupplementKuaiqian={() => pages.open({ name: 'intro' })}
            onViewKuaiqianProgress={() => pages.open({ name: 'progress' })}
          />
        </SubPageView>
      </TabHome>
      <PageStack
        pages={pages}
        views={{
          history: (_, way) => (
            <OnboardingSettlementHistoryScreen
              sysCode={sysCode}
              onBack={way.back}
              onOpenDay={(date) => way.open({ name: 'day', day: { mode: 'real', date } })}
            />
          ),
          intro: (_, way) => (
            <OnboardingKuaiqianIntroScreen
              onBack={way.back}
              onStartForm={() => way.open({ name: 'form' })}
              onViewProgress={() => way.replace({ name: 'progress' })}
            />
          ),
          form: (_, way) => (
            <OnboardingKuaiqianFormScreen
              onBack={way.back}
              onSubmit={() => way.show({ name: 'progress' })}
            />
          ),
          progress: (_, way) => <OnboardingKuaiqianProgressScreen onBack={way.back} />,
          day: ({ day }, way) => (
            <ShopSettleBalanceModal
              mode={day.mode}
              initialDate={day.date}
              sysCode={sysCode}
              isSaasShop={sysCode === SAAS_CODE}
              onClose={way.back}
            />
          ),
        }}
      />
    </>
  );
}
