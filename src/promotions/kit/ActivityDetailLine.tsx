import { StyleSheet, Text, View } from 'react-native';
import { INK, TEXT } from '../../ui/palette';

/** A fact about a promotion: what it is called, and what it is. */
export function ActivityDetailLine({ muted, val }: { muted: string; val: string }) {
  return (
    <View accessible accessibilityRole="text" style={styles.line}>
      <Text style={styles.muted}>{muted}</Text>
      <Text style={styles.value}>{val}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'flex-start' },
  muted: { color: INK.secondary, fontSize: TEXT.small, lineHeight: 20 },
  value: { flex: 1, color: INK.text, fontSize: TEXT.small, lineHeight: 20 },
});
