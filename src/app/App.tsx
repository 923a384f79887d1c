import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';
import { useStore } from 'zustand';
import { AppErrorBoundary } from '../ui/AppErrorBoundary';
import { AlertHost } from '../ui/layers/AlertHost';
import { IosStyleActionSheetHost } from '../ui/layers/IosStyleActionSheetHost';
import { LayerGround } from '../ui/layers/LayerGround';
import { ToastHost } from '../ui/layers/ToastHost';
import { TapGuard, usePageChange } from '../ui/layers/tapGuard';
import { ManagedStatusBar } from '../ui/ManagedStatusBar';
import { NAV_HEADER_BACKGROUND } from '../ui/palette';
import { PermissionUsageModalHost } from '../ui/permissions/PermissionUsageModalHost';
import { InAppWebViewHost } from '../ui/webPages/InAppWebViewHost';
import { createAppModel } from './appModel';
import { type AppState, flowOf, hasShellAccess } from './appState';
import { FlowSwitch } from './FlowSwitch';
import { PrivacyGate } from './PrivacyGate';

export function App() {
  const [app] = useState(createAppModel);
  const state = useStore(app.store);
  useEffect(() => app.start(), [app]);
  usePageChange(`${flowOf(state)} ${state.hubOverlayVisible}`);

  return (
    <SafeAreaProvider initialMetrics={initialWindowMetrics}>
      <TapGuard>
        <ManagedStatusBar {...statusBarOf(state)} />
        <LayerGround style={styles.screens}>
          <AppErrorBoundary key={`${hasShellAccess(state)}`}>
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
