import { Pressable, StyleSheet, Text } from 'react-native';
import { useBackKey } from '../ui/androidHardwareBack';
import { LOGIN_BLUE, TEXT, TOUCH } from '../ui/palette';

interface LoginBackRowProps {
  text: string;
  accessibilityLabel: string;
  onPress: () => void;
}

/** Leads back to the password login, as the back key does. */
export function LoginBackRow({ text, accessibilityLabel, onPress }: LoginBackRowProps) {
  useBackKey(onPress);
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
