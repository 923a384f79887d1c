import { lazy, type ReactNode, Suspense } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { LoginScreen } from '../login/LoginScreen';
import { MerchantPushSync } from '../messaging/MerchantPushSync';
import { MessageCenterHost } from '../messaging/MessageCenterHost';
import { SteadyView } from '../ui/SteadyView';
import { quietly } from '../util/quietly';
import type { AppModel } from './appModel';
import { bootLabelOf, flowOf } from './appState';
import { BootSpinner } from './BootSpinner';

/** Shows the flow that is the user's. What comes after the login loads when it is first shown. */
export function FlowSwitch({ app }: { app: AppModel }) {
  const state = useStore(app.store);
  const showLogin = () => app.store.setState({ entryMode: 'login', loginPage: 'login' });
  const showSmsLogin = () => app.store.setState({ loginPage: 'sms' });
  const showForgotPassword = () => app.store.setState({ loginPage: 'forgot' });
  const hub = {
    hubVisitKey: state.hubVisitKey,
    progressMp: state.progressMp ?? undefined,
    onEnterHome: () => quietly(app.leaveStoreOpeningHub),
  };

  switch (flowOf(state)) {
    case 'boot':
      return <BootSpinner label={bootLabelOf(state) ?? '正在加载'} />;
    case 'resumedWizard':
      return (
        <>
          <MerchantPushSync />
          <Loading>
            <MerchantOnboardingFlow
              initialSettleTypeFromLogin={null}
              loggedInResume={state.loggedInResume}
              onClose={app.closeWizard}
              onCompleteToStoreProgress={app.completeWizard}
            />
          </Loading>
        </>
      );
    case 'hub':
      return (
        <>
          <MessageCenterHost />
          <Loading>
            <StoreOpeningProgressScreen {...hub} hubEntrySource="main" />
          </Loading>
        </>
      );
    case 'wizard':
      return (
        <Loading>
          <MerchantOnboardingFlow
            initialSettleTypeFromLogin={state.initialSettleType}
            loggedInResume={null}
            onClose={app.closeWizard}
            onCompleteToStoreProgress={app.completeWizard}
          />
        </Loading>
      );
    case 'shell':
      return (
        <>
          <MerchantPushSync />
          <MessageCenterHost />
          <SteadyView aria-hidden={state.hubOverlayVisible} style={styles.shell}>
            <Loading>
              <AppRoot
                onLogout={app.logOut}
                onReopenStoreOpeningProgress={app.reopenStoreOpeningHub}
              />
            </Loading>
          </SteadyView>
          {state.hubOverlayVisible && (
            <View key={state.hubVisitKey} style={styles.hubOverShell}>
              <Loading>
                <StoreOpeningProgressScreen {...hub} hubEntrySource={state.hubEntrySource} />
              </Loading>
            </View>
          )}
        </>
      );
    case 'merchantGuide':
      return (
        <Loading>
          <FreeShopGuideFlow onClose={showLogin} onStartOnboarding={() => app.openWizard(2)} />
        </Loading>
      );
    case 'sms':
      return (
        <Loading>
          <SmsLoginScreen
            onBack={showLogin}
            onLoginSuccess={app.logIn}
            onForgotPassword={showForgotPassword}
          />
        </Loading>
      );
    case 'forgot':
      return (
        <Loading>
          <ForgotPasswordScreen
            onBack={showLogin}
            onSmsLogin={showSmsLogin}
            onPasswordLogin={showLogin}
          />
        </Loading>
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

function Loading({ children }: { children: ReactNode }) {
  return <Suspense fallback={<BootSpinner label="正在加载" />}>{children}</Suspense>;
}

const AppRoot = lazy(async () => ({ default: (await import('./AppRoot')).AppRoot }));

const MerchantOnboardingFlow = lazy(async () => {
  const flow = await import('../onboarding/MerchantOnboardingFlow');
  return { default: flow.MerchantOnboardingFlow };
});

const StoreOpeningProgressScreen = lazy(async () => {
  const screen = await import('../onboarding/StoreOpeningProgressScreen');
  return { default: screen.StoreOpeningProgressScreen };
});

const FreeShopGuideFlow = lazy(async () => {
  const flow = await import('../login/guide/FreeShopGuideFlow');
  return { default: flow.FreeShopGuideFlow };
});

const SmsLoginScreen = lazy(async () => {
  const screen = await import('../login/SmsLoginScreen');
  return { default: screen.SmsLoginScreen };
});

const ForgotPasswordScreen = lazy(async () => {
  const screen = await import('../login/ForgotPasswordScreen');
  return { default: screen.ForgotPasswordScreen };
});

const styles = StyleSheet.create({
  shell: { flex: 1 },
  hubOverShell: { ...StyleSheet.absoluteFill, zIndex: 5000, elevation: 5000 },
});
