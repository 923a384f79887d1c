import { Pressable, StyleSheet, Text, View } from 'react-native';
import { INK, SPACE, TEXT, TOUCH } from '../ui/palette';

interface LoginLink {
  text: string;
  onPress: () => void;
}

/** The two other ways to go, under the button of a login page. */
export function LoginLinks({ left, right }: { left: LoginLink; right: LoginLink }) {
  return (
    <View style={styles.row}>
      <Pressable accessibilityRole="link" onPress={left.onPress} style={styles.link}>
        <Text style={styles.text}>{left.text}</Text>
      </Pressable>
      <Pressable accessibilityRole="link" onPress={right.onPress} style={styles.link}>
        <Text style={styles.text}>{right.text} ›</Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { marginTop: SPACE.xs, flexDirection: 'row', justifyContent: 'space-between' },
  link: { minHeight: TOUCH, justifyContent: 'center' },
  text: { fontSize: TEXT.small, color: INK.secondary },
});
