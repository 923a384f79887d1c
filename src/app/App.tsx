import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';
import { useStore } from 'zustand';
import { AppErrorBoundary } from '../ui/AppErrorBoundary';
import { AlertHost } from '../ui/layers/AlertHost';
import { IosStyleActionSheetHost } from '../ui/layers/IosStyleActionSheetHost';
import { LayerGround } from '../ui/layers/LayerGround';
import { TapGuard } from '../ui/layers/TapGuard';
import { ToastHost } from '../ui/layers/ToastHost';
import { useLayerChange } from '../ui/layers/useLayerChange';
import { ManagedStatusBar } from '../ui/ManagedStatusBar';
import { NAV_HEADER_BACKGROUND } from '../ui/palette';
import { PermissionUsageModalHost } from '../ui/permissions/PermissionUsageModalHost';
import { InAppWebViewHost } from '../ui/webPages/InAppWebViewHost';
import { createAppModel } from './appModel';
import { FlowSwitch } from './FlowSwitch';
import { PrivacyGate } from './PrivacyGate';

export function App() {
  const [app] = useState(createAppModel);
  const { where } = useStore(app.store);
  useEffect(() => app.start(), [app]);
  useLayerChange(`${where.at} ${'hub' in where && !!where.hub} ${'flow' in where}`);

  return (
    <SafeAreaProvider initialMetrics={initialWindowMetrics}>
      <TapGuard>
        <ManagedStatusBar {...(where.at === 'shop' ? IN_SHOP : ELSEWHERE)} />
        <LayerGround style={styles.screens}>
          <AppErrorBoundary key={where.at}>
            <FlowSwitch app={app} />
          </AppErrorBoundary>
        </LayerGround>
        <InAppWebViewHost />
        <IosStyleActionSheetHost />
        <PermissionUsageModalHost />
        <ToastHost />
        <PrivacyGate app={app} />
        <AlertHost />
      </TapGuard>
    </SafeAreaProvider>
  );
}

const IN_SHOP = { barStyle: 'light-content', backgroundColor: NAV_HEADER_BACKGROUND } as const;
const ELSEWHERE = { barStyle: 'dark-content' } as const;

const styles = StyleSheet.create({
  screens: { flex: 1 },
});
