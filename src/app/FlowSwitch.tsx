import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { useStore } from 'zustand';
import { LoginScreen } from '../login/LoginScreen';
import { SmsLoginScreen } from '../login/SmsLoginScreen';
import { MessageCenterHost } from '../messaging/center/MessageCenterHost';
import { MerchantPushSync } from '../messaging/push/MerchantPushSync';
import { FailedView } from '../ui/FailedView';
import { LayerGround } from '../ui/layers/LayerGround';
import { layer } from '../ui/layers/layerOrder';
import { useLayerChange } from '../ui/layers/useLayerChange';
import { lazyNamed } from '../ui/lazyNamed';
import { useReturn } from '../ui/Place';
import { TextLink } from '../ui/TextLink';
import type { AppModel } from './appModel';
import { BootSpinner } from './BootSpinner';
import { openMerchantSchemeUrl } from './merchantScheme';
import { StandaloneFlows } from './StandaloneFlows';
import type { Hub } from './where';

/** Shows what belongs to where somebody stands. The shop's code is fetched while they still log in. */
export function FlowSwitch({ app }: { app: AppModel }) {
  const { where } = useStore(app.store);
  const isWaiting = where.at === 'waiting';
  useLayerChange('hub' in where && where.hub ? '开店进度' : where.at);
  useEffect(() => {
    if (!isWaiting) AppRoot.preload();
  }, [isWaiting]);
  const to = (at: 'login' | 'sms' | 'forgot' | 'guide') => () => app.go({ at });

  switch (where.at) {
    case 'waiting':
      return <BootSpinner label={where.label} />;
    case 'unanswered':
      return <Unanswered app={app} onOpenShop={to('guide')} />;
    case 'application':
      return (
        <>
          {where.resume && <MerchantPushSync />}
          <MerchantOnboardingFlow
            initialSettleTypeFromLogin={where.settleType}
            loggedInResume={where.resume}
            onClose={app.closeWizard}
            onCompleteToStoreProgress={app.completeWizard}
          />
        </>
      );
    case 'opening':
      return (
        <>
          <MerchantPushSync />
          <MessageCenterHost openAppLink={openMerchantSchemeUrl} />
          {where.flow ? (
            <StandaloneFlows open={[where.flow]} onClose={() => app.completeWizard(where.hub)} />
          ) : (
            <OpeningHub app={app} hub={where.hub} />
          )}
        </>
      );
    case 'shop':
      return (
        <>
          <MerchantPushSync />
          <MessageCenterHost openAppLink={openMerchantSchemeUrl} />
          <LayerGround aria-hidden={!!where.hub} style={styles.shell}>
            <AppRoot
              isCovered={!!where.hub}
              onLogout={app.logOut}
              onReopenStoreOpeningProgress={app.reopenStoreOpeningHub}
            />
          </LayerGround>
          {where.hub && (
            <LayerGround style={styles.hubOverShell}>
              <OpeningHub app={app} hub={where.hub} />
            </LayerGround>
          )}
        </>
      );
    case 'guide':
      return (
        <FreeShopGuideFlow onClose={to('login')} onStartOnboarding={() => app.openWizard(2)} />
      );
    case 'sms':
      return (
        <SmsLoginScreen
          onBack={to('login')}
          onLoginSuccess={app.logIn}
          onForgotPassword={to('forgot')}
        />
      );
    case 'forgot':
      return (
        <ForgotPasswordScreen
          onBack={to('login')}
          onSmsLogin={to('sms')}
          onPasswordLogin={to('login')}
        />
      );
    case 'login':
      return (
        <LoginScreen
          onLoginSuccess={app.logIn}
          onOpenShop={to('guide')}
          onOpenServiceProvider={() => app.openWizard(6)}
          onCaptchaLogin={to('sms')}
          onForgotPassword={to('forgot')}
        />
      );
  }
}

function Unanswered({ app, onOpenShop }: { app: AppModel; onOpenShop: () => void }) {
  useReturn(app.lookAgain);
  return (
    <FailedView
      title="暂时无法确认您的店铺"
      subtitle="请稍后重试，或检查网络"
      onRetry={app.lookAgain}
    >
      <TextLink label="重新登录" onPress={app.logOut} />
      <TextLink label="我要开店" onPress={onOpenShop} />
    </FailedView>
  );
}

function OpeningHub({ app, hub: { mp, source } }: { app: AppModel; hub: Hub }) {
  return (
    <StoreOpeningProgressScreen
      progressMp={mp}
      hubEntrySource={source}
      onEnterHome={app.leaveStoreOpeningHub}
    />
  );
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
