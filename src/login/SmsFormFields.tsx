import { useStore } from 'zustand';
import { LoginField } from './LoginField';
import { SendCodeButton } from './SendCodeButton';
import { hasWholeMobile, type SmsFormModel } from './smsFormModel';

interface SmsFormFieldsProps {
  form: SmsFormModel;
  onSendCode: () => unknown;
}

/** The mobile and the code that was sent to it. */
export function SmsFormFields({ form, onSendCode }: SmsFormFieldsProps) {
  const state = useStore(form.store);
  return (
    <>
      <LoginField
        label="手机号"
        placeholder="请输入手机号"
        keyboardType="number-pad"
        autoComplete="tel"
        value={state.mobile}
        onChangeText={form.typeMobile}
      />
      <LoginField
        label="验证码"
        placeholder="请输入验证码"
        keyboardType="number-pad"
        autoComplete="one-time-code"
        maxLength={8}
        value={state.code}
        onChangeText={form.typeCode}
      >
        <SendCodeButton
          checkCode={form.checkCode}
          ready={hasWholeMobile(state)}
          onPress={onSendCode}
        />
      </LoginField>
    </>
  );
}
