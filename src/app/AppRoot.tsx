import { Fragment, type ReactNode, useEffect, useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStore } from 'zustand';
import { MineHomeScreen } from '../mine/MineHomeScreen';
import { OperationHomeScreen } from '../operation/OperationHomeScreen';
import { NotificationScreen } from '../orders/NotificationScreen';
import { NotifyProvider } from '../orders/NotifyProvider';
import { OrderListScreen } from '../orders/OrderListScreen';
import { PendingListScreen } from '../orders/PendingListScreen';
import type { HubSource } from '../session/navigationBus';
import { useBackKey } from '../ui/androidHardwareBack';
import { layer } from '../ui/layers/layerOrder';
import { Place } from '../ui/Place';
import { SHADE } from '../ui/palette';
import { SteadyView } from '../ui/SteadyView';
import { HomeMessageFabOverlay } from './HomeMessageFabOverlay';
import { listenToIncomingLinks } from './incomingLinks';
import { MainTabs } from './MainTabs';
import { openMerchantSchemeUrl } from './merchantScheme';
import { StandaloneFlows } from './StandaloneFlows';
import { createShellModel } from './shellModel';
import { tabBarTotalHeight } from './tabBarSizes';

interface AppRootProps {
  /** The store-opening hub lies over the shell: nothing here can be seen. */
  isCovered: boolean;
  onLogout: () => unknown;
  onReopenStoreOpeningProgress: (source?: HubSource) => void;
}

/** The main shell: the tabs, the layers over them, and the flows that take their place. */
export function AppRoot({ isCovered, onLogout, onReopenStoreOpeningProgress }: AppRootProps) {
  const [shell] = useState(createShellModel);
  const { visit, currentTab, takeCode, coveredTabs, openFlows } = useStore(shell.store);
  const { bottom } = useSafeAreaInsets();
  const { onCoveredChange } = shell;
  const subPageOpen = coveredTabs.includes(currentTab);

  useLayoutEffect(() => shell.start(), [shell]);
  useEffect(() => listenToIncomingLinks(openMerchantSchemeUrl), []);
  useBackKey(shell.pressBack, openFlows.length === 0);

  if (openFlows.length > 0) {
    return (
      <Place shown={!isCovered}>
        <StandaloneFlows
          open={openFlows}
          onClose={(flow) => {
            shell.closeFlow(flow);
            onReopenStoreOpeningProgress();
          }}
        />
      </Place>
    );
  }

  return (
    <Place shown={!isCovered}>
      <View style={styles.shell}>
        <Fragment key={visit}>
          <TabPane shown={currentTab === 'order'} onCoveredChange={onCoveredChange.order}>
            <OrderListScreen />
          </TabPane>
          <TabPane shown={currentTab === 'pending'} onCoveredChange={onCoveredChange.pending}>
            <PendingListScreen />
          </TabPane>
          <TabPane shown={currentTab === 'operation'} onCoveredChange={onCoveredChange.operation}>
            <OperationHomeScreen
              onOpenStoreOpeningProgress={() => onReopenStoreOpeningProgress('operation')}
            />
          </TabPane>
          <TabPane shown={currentTab === 'mine'} onCoveredChange={onCoveredChange.mine}>
            <MineHomeScreen onLogout={onLogout} />
          </TabPane>
        </Fragment>
        {currentTab === 'notification' && (
          <View style={[styles.mealReady, { bottom: subPageOpen ? 0 : tabBarTotalHeight(bottom) }]}>
            <Place onCoveredChange={onCoveredChange.notification}>
              <NotifyProvider takeCode={takeCode} setTakeCode={shell.setTakeCode}>
                <NotificationScreen />
              </NotifyProvider>
            </Place>
          </View>
        )}
        {!subPageOpen && <MainTabs currentTab={currentTab} onChange={shell.selectTab} />}
        {currentTab === 'order' && !subPageOpen && <HomeMessageFabOverlay />}
      </View>
    </Place>
  );
}

interface TabPaneProps {
  shown: boolean;
  onCoveredChange: (covered: boolean) => void;
  children: ReactNode;
}

/** Every tab stays mounted with all that it holds; the hidden ones lie below, out of reach. */
function TabPane({ shown, onCoveredChange, children }: TabPaneProps) {
  return (
    <Place shown={shown} onCoveredChange={onCoveredChange}>
      <SteadyView aria-hidden={!shown} style={[styles.pane, !shown && styles.hidden]}>
        {children}
      </SteadyView>
    </Place>
  );
}

const styles = StyleSheet.create({
  shell: { flex: 1, backgroundColor: SHADE.ground },
  pane: { ...StyleSheet.absoluteFill },
  hidden: { zIndex: -1, opacity: 0, pointerEvents: 'none' },
  mealReady: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    ...layer('mealReady'),
    pointerEvents: 'box-none',
  },
});
