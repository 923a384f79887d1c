import { Image, Pressable, StyleSheet, Text } from 'react-native';
import { imageSourceMap } from '../ui/images';
import { COLORS, SHADE, SPACE, TEXT } from '../ui/palette';

interface SettlementDayRowProps {
  day: string;
  income: string;
  label: string;
  onPress: () => void;
}

/** A day of a history and what it brought. It leads to the day's settlement. */
export function SettlementDayRow({ day, income, label, onPress }: SettlementDayRowProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={onPress}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <Text style={styles.day}>{day}</Text>
      <Text style={styles.income}>{income}</Text>
      <Image source={imageSourceMap.cell_right_arrow_next} style={styles.arrow} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.s,
    paddingHorizontal: SPACE.l,
    borderBottomWidth: 1,
    borderBottomColor: SHADE.line,
    backgroundColor: SHADE.white,
  },
  pressed: { backgroundColor: SHADE.ground },
  day: { flex: 1, fontSize: TEXT.body, color: COLORS.text, fontVariant: ['tabular-nums'] },
  income: {
    fontSize: TEXT.body,
    fontWeight: '600',
    color: SHADE.ink,
    fontVariant: ['tabular-nums'],
  },
  arrow: { width: 12, height: 12 },
});
