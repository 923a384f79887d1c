import { StyleSheet, View } from 'react-native';
import type { ApiFailure } from '../net/answer';
import { backToLogin } from '../session/appEvents';
import { Button } from './Button';
import { SPACE } from './palette';

export interface RetryButtonProps {
  /** Why it failed, where that is known. */
  failure?: ApiFailure;
  label?: string;
  /** What a screen reader says of the retry, where several lists could be meant. */
  accessibilityLabel?: string;
  onRetry: () => unknown;
  /** Goes on without what the service refuses to tell, where that may be. */
  onGoOn?: () => unknown;
}

/** The ways on where a load failed. With an expired login no retry helps: it leads to the login. */
export function RetryButton({
  failure,
  label = '重试',
  accessibilityLabel = label,
  onRetry,
  onGoOn,
}: RetryButtonProps) {
  const isExpired = failure?.kind === 'loginExpired';
  return (
    <View style={styles.ways}>
      <Button
        look="outlined"
        size="small"
        {...(isExpired ? { label: '重新登录' } : { label, accessibilityLabel })}
        onPress={isExpired ? backToLogin.emit : onRetry}
      />
      {onGoOn && <Button look="text" size="small" label="直接继续" onPress={onGoOn} />}
    </View>
  );
}

const styles = StyleSheet.create({
  ways: { flexDirection: 'row', alignItems: 'center', gap: SPACE.m },
});
