import { Pressable, StyleSheet, Text, View } from 'react-native';
import { COLORS, INK, RADIUS, TEXT, TOUCH } from './palette';

interface StepButtonProps {
  sign: '-' | '+';
  label: string;
  disabled: boolean;
  onPress: () => void;
}

/** One of the two buttons beside a number: one less, or one more. */
export function StepButton({ sign, label, disabled, onPress }: StepButtonProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityState={{ disabled }}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [styles.area, (disabled || pressed) && styles.faint]}
    >
      <View style={styles.face}>
        <Text style={styles.sign}>{sign === '-' ? '－' : '＋'}</Text>
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  area: { width: TOUCH, height: TOUCH, alignItems: 'center', justifyContent: 'center' },
  faint: { opacity: 0.5 },
  face: {
    width: 32,
    height: 28,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: COLORS.border,
    borderRadius: RADIUS.small,
  },
  sign: { color: INK.text, fontSize: TEXT.body },
});
