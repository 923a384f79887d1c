import { useEffect } from 'react';
import type { Load } from '../../records/load';
import type { FiguresLook } from '../../settlement/figuresLook';
import { SettlementFigures } from '../../settlement/SettlementFigures';
import { settleHistoryDateToDash } from '../../settlement/settleDays';
import { formatSettleMoney2 } from '../../settlement/settleMoney';
import {
  createSettlementOverview,
  type SettlementOverview,
} from '../../settlement/settlementOverview';
import { useAccountRoles } from '../../shop/account';
import { useReturn } from '../../ui/Place';
import { TabPage } from '../../ui/TabPage';
import { operationPanel, type PanelPageProps } from '../operationPanel';

export const panel = operationPanel({
  create: createSettlementOverview,
  pages: { main: SettlementPage },
});

const LOOK: FiguresLook = {
  income: formatSettleMoney2,
  sales: (amount = '0') => amount,
  today: (day) => day,
  day: settleHistoryDateToDash,
  range: (start, end) => `${start}-${end}`,
  noWeek: '暂无近一周汇总，请下拉刷新或稍后重试',
};

/** 结算统计 */
function SettlementPage({ model, panel: way }: PanelPageProps<Load<SettlementOverview>>) {
  const { businessCode } = useAccountRoles();
  // biome-ignore lint/correctness/useExhaustiveDependencies: Another code means other figures.
  useEffect(() => void model.load(), [model, businessCode]);
  useReturn(() => void model.load());
  return (
    <TabPage title="结算统计" onBack={way.back}>
      <SettlementFigures
        overview={model}
        look={LOOK}
        onOpenDay={way.tab.openDaySettlement}
        onOpenHistory={way.tab.openSettlementHistory}
      />
    </TabPage>
  );
}
