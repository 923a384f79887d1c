import { StyleSheet } from 'react-native';
import { Button } from '../ui/Button';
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
export function LoginButton({ text, ready, ...button }: LoginButtonProps) {
  return (
    <Button
      {...button}
      label={text}
      disabled={!ready}
      look="text"
      color={SHADE.white}
      style={[styles.button, ready ? styles.ready : styles.unready]}
      labelStyle={styles.label}
    />
  );
}

const styles = StyleSheet.create({
  button: { height: 52, borderRadius: 26 },
  ready: { backgroundColor: LOGIN_BLUE, boxShadow: '0 8px 20px rgba(0, 82, 217, 0.25)' },
  unready: { backgroundColor: '#B8C4D9', opacity: 1 },
  label: { fontSize: TEXT.title },
});
