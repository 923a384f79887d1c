import {
  ActivityIndicator,
  Pressable,
  type PressableProps,
  type StyleProp,
  StyleSheet,
  Text,
  type ViewStyle,
} from 'react-native';
import { safeAsyncHandler } from './handlers';
import { COLORS, SHADE, SPACE, TEXT } from './palette';

interface PrimaryButtonProps extends Omit<PressableProps, 'onPress' | 'style' | 'children'> {
  label: string;
  onPress: () => unknown;
  look?: 'filled' | 'outlined';
  /** Shows a spinner and takes no press. */
  busy?: boolean;
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
}

/** What can be done next on a page. */
export function PrimaryButton({
  label,
  onPress,
  look = 'filled',
  busy = false,
  disabled = false,
  style,
  ...rest
}: PrimaryButtonProps) {
  const ink = look === 'filled' ? SHADE.white : COLORS.primary;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityState={{ busy, disabled: disabled || busy }}
      {...rest}
      disabled={disabled || busy}
      onPress={safeAsyncHandler(onPress)}
      style={({ pressed }) => [
        styles.button,
        look === 'filled' ? styles.filled : styles.outlined,
        pressed && styles.pressed,
        disabled && styles.disabled,
        style,
      ]}
    >
      {busy && <ActivityIndicator color={ink} />}
      <Text style={[styles.label, { color: ink }]}>{label}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    minHeight: 48,
    borderRadius: 24,
    paddingHorizontal: SPACE.xl,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACE.s,
  },
  filled: { backgroundColor: COLORS.primary },
  outlined: { borderWidth: 1, borderColor: COLORS.primary },
  pressed: { opacity: 0.8 },
  disabled: { opacity: 0.45 },
  label: { fontSize: TEXT.title, fontWeight: '700' },
});
