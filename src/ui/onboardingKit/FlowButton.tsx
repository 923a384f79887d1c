import { Pressable, type StyleProp, StyleSheet, Text, type ViewStyle } from 'react-native';
import { safeAsyncHandler } from '../handlers';
import { SHADE, SPACE, TEXT } from '../palette';
import { ONBOARDING } from './onboardingPalette';

export interface FlowButtonProps {
  title: string;
  onPress: () => unknown;
  variant?: 'primary' | 'outline';
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
  trailingArrow?: boolean;
}

export function FlowButton({
  title,
  onPress,
  variant = 'primary',
  disabled = false,
  style,
  trailingArrow = false,
}: FlowButtonProps) {
  const inkStyle = variant === 'primary' ? styles.primaryInk : styles.outlineInk;
  return (
    <Pressable
      style={({ pressed }) => [
        styles.button,
        variant === 'primary' ? styles.primary : styles.outline,
        pressed && styles.pressed,
        disabled && styles.disabled,
        style,
      ]}
      accessibilityRole="button"
      accessibilityLabel={title}
      accessibilityState={{ disabled }}
      disabled={disabled}
      onPress={safeAsyncHandler(onPress)}
    >
      <Text
        style={[styles.label, inkStyle]}
        numberOfLines={1}
        adjustsFontSizeToFit
        minimumFontScale={0.85}
      >
        {title}
      </Text>
      {trailingArrow && <Text style={[styles.arrow, inkStyle]}>→</Text>}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    height: 50,
    paddingHorizontal: SPACE.s,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: ONBOARDING.radiusM,
  },
  primary: { backgroundColor: ONBOARDING.primary },
  outline: {
    backgroundColor: ONBOARDING.card,
    borderWidth: 1.5,
    borderColor: ONBOARDING.primary,
  },
  pressed: { opacity: 0.8 },
  disabled: { opacity: 0.45 },
  label: { flexShrink: 1, fontSize: 16, fontWeight: '600' },
  arrow: { flexShrink: 0, marginLeft: 6, fontSize: TEXT.title },
  primaryInk: { color: SHADE.white },
  outlineInk: { color: ONBOARDING.primary },
});
