import { StyleSheet, Text } from 'react-native';
import { INK, TEXT } from '../../ui/palette';

/** What one should know before one fills in a form. */
export function FormHint({ children }: { children: string }) {
  return <Text style={styles.hint}>{children}</Text>;
}

const styles = StyleSheet.create({
  hint: { color: INK.secondary, fontSize: TEXT.small, lineHeight: 20 },
});
