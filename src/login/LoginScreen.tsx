import { useEffect, useState } from 'react';
import { Keyboard, StyleSheet, Text } from 'react-native';
import { useStore } from 'zustand';
import { safeAsyncHandler } from '../ui/handlers';
import { LOGIN_BLUE, LOGIN_BLUE_GROUND, RADIUS, SPACE, TEXT } from '../ui/palette';
import { AgreementRow } from './AgreementRow';
import { LegalConsentModal } from './LegalConsentModal';
import { LoginButton } from './LoginButton';
import { LoginCard } from './LoginCard';
import { LoginField } from './LoginField';
import { LoginLinks } from './LoginLinks';
import { LoginPage } from './LoginPage';
import { createLoginModel, isLoginComplete, type LoginSuccessInfo } from './loginModel';
import { MobileField } from './MobileField';
import { RegisterCards } from './RegisterCards';

interface LoginScreenProps {
  onLoginSuccess: (info: LoginSuccessInfo) => unknown;
  onOpenShop: () => unknown;
  onOpenServiceProvider: () => unknown;
  onCaptchaLogin: () => void;
  onForgotPassword: () => void;
}

export function LoginScreen(props: LoginScreenProps) {
  const [model] = useState(createLoginModel);
  const state = useStore(model.store);
  useEffect(() => model.start(), [model]);

  const pressLogin = () => {
    Keyboard.dismiss();
    return model.pressLogin(props.onLoginSuccess);
  };

  return (
    <>
      <LoginPage
        top={<Text style={styles.welcome}>欢迎回来</Text>}
        title="登录"
        subtitle="已有账号可直接登录；新商家请点「我要开店」，按步骤完成入驻。"
      >
        <LoginCard>
          <MobileField value={state.mobile} onChangeText={model.typeMobile} />
          <LoginField
            label="密码"
            placeholder="请输入密码"
            secureTextEntry
            autoComplete="current-password"
            textContentType="password"
            maxLength={32}
            value={state.password}
            onChangeText={model.typePassword}
            onSubmitEditing={safeAsyncHandler(pressLogin)}
          />
        </LoginCard>
        <AgreementRow
          agreed={state.agreed}
          onToggle={model.toggleAgreed}
          onOpenUserAgreement={() => model.readFromPage('userAgreement')}
          onOpenPrivacyPolicy={() => model.readFromPage('privacyPolicy')}
        />
        <LoginButton
          text={state.busy ? '登录中...' : '登录 →'}
          accessibilityLabel={state.busy ? '登录，加载中' : '登录'}
          ready={isLoginComplete(state)}
          busy={state.busy}
          onPress={pressLogin}
        />
        <LoginLinks
          left={{ text: '验证码登录', onPress: props.onCaptchaLogin }}
          right={{ text: '忘记密码', onPress: props.onForgotPassword }}
        />
        <RegisterCards
          onOpenShop={props.onOpenShop}
          onOpenServiceProvider={props.onOpenServiceProvider}
        />
      </LoginPage>
      <LegalConsentModal
        visible={state.consentShown}
        onDisagree={model.disagree}
        onAgree={() => model.agreeAndLogIn(props.onLoginSuccess)}
        onOpenUserAgreement={() => model.readFromConsent('userAgreement')}
        onOpenPrivacyPolicy={() => model.readFromConsent('privacyPolicy')}
      />
    </>
  );
}

const styles = StyleSheet.create({
  welcome: {
    alignSelf: 'flex-start',
    paddingHorizontal: SPACE.m,
    paddingVertical: SPACE.xs,
    borderRadius: RADIUS.round,
    fontSize: TEXT.small,
    fontWeight: '600',
    color: LOGIN_BLUE,
    backgroundColor: LOGIN_BLUE_GROUND,
    overflow: 'hidden',
  },
});
