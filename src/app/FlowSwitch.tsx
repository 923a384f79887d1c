import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { useStore } from 'zustand';
import { LoginScreen } from '../login/LoginScreen';
import { SmsLoginScreen } from '../login/SmsLoginScreen';
import { MessageCenterHost } from '../messaging/center/MessageCenterHost';
import { MerchantPushSync } from '../messaging/push/MerchantPushSync';
import { LayerGround } from '../ui/layers/LayerGround';
import { layer } from '../ui/layers/layerOrder';
import { lazyNamed } from '../ui/lazyNamed';
import type { AppModel } from './appModel';
import { bootLabelOf, flowOf } from './appState';
import { BootSpinner } from './BootSpinner';
import { openMerchantSchemeUrl } from './merchantScheme';

/** Shows the flow that is the user's. The shell's code is fetched while they still log in. */
export function FlowSwitch({ app }: { app: AppModel }) {
  const state = useStore(app.store);
  const isStarting = flowOf(state) === 'boot';
  useEffect(() => {
    if (!isStarting) AppRoot.preload();
  }, [isStarting]);
  const showLogin = () => app.store.setState({ entryMode: 'login', loginPage: 'login' });
  const showSmsLogin = () => app.store.setState({ loginPage: 'sms' });
  const showForgotPassword = () => app.store.setState({ loginPage: 'forgot' });
  const hub = {
    progressMp: state.progressMp ?? undefined,
    onEnterHome: app.leaveStoreOpeningHub,
  };

  switch (flowOf(state)) {
    case 'boot':
      return <BootSpinner label={bootLabelOf(state) ?? '正在加载'} />;
    case 'resumedWizard':
      return (
        <>
          <MerchantPushSync />
          <MerchantOnboardingFlow
            initialSettleTypeFromLogin={null}
            loggedInResume={state.loggedInResume}
            onClose={app.closeWizard}
            onCompleteToStoreProgress={app.completeWizard}
          />
        </>
      );
    case 'hub':
      return (
        <>
          <MessageCenterHost openAppLink={openMerchantSchemeUrl} />
          <StoreOpeningProgressScreen key={state.hubVisitKey} {...hub} hubEntrySource="main" />
        </>
      );
    case 'wizard':
      return (
        <MerchantOnboardingFlow
          initialSettleTypeFromLogin={state.initialSettleType}
          loggedInResume={null}
          onClose={app.closeWizard}
          onCompleteToStoreProgress={app.completeWizard}
        />
      );
    case 'shell':
      return (
        <>
          <MerchantPushSync />
          <MessageCenterHost openAppLink={openMerchantSchemeUrl} />
          <LayerGround aria-hidden={state.hubOverlayVisible} style={styles.shell}>
            <AppRoot
              isCovered={state.hubOverlayVisible}
              onLogout={app.logOut}
              onReopenStoreOpeningProgress={app.reopenStoreOpeningHub}
            />
          </LayerGround>
          {state.hubOverlayVisible && (
            <LayerGround key={state.hubVisitKey} style={styles.hubOverShell}>
              <StoreOpeningProgressScreen {...hub} hubEntrySource={state.hubEntrySource} />
            </LayerGround>
          )}
        </>
      );
    case 'merchantGuide':
      return <FreeShopGuideFlow onClose={showLogin} onStartOnboarding={() => app.openWizard(2)} />;
    case 'sms':
      return (
        <SmsLoginScreen
          onBack={showLogin}
          onLoginSuccess={app.logIn}
          onForgotPassword={showForgotPassword}
        />
      );
    case 'forgot':
      return (
        <ForgotPasswordScreen
          onBack={showLogin}
          onSmsLogin={showSmsLogin}
          onPasswordLogin={showLogin}
        />
      );
    case 'login':
      return (
        <LoginScreen
          onLoginSuccess={app.logIn}
          onOpenShop={() => app.store.setState({ entryMode: 'merchantGuide' })}
          onOpenServiceProvider={() => app.openWizard(6)}
          onCaptchaLogin={showSmsLogin}
          onForgotPassword={showForgotPassword}
        />
      );
  }
}

const AppRoot = lazyNamed(() => import('./AppRoot'), 'AppRoot');

const MerchantOnboardingFlow = lazyNamed(
  () => import('../onboarding/MerchantOnboardingFlow'),
  'MerchantOnboardingFlow',
  ({ onClose }) => onClose,
);

const StoreOpeningProgressScreen = lazyNamed(
  () => import('../onboarding/opening/StoreOpeningProgressScreen'),
  'StoreOpeningProgressScreen',
  ({ onEnterHome }) => onEnterHome,
);

const FreeShopGuideFlow = lazyNamed(
  () => import('../login/guide/FreeShopGuideFlow'),
  'FreeShopGuideFlow',
  ({ onClose }) => onClose,
);

const ForgotPasswordScreen = lazyNamed(
  () => import('../login/ForgotPasswordScreen'),
  'ForgotPasswordScreen',
);

const styles = StyleSheet.create({
  shell: { flex: 1 },
  hubOverShell: { ...StyleSheet.absoluteFill, ...layer('openingHub') },
});
