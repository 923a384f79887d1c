import { StyleSheet } from 'react-native';
import { FlowButton, type FlowButtonProps } from '../../ui/onboardingKit/FlowButton';
import { SHOP_DECORATION } from './shopDecorationPalette';

type DecorationButtonProps = Pick<FlowButtonProps, 'title' | 'onPress' | 'disabled' | 'style'>;

/** Saves the page; meanwhile it says so and takes no press. */
export function DecorationPrimaryButton({
  title,
  loading = false,
  disabled = false,
  style,
  onPress,
}: DecorationButtonProps & { loading?: boolean }) {
  return (
    <FlowButton
      title={loading ? '保存中…' : title}
      disabled={disabled || loading}
      style={[styles.button, style]}
      onPress={onPress}
    />
  );
}

export function DecorationOutlineButton({ style, ...button }: DecorationButtonProps) {
  return <FlowButton {...button} variant="outline" style={[styles.button, style]} />;
}

const styles = StyleSheet.create({
  button: { height: 52, borderRadius: SHOP_DECORATION.radiusBtn },
});
