import { Pressable, StyleSheet, Text } from 'react-native';
import { safeAsyncHandler } from '../../ui/handlers';
import { COLORS, RADIUS, SHADE, SPACE, TEXT, TOUCH } from '../../ui/palette';

interface ReviewButtonProps {
  title: string;
  onPress: () => unknown;
  look?: 'filled' | 'outlined' | 'text';
  disabled?: boolean;
  accessibilityLabel?: string;
  accessibilityHint?: string;
}

/** One of the choices that stand side by side on the pages of a refund review. */
export function ReviewButton({
  title,
  onPress,
  look = 'outlined',
  disabled = false,
  ...spoken
}: ReviewButtonProps) {
  return (
    <Pressable
      accessibilityRole="button"
      {...spoken}
      disabled={disabled}
      onPress={safeAsyncHandler(onPress)}
      style={({ pressed }) => [
        styles.button,
        styles[look],
        pressed && styles.pressed,
        disabled && styles.disabled,
      ]}
    >
      <Text style={[styles.title, titleStyles[look]]}>{title}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    flex: 1,
    minHeight: TOUCH,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: SPACE.xs,
    borderRadius: RADIUS.small,
  },
  filled: { backgroundColor: COLORS.primary },
  outlined: { borderWidth: 1, borderColor: COLORS.border, backgroundColor: SHADE.white },
  text: {},
  pressed: { opacity: 0.6 },
  disabled: { opacity: 0.45 },
  title: { fontSize: 14, textAlign: 'center' },
});

const titleStyles = StyleSheet.create({
  filled: { color: SHADE.white, fontWeight: '600' },
  outlined: { color: COLORS.textSecondary },
  text: { color: '#007AFF', fontSize: TEXT.title },
});
