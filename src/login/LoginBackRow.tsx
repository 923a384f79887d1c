import { Pressable, StyleSheet, Text } from 'react-native';
import { LOGIN_BLUE, TEXT, TOUCH } from '../ui/palette';

interface LoginBackRowProps {
  text: string;
  accessibilityLabel: string;
  onPress: () => void;
}

export function LoginBackRow({ text, accessibilityLabel, onPress }: LoginBackRowProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel}
      onPress={onPress}
      style={styles.row}
    >
      <Text style={styles.text}>‹ {text}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { alignSelf: 'flex-start', minHeight: TOUCH, justifyContent: 'center' },
  text: { fontSize: TEXT.body, fontWeight: '600', color: LOGIN_BLUE },
});
