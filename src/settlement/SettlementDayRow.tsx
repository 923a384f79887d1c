import { StyleSheet, Text } from 'react-native';
import { LinkRow } from '../ui/lists/LinkRow';
import { INK, TEXT } from '../ui/palette';

interface SettlementDayRowProps {
  day: string;
  income: string;
  label: string;
  onPress: () => void;
}

/** A day of a history and what it brought. It leads to the day's settlement. */
export function SettlementDayRow({ day, income, label, onPress }: SettlementDayRowProps) {
  return (
    <LinkRow
      accessibilityLabel={label}
      accessibilityValue={label.includes(income) ? undefined : { text: income }}
      onPress={onPress}
    >
      <Text style={styles.day}>{day}</Text>
      <Text style={styles.income}>{income}</Text>
    </LinkRow>
  );
}

const styles = StyleSheet.create({
  day: { flex: 1, fontSize: TEXT.body, color: INK.text, fontVariant: ['tabular-nums'] },
  income: {
    fontSize: TEXT.body,
    fontWeight: '600',
    color: INK.text,
    fontVariant: ['tabular-nums'],
  },
});
