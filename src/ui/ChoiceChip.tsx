import { Pressable, StyleSheet, Text, View } from 'react-native';
import { COLORS, INK, RADIUS, SHADE, SPACE, TEXT, TOUCH } from './palette';

interface ChoiceChipProps {
  label: string;
  isChosen: boolean;
  onPress: () => void;
}

/** One of several answers: it gives way to another. */
export function ChoiceChip({ label, isChosen, onPress }: ChoiceChipProps) {
  return (
    <Pressable
      accessibilityRole="radio"
      accessibilityLabel={label}
      accessibilityState={{ checked: isChosen }}
      onPress={onPress}
      style={styles.chip}
    >
      <View style={[styles.face, isChosen && styles.chosenFace]}>
        <Text numberOfLines={1} style={[styles.label, isChosen && styles.chosenLabel]}>
          {label}
        </Text>
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  chip: { minWidth: TOUCH, minHeight: TOUCH, justifyContent: 'center' },
  face: {
    minHeight: 34,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: SPACE.s,
    borderWidth: 1,
    borderColor: COLORS.border,
    borderRadius: RADIUS.round,
    backgroundColor: SHADE.white,
  },
  chosenFace: { borderColor: COLORS.primary, backgroundColor: SHADE.chosen },
  label: { color: INK.text, fontSize: TEXT.small },
  chosenLabel: { color: INK.link, fontWeight: '600' },
});
