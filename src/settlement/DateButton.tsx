import { Image, Pressable, StyleSheet, Text } from 'react-native';
import { imageSourceMap } from '../ui/images';
import { INK, SPACE, TEXT, TOUCH } from '../ui/palette';

interface DateButtonProps {
  text: string;
  label: string;
  /** Says at the end of the row what a press does. */
  hint?: string;
  /** Small ones stand side by side. */
  size?: 'large' | 'small';
  onPress: () => void;
}

/** Says for which day or month the figures below are, and leads to another. */
export function DateButton({ text, label, hint, size = 'large', onPress }: DateButtonProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityValue={label.includes(text) ? undefined : { text }}
      onPress={onPress}
      style={({ pressed }) => [
        styles.button,
        styles[size],
        hint && styles.wide,
        pressed && styles.pressed,
      ]}
    >
      <Text style={[styles.text, size === 'small' && styles.smallText]}>{text}</Text>
      {hint ? (
        <Text style={styles.hint}>{hint}</Text>
      ) : (
        <Image source={imageSourceMap.balance_info_down} style={styles.arrow} />
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    alignSelf: 'flex-start',
    minHeight: TOUCH,
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.xs,
  },
  large: { paddingHorizontal: SPACE.m },
  small: { gap: 2 },
  wide: { alignSelf: 'stretch', justifyContent: 'space-between' },
  pressed: { opacity: 0.7 },
  hint: { fontSize: TEXT.small, color: INK.link },
  text: {
    fontSize: TEXT.body,
    fontWeight: '600',
    color: INK.text,
    fontVariant: ['tabular-nums'],
  },
  smallText: { fontSize: TEXT.small, fontWeight: '400' },
  arrow: { width: 14, height: 14 },
});
