import { KeyboardAvoidingView, type ViewProps } from 'react-native';
import { useAndroidKeyboardScrollInset } from '../forms/keyboardHelpers';

/**
 * The ground of a dialog or sheet, which makes way for the phone's keyboard. By itself React Native's view
 * keeps room for the phone's bars once the keyboard has gone: a sheet would hang above the lower edge.
 */
export function AboveKeyboard(props: ViewProps) {
  const isKeyboardUp = useAndroidKeyboardScrollInset() > 0;
  return <KeyboardAvoidingView behavior="padding" enabled={isKeyboardUp} {...props} />;
}
