import type { ApiFailure } from '../net/answer';
import { backToLogin } from '../session/appEvents';
import { Button } from './Button';

export interface RetryButtonProps {
  /** Why it failed, where that is known. */
  failure?: ApiFailure;
  label?: string;
  /** What a screen reader says of the retry, where several lists could be meant. */
  accessibilityLabel?: string;
  onRetry: () => unknown;
}

/** The way on where a load failed. With an expired login no retry helps: it leads to the login. */
export function RetryButton({
  failure,
  label = '重试',
  accessibilityLabel = label,
  onRetry,
}: RetryButtonProps) {
  const isExpired = failure?.kind === 'loginExpired';
  return (
    <Button
      look="outlined"
      size="small"
      {...(isExpired ? { label: '登录已过期，请重新登录' } : { label, accessibilityLabel })}
      onPress={isExpired ? backToLogin.emit : onRetry}
    />
  );
}
