import { Pressable, Text, View } from 'react-native';
import { COLORS, SHADE } from '../../ui/palette';
import { orderListItemCardStyles as styles } from './orderListItemCardStyles';

const CARD_BUTTON_COLORS = {
  print: COLORS.primary,
  cancel: '#349BD5',
  step: SHADE.done,
} as const;

interface CardButtonProps {
  title: string;
  /** What is spoken, with the order's number: many cards carry the same buttons. */
  label: string;
  hint: string;
  kind: keyof typeof CARD_BUTTON_COLORS;
  disabled?: boolean;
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
  shared = false,
  onPress,
}: CardButtonProps) {
  const backgroundColor = disabled ? '#d1d1d1' : CARD_BUTTON_COLORS[kind];
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      accessibilityState={{ disabled }}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [
        styles.button,
        shared && styles.buttonShared,
        pressed && styles.pressed,
      ]}
    >
      <View style={[styles.buttonFace, { backgroundColor }]}>
        <Text style={styles.buttonText} numberOfLines={1} ellipsizeMode="tail">
          {title}
        </Text>
      </View>
    </Pressable>
  );
}
