import { useStore } from 'zustand';
import { Button } from '../ui/Button';
import { LOGIN_BLUE } from '../ui/palette';
import type { CheckCodeModel } from './checkCodeModel';

interface SendCodeButtonProps {
  checkCode: CheckCodeModel;
  /** There is a mobile to send the code to. */
  ready?: boolean;
  /** What a screen reader says after the seconds that are left. */
  waitHint?: string;
  onPress: () => unknown;
}

/** Asks for a check code, and then counts down until another may be asked for. */
export function SendCodeButton({
  checkCode,
  ready = true,
  waitHint = '秒后重试',
  onPress,
}: SendCodeButtonProps) {
  const { secondsLeft, sending } = useStore(checkCode.store);
  const waits = secondsLeft > 0;
  const idleText = sending ? '发送中…' : '获取验证码';
  return (
    <Button
      look="soft"
      size="small"
      color={LOGIN_BLUE}
      label={waits ? `${secondsLeft}s` : idleText}
      accessibilityLabel={waits ? `${secondsLeft} ${waitHint}` : '获取验证码'}
      busy={sending}
      disabled={waits || !ready}
      onPress={onPress}
    />
  );
}
