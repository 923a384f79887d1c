import { StyleSheet, Text, View } from 'react-native';
import { BalancedText } from '../../ui/BalancedText';
import { INK, TEXT } from '../../ui/palette';

/** A fact about a promotion: what it is called, and what it is. */
export function ActivityDetailLine({ muted, val }: { muted: string; val: string }) {
  return (
    <View accessible accessibilityRole="text" style={styles.line}>
      <Text style={styles.muted}>{muted}</Text>
      <BalancedText style={styles.value}>{val}</BalancedText>
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'flex-start' },
  muted: { color: INK.secondary, fontSize: TEXT.small, lineHeight: 20 },
  value: { flex: 1, color: INK.text, fontSize: TEXT.small, lineHeight: 20 },
});
