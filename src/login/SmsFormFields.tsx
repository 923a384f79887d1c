import { useStore } from 'zustand';
import { LoginField } from './LoginField';
import { MobileField } from './MobileField';
import { SendCodeButton } from './SendCodeButton';
import type { SmsFormModel } from './smsFormModel';
import { isWholeMobile } from './typedMobile';

interface SmsFormFieldsProps {
  form: SmsFormModel;
  onSendCode: () => unknown;
  /** The enter key was pressed after the code. */
  onEnter?: () => unknown;
}

/** The mobile and the code that was sent to it. */
export function SmsFormFields({ form, onSendCode, onEnter }: SmsFormFieldsProps) {
  const state = useStore(form.store);
  return (
    <>
      <MobileField value={state.mobile} onChangeText={form.typeMobile} />
      <LoginField
        label="验证码"
        placeholder="请输入验证码"
        keyboardType="number-pad"
        autoComplete="one-time-code"
        maxLength={8}
        value={state.code}
        onChangeText={form.typeCode}
        onSubmitEditing={onEnter}
      >
        <SendCodeButton
          checkCode={form.checkCode}
          ready={isWholeMobile(state.mobile)}
          onPress={onSendCode}
        />
      </LoginField>
    </>
  );
}
