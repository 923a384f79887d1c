import { useEffect } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';
import type { ApiFailure } from '../../net/answer';
import { reportFault } from '../../util/reportFault';
import { safeAsyncHandler } from '../handlers';
import { COLORS, INK, SPACE, TEXT, TOUCH } from '../palette';

interface ListFooterProps {
  /** What the list holds, for the spoken texts: "订单列表". */
  name: string;
  loadingMore: boolean;
  hasMore: boolean;
  /** Whether the list shows any row; an empty one has no end to tell of. */
  hasRows: boolean;
  endText?: string;
  /** Why the last load failed, if it did. */
  failure?: ApiFailure;
  /** Present when the last load of a further page failed: tries it again. */
  onRetry?: () => unknown;
}

/** The foot of a list that loads page by page. */
export function ListFooter({
  name,
  loadingMore,
  hasMore,
  hasRows,
  endText = '没有更多了',
  failure,
  onRetry,
}: ListFooterProps) {
  if (loadingMore) {
    return (
      <View
        accessible
        accessibilityRole="progressbar"
        accessibilityLabel={`${name}加载更多中`}
        style={styles.foot}
      >
        <ActivityIndicator size="small" color={COLORS.primary} />
        <Text style={styles.text}>加载中...</Text>
      </View>
    );
  }
  if (onRetry) return <LoadRetry failure={failure} onRetry={onRetry} />;
  if (hasMore || !hasRows) return null;
  return (
    <View accessible accessibilityLabel={`${name}已全部加载`} style={styles.foot}>
      <Text style={styles.text}>{endText}</Text>
    </View>
  );
}

interface LoadRetryProps {
  /** Why it failed, where that is known. */
  failure?: ApiFailure;
  onRetry: () => unknown;
}

/** Stands where a load failed, as at the end of a list. */
export function LoadRetry({ failure, onRetry }: LoadRetryProps) {
  const isExpired = failure?.kind === 'loginExpired';
  // A merchant can do nothing about what the service refuses, but whoever builds the page can.
  useEffect(() => {
    if (failure && !failure.kind) reportFault(`加载失败：${failure.message}`);
  }, [failure]);
  return (
    <Pressable accessibilityRole="button" onPress={safeAsyncHandler(onRetry)} style={styles.foot}>
      <Text style={[styles.text, styles.retry]}>
        {isExpired ? '登录已过期，请重新登录' : '加载失败，点击重试'}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  foot: {
    minHeight: TOUCH,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACE.s,
  },
  text: { flexShrink: 1, fontSize: TEXT.small, color: INK.secondary, textAlign: 'center' },
  retry: { color: COLORS.primary },
});
