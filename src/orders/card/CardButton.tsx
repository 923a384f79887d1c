import { ActivityIndicator, Pressable, StyleSheet, Text } from 'react-native';
import { COLORS, SHADE } from '../../ui/palette';
import { orderListItemCardStyles as styles, TAG_COLORS } from './orderListItemCardStyles';

const CARD_BUTTON_COLORS = {
  print: COLORS.primary,
  cancel: '#349BD5',
  step: TAG_COLORS.dineIn,
} as const;

interface CardButtonProps {
  title: string;
  /** What is spoken, with the order's number: many cards carry the same buttons. */
  label: string;
  hint: string;
  kind: keyof typeof CARD_BUTTON_COLORS;
  disabled?: boolean;
  /** What it does is under way: it shows that, and takes no press. */
  busy?: boolean;
  /** Takes an equal part of the row's width. */
  shared?: boolean;
  onPress: () => void;
}

export function CardButton({
  title,
  label,
  hint,
  kind,
  disabled = false,
  busy = false,
  shared = false,
  onPress,
}: CardButtonProps) {
  const backgroundColor = disabled ? '#d1d1d1' : CARD_BUTTON_COLORS[kind];
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      accessibilityState={{ disabled: disabled || busy, busy }}
      disabled={disabled || busy}
      onPress={onPress}
      style={({ pressed }) => [
        styles.button,
        shared && styles.buttonShared,
        pressed && styles.pressed,
      ]}
    >
      <Text
        // The title keeps its room while it is hidden, so that the button stays as wide as it is.
        style={[
          styles.buttonText,
          { backgroundColor, color: busy ? backgroundColor : SHADE.white },
        ]}
        numberOfLines={1}
      >
        {title}
      </Text>
      {busy && (
        <ActivityIndicator size="small" color={SHADE.white} style={StyleSheet.absoluteFill} />
      )}
    </Pressable>
  );
}
