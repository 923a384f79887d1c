import { Pressable, StyleSheet, Text } from 'react-native';
import { safeAsyncHandler } from '../ui/handlers';
import { LOGIN_BLUE, SHADE, TEXT } from '../ui/palette';

interface LoginButtonProps {
  /** What the button reads now. */
  text: string;
  accessibilityLabel: string;
  /** Everything is filled in. */
  ready: boolean;
  busy: boolean;
  onPress: () => unknown;
}

/** The one button of a login page: grey until the form is complete. */
export function LoginButton({ text, accessibilityLabel, ready, busy, onPress }: LoginButtonProps) {
  const disabled = !ready || busy;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel}
      accessibilityState={{ disabled, busy }}
      disabled={disabled}
      onPress={safeAsyncHandler(onPress)}
      style={({ pressed }) => [styles.button, ready && styles.ready, pressed && styles.pressed]}
    >
      <Text style={styles.text}>{text}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    height: 52,
    borderRadius: 26,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#B8C4D9',
  },
  ready: { backgroundColor: LOGIN_BLUE, boxShadow: '0 8px 20px rgba(0, 82, 217, 0.25)' },
  pressed: { opacity: 0.85 },
  text: { fontSize: TEXT.title, fontWeight: '700', color: SHADE.white },
});
