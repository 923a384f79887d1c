import { Pressable, StyleSheet, Text } from 'react-native';
import { INK, RADIUS, SHADE, SPACE, TEXT, TOUCH } from '../../ui/palette';

interface TimeButtonProps {
  text: string;
  placeholder: string;
  onPress: () => void;
}

/** One end of a period or of a slot: a press picks it. */
export function TimeButton({ text, placeholder, onPress }: TimeButtonProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={text ? `${placeholder} ${text}` : placeholder}
      onPress={onPress}
      style={({ pressed }) => [styles.button, pressed && styles.pressed]}
    >
      <Text style={[styles.text, !text && styles.blank]}>{text || placeholder}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    flex: 1,
    minHeight: TOUCH,
    alignItems: 'center',
    justifyContent: 'center',
    padding: SPACE.xs,
    borderRadius: RADIUS.small,
    backgroundColor: SHADE.ground,
  },
  pressed: { opacity: 0.7 },
  text: { color: INK.text, fontSize: TEXT.body, textAlign: 'center' },
  blank: { color: INK.placeholder },
});
