import { Pressable, StyleSheet, Text } from 'react-native';
import { COLORS, INK, RADIUS, SHADE, TEXT, TOUCH } from '../palette';

interface DayChipProps {
  name: string;
  isChosen: boolean;
  onPress: () => void;
}

/** A day of the week that can be chosen beside others: the seven share the width of a card. */
export function DayChip({ name, isChosen, onPress }: DayChipProps) {
  return (
    <Pressable
      accessibilityRole="checkbox"
      accessibilityLabel={name}
      accessibilityState={{ checked: isChosen }}
      onPress={onPress}
      style={[styles.day, isChosen && styles.chosenDay]}
    >
      <Text style={[styles.name, isChosen && styles.chosenName]}>{name}</Text>
      {isChosen && <Text style={styles.tick}>✓</Text>}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  day: {
    flex: 1,
    minHeight: TOUCH,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: RADIUS.small,
    borderWidth: 1,
    borderColor: SHADE.line,
  },
  chosenDay: { borderColor: COLORS.primary, backgroundColor: SHADE.chosen },
  name: { color: INK.secondary, fontSize: TEXT.small },
  chosenName: { color: INK.link, fontWeight: '700' },
  tick: { color: INK.link, fontSize: TEXT.tiny },
});
