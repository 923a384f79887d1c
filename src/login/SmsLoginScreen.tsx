import { useEffect, useState } from 'react';
import { Keyboard } from 'react-native';
import { useStore } from 'zustand';
import { loginBySms } from '../api/accounts/account';
import { showTip } from '../ui/dialogs';
import { AgreementRow } from './AgreementRow';
import { CaptchaDialogs } from './CaptchaDialogs';
import { LoginBackRow } from './LoginBackRow';
import { LoginButton } from './LoginButton';
import { LoginCard } from './LoginCard';
import { LoginLinks } from './LoginLinks';
import { LoginPage } from './LoginPage';
import { readPrivacyPolicy, readUserAgreement } from './legalPages';
import type { LoginSuccessInfo } from './loginModel';
import { SmsFormFields } from './SmsFormFields';
import { createSmsFormModel, hasMobileAndCode } from './smsFormModel';

interface SmsLoginScreenProps {
  onBack: () => void;
  onLoginSuccess: (info: LoginSuccessInfo) => Promise<void>;
  onForgotPassword: () => void;
}

export function SmsLoginScreen({ onBack, onLoginSuccess, onForgotPassword }: SmsLoginScreenProps) {
  const [form] = useState(createSmsFormModel);
  const [agreed, setAgreed] = useState(false);
  const state = useStore(form.store);
  useEffect(() => form.start(), [form]);

  const sendCode = () => {
    Keyboard.dismiss();
    if (agreed) return form.checkCode.request();
    showTip('提示', '请先阅读并勾选同意《禾嘉乐用户服务协议》和《禾嘉乐店宜通隐私政策》');
  };
  const logIn = () => {
    Keyboard.dismiss();
    return form.submit({
      send: loginBySms,
      onSuccess: (phone, smsCode) => onLoginSuccess({ phone, smsCode }),
      onRefused: (reason) => showTip('登录失败', reason || '请检查验证码'),
    });
  };

  const isComplete = agreed && hasMobileAndCode(state);
  return (
    <>
      <LoginPage
        top={<LoginBackRow text="密码登录" accessibilityLabel="返回密码登录" onPress={onBack} />}
        title="验证码登录"
        subtitle="使用手机号与短信验证码登录商户端"
      >
        <LoginCard>
          <SmsFormFields
            form={form}
            onSendCode={sendCode}
            onEnter={isComplete ? logIn : undefined}
          />
        </LoginCard>
        <AgreementRow
          agreed={agreed}
          onToggle={() => setAgreed(!agreed)}
          onOpenUserAgreement={readUserAgreement}
          onOpenPrivacyPolicy={readPrivacyPolicy}
        />
        <LoginButton
          text={state.busy ? '登录中...' : '登录'}
          accessibilityLabel={state.busy ? '登录加载中' : '登录'}
          ready={isComplete}
          busy={state.busy}
          onPress={logIn}
        />
        <LoginLinks
          left={{ text: '密码登录', onPress: onBack }}
          right={{ text: '忘记密码', onPress: onForgotPassword }}
        />
      </LoginPage>
      <CaptchaDialogs checkCode={form.checkCode} />
    </>
  );
}
