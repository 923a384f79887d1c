import { Pressable, StyleSheet, Text } from 'react-native';
import { useStore } from 'zustand';
import { safeAsyncHandler } from '../ui/handlers';
import { LOGIN_BLUE, LOGIN_BLUE_GROUND, RADIUS, SPACE, TEXT, TOUCH } from '../ui/palette';
import type { CheckCodeModel } from './checkCodeModel';

interface SendCodeButtonProps {
  checkCode: CheckCodeModel;
  /** There is a mobile to send the code to. */
  ready: boolean;
  onPress: () => unknown;
}

/** Asks for a check code, and then counts down until another may be asked for. */
export function SendCodeButton({ checkCode, ready, onPress }: SendCodeButtonProps) {
  const { secondsLeft, sending } = useStore(checkCode.store);
  const waits = secondsLeft > 0;
  const disabled = waits || sending || !ready;
  const idleText = sending ? '发送中…' : '获取验证码';
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={waits ? `${secondsLeft} 秒后重试` : '获取验证码'}
      accessibilityState={{ disabled, busy: sending }}
      disabled={disabled}
      onPress={safeAsyncHandler(onPress)}
      style={({ pressed }) => [styles.button, (waits || !ready || pressed) && styles.dimmed]}
    >
      <Text style={styles.pill}>{waits ? `${secondsLeft}s` : idleText}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: { minHeight: TOUCH, justifyContent: 'center' },
  dimmed: { opacity: 0.55 },
  pill: {
    minWidth: 92,
    paddingHorizontal: SPACE.m,
    paddingVertical: 6,
    borderRadius: RADIUS.round,
    fontSize: TEXT.small,
    fontWeight: '600',
    textAlign: 'center',
    color: LOGIN_BLUE,
    backgroundColor: LOGIN_BLUE_GROUND,
    overflow: 'hidden',
  },
});
