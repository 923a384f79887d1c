import { Pressable, StyleSheet, Text } from 'react-native';
import { safeAsyncHandler } from './handlers';
import { SHADE, SPACE, TEXT, TOUCH } from './palette';

interface BarButtonProps {
  label: string;
  accessibilityLabel?: string;
  accessibilityHint?: string;
  onPress: () => unknown;
}

/** A word in the blue bar that leads further: the `rightButton` of a page. */
export function BarButton({
  label,
  accessibilityLabel = label,
  accessibilityHint,
  onPress,
}: BarButtonProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel}
      accessibilityHint={accessibilityHint}
      onPress={safeAsyncHandler(onPress)}
      style={({ pressed }) => [styles.button, pressed && styles.pressed]}
    >
      <Text numberOfLines={1} style={styles.label}>
        {label}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    minWidth: TOUCH,
    height: TOUCH,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: SPACE.s,
  },
  pressed: { opacity: 0.7 },
  label: { color: SHADE.white, fontSize: TEXT.body, fontWeight: '600' },
});
