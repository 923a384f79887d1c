import { Pressable, StyleSheet, Text } from 'react-native';
import { safeAsyncHandler } from './handlers';
import { INK, TEXT, TOUCH } from './palette';

interface TextLinkProps {
  label: string;
  /** A link brings something from elsewhere. */
  accessibilityRole?: 'button' | 'link';
  accessibilityLabel?: string;
  accessibilityHint?: string;
  /** Blue, unless it does something of another kind. */
  color?: string;
  disabled?: boolean;
  onPress: () => unknown;
}

/** A word beside a heading that does something. */
export function TextLink({
  label,
  accessibilityRole = 'button',
  accessibilityLabel = label,
  accessibilityHint,
  color = INK.link,
  disabled = false,
  onPress,
}: TextLinkProps) {
  return (
    <Pressable
      accessibilityRole={accessibilityRole}
      accessibilityLabel={accessibilityLabel}
      accessibilityHint={accessibilityHint}
      accessibilityState={{ disabled }}
      disabled={disabled}
      onPress={safeAsyncHandler(onPress)}
      style={({ pressed }) => [styles.link, (pressed || disabled) && styles.faint]}
    >
      <Text style={[styles.text, { color }]}>{label}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  /** A short word ends where the row does; what can be pressed reaches further to its left. */
  link: { minWidth: TOUCH, height: TOUCH, alignItems: 'flex-end', justifyContent: 'center' },
  text: { fontSize: TEXT.small },
  faint: { opacity: 0.5 },
});
