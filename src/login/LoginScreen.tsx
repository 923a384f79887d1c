import { useEffect, useState } from 'react';
import { Keyboard, Pressable, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { runOptionalCallback } from '../ui/handlers';
import { COLORS, RADIUS, SHADE, SHADOW, SPACE, TEXT, TOUCH } from '../ui/palette';
import { AgreementRow } from './AgreementRow';
import { LegalConsentModal } from './LegalConsentModal';
import { LoginButton } from './LoginButton';
import { LoginField } from './LoginField';
import { LoginPage } from './LoginPage';
import { createLoginModel, isLoginComplete, type LoginSuccessInfo } from './loginModel';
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

  const enter = async (attempt: Promise<LoginSuccessInfo | undefined>) => {
    const info = await attempt;
    if (info) runOptionalCallback(() => props.onLoginSuccess(info));
  };
  const pressLogin = () => {
    Keyboard.dismiss();
    return enter(model.pressLogin());
  };

  return (
    <>
      <LoginPage
        top={<Text style={styles.welcome}>欢迎回来</Text>}
        title="登录"
        subtitle="已有账号可直接登录；新商家将引导您完成入驻。"
      >
        <View style={styles.card}>
          <LoginField
            label="手机号"
            placeholder="请输入手机号"
            keyboardType="number-pad"
            autoComplete="tel"
            value={state.mobile}
            onChangeText={model.typeMobile}
          />
          <LoginField
            label="密码"
            placeholder="请输入密码"
            secureTextEntry
            autoComplete="current-password"
            textContentType="password"
            maxLength={32}
            value={state.password}
            onChangeText={model.typePassword}
          />
        </View>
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
        <View style={styles.links}>
          <Pressable accessibilityRole="link" onPress={props.onCaptchaLogin} style={styles.link}>
            <Text style={styles.linkText}>验证码登录</Text>
          </Pressable>
          <Pressable accessibilityRole="link" onPress={props.onForgotPassword} style={styles.link}>
            <Text style={styles.linkText}>忘记密码 ›</Text>
          </Pressable>
        </View>
        <RegisterCards
          onOpenShop={props.onOpenShop}
          onOpenServiceProvider={props.onOpenServiceProvider}
        />
      </LoginPage>
      <LegalConsentModal
        visible={state.consentShown}
        onDisagree={model.disagree}
        onAgree={() => enter(model.agreeAndLogIn())}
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
    color: '#0052D9',
    backgroundColor: '#E3EDFF',
    overflow: 'hidden',
  },
  card: {
    marginTop: SPACE.xl,
    marginBottom: SPACE.s,
    paddingHorizontal: SPACE.l,
    paddingTop: SPACE.xs,
    paddingBottom: SPACE.l,
    borderRadius: RADIUS.card,
    backgroundColor: SHADE.card,
    ...SHADOW,
  },
  links: { marginTop: SPACE.xs, flexDirection: 'row', justifyContent: 'space-between' },
  link: { minHeight: TOUCH, justifyContent: 'center' },
  linkText: { fontSize: TEXT.small, color: COLORS.textSecondary },
});
