import { useEffect, useEffectEvent, useState } from 'react';
import { Keyboard, StyleSheet, Text } from 'react-native';
import { useStore } from 'zustand';
import { resetPasswordBySms } from '../api/accounts/account';
import { showRefusal } from '../ui/dialogs';
import { SPACE, TEXT } from '../ui/palette';
import { showToast } from '../ui/toast';
import { CaptchaDialogs } from './CaptchaDialogs';
import { LoginBackRow } from './LoginBackRow';
import { LoginButton } from './LoginButton';
import { LoginCard } from './LoginCard';
import { LoginField } from './LoginField';
import { LoginLinks } from './LoginLinks';
import { LoginPage } from './LoginPage';
import { SmsFormFields } from './SmsFormFields';
import { createSmsFormModel, hasMobileAndCode } from './smsFormModel';

interface ForgotPasswordScreenProps {
  onBack: () => void;
  onSmsLogin: () => void;
  onPasswordLogin: () => void;
}

/** Leaves time to read that it worked. */
const STAY_AFTER_RESET = 2000;

export function ForgotPasswordScreen(props: ForgotPasswordScreenProps) {
  const [form] = useState(createSmsFormModel);
  const [newPassword, setNewPassword] = useState('');
  const [repeated, setRepeated] = useState('');
  const [isReset, setIsReset] = useState(false);
  const state = useStore(form.store);
  useEffect(() => form.start(), [form]);

  const leave = useEffectEvent(props.onPasswordLogin);
  useEffect(() => {
    if (!isReset) return;
    const timer = setTimeout(() => leave(), STAY_AFTER_RESET);
    return () => clearTimeout(timer);
  }, [isReset]);

  const sendCode = () => {
    Keyboard.dismiss();
    return form.checkCode.request();
  };
  const resetPassword = () => {
    Keyboard.dismiss();
    return form.submit({
      send: (mp, captcha) => resetPasswordBySms({ mp, captcha, newPassword }),
      onSuccess() {
        showToast('密码重置成功');
        setIsReset(true);
      },
      onRefused: (reason) => showRefusal('重置失败', reason),
    });
  };

  const differs = !!newPassword && !!repeated && newPassword !== repeated;
  const isComplete =
    !isReset && hasMobileAndCode(state) && newPassword.length >= 6 && repeated === newPassword;
  return (
    <>
      <LoginPage
        top={<LoginBackRow text="返回" accessibilityLabel="返回" onPress={props.onBack} />}
        title="忘记密码"
        subtitle="通过手机验证码设置新密码"
      >
        <LoginCard>
          <SmsFormFields form={form} onSendCode={sendCode} />
          <LoginField
            label="新密码"
            placeholder="至少 6 位"
            {...NEW_PASSWORD}
            value={newPassword}
            onChangeText={setNewPassword}
          />
          <LoginField
            label="确认新密码"
            placeholder="再次输入新密码"
            {...NEW_PASSWORD}
            value={repeated}
            onChangeText={setRepeated}
            onSubmitEditing={isComplete ? resetPassword : undefined}
          />
        </LoginCard>
        <Text accessibilityLiveRegion="polite" style={styles.hint}>
          {differs && '两次输入的密码不一致'}
        </Text>
        <LoginButton
          text={state.busy ? '提交中...' : '确认重置'}
          accessibilityLabel={state.busy ? '提交中' : '确认重置'}
          ready={isComplete}
          busy={state.busy}
          onPress={resetPassword}
        />
        <LoginLinks
          left={{ text: '验证码登录', onPress: props.onSmsLogin }}
          right={{ text: '密码登录', onPress: props.onPasswordLogin }}
        />
      </LoginPage>
      <CaptchaDialogs checkCode={form.checkCode} />
    </>
  );
}

const NEW_PASSWORD = {
  secureTextEntry: true,
  autoComplete: 'new-password',
  textContentType: 'newPassword',
  maxLength: 32,
} as const;

const styles = StyleSheet.create({
  // Keeps its place while it is empty: the button does not jump under the finger.
  hint: {
    minHeight: 20,
    marginBottom: SPACE.s,
    fontSize: TEXT.small,
    lineHeight: 20,
    color: '#E54545',
  },
});
