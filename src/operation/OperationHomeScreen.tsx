import { Fragment, useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import { useStore } from 'zustand';
import { EmptyStateView } from '../ui/EmptyStateView';
import { FailedView } from '../ui/FailedView';
import { usePlace, useReturn } from '../ui/Place';
import { TabHome, TabPage } from '../ui/TabPage';
import { OperationHomePage } from './home/OperationHomePage';
import { createOperationTab, type OperationTab } from './operationTab';
import { PANELS } from './panels';
import { SettlementSheets } from './SettlementSheets';

interface OperationHomeScreenProps {
  onOpenStoreOpeningProgress?: () => void;
}

/** The operations tab: its home page, and over it the panel of the tool that was opened. */
export function OperationHomeScreen({ onOpenStoreOpeningProgress }: OperationHomeScreenProps) {
  const [tab] = useState(createOperationTab);
  const openProgress = useEffectEvent(() => onOpenStoreOpeningProgress?.());
  useLayoutEffect(() => tab.start(() => openProgress()), [tab]);
  const { isShown } = usePlace();
  useEffect(() => (isShown ? tab.followOrders() : undefined), [tab, isShown]);
  useReturn(tab.comeBack);

  return (
    <>
      <TabHome>
        <OperationHomePage tab={tab} />
      </TabHome>
      <Panel tab={tab} />
      <SettlementSheets tab={tab} />
    </>
  );
}

function Panel({ tab }: { tab: OperationTab }) {
  const { panelName, panel, hasPanelFailed } = useStore(tab.store);
  if (!panelName) return null;
  if (panel) return <Fragment key={panelName}>{panel.draw()}</Fragment>;
  return (
    <TabPage title={panelName} onBack={tab.closePanel}>
      {PANELS.has(panelName) &&
        (hasPanelFailed ? (
          <FailedView onRetry={() => tab.openPanel(panelName)} />
        ) : (
          <EmptyStateView loading />
        ))}
    </TabPage>
  );
}
