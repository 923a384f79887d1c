import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';
import { useStore } from 'zustand';
import { AlertHost } from '../ui/AlertHost';
import { AppErrorBoundary } from '../ui/AppErrorBoundary';
import { InAppWebViewHost } from '../ui/InAppWebViewHost';
import { IosStyleActionSheetHost } from '../ui/IosStyleActionSheetHost';
import { LayerGround } from '../ui/LayerGround';
import { ManagedStatusBar } from '../ui/ManagedStatusBar';
import { PermissionUsageModalHost } from '../ui/PermissionUsageModalHost';
import { NAV_HEADER_BACKGROUND } from '../ui/palette';
import { ToastHost } from '../ui/ToastHost';
import { TapGuard } from '../ui/tapGuard';
import { createAppModel } from './appModel';
import { type AppState, hasShellAccess, screensKeyOf } from './appState';
import { FlowSwitch } from './FlowSwitch';
import { PrivacyGate } from './PrivacyGate';

export function App() {
  const [app] = useState(createAppModel);
  const state = useStore(app.store);
  useEffect(() => app.start(), [app]);

  return (
    <SafeAreaProvider initialMetrics={initialWindowMetrics}>
      <TapGuard>
        <ManagedStatusBar {...statusBarOf(state)} />
        <LayerGround style={styles.screens}>
          <AppErrorBoundary key={screensKeyOf(state)}>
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

function statusBarOf(state: AppState) {
  return state.entryMode !== 'onboarding' && hasShellAccess(state)
    ? ({ barStyle: 'light-content', backgroundColor: NAV_HEADER_BACKGROUND } as const)
    : ({ barStyle: 'dark-content' } as const);
}

const styles = StyleSheet.create({
  screens: { flex: 1 },
});
