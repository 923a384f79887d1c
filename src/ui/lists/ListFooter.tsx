import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import type { ApiFailure } from '../../net/answer';
import type { Load } from '../../records/load';
import { COLORS, INK, SPACE, TEXT, TOUCH } from '../palette';
import { RetryButton, type RetryButtonProps } from '../RetryButton';
import { useAnnounced } from '../useAnnounced';

interface ListFooterProps {
  /** What the list holds, for the spoken texts: "订单列表". */
  name: string;
  loadingMore?: boolean;
  hasMore?: boolean;
  /** Whether the list shows any row; an empty one has no end to tell of. */
  hasRows: boolean;
  /** Stands there while more can be loaded. */
  moreText?: string;
  endText?: string;
  /** Why the last load failed, if it did. */
  failure?: ApiFailure;
  /** Present when the last load of a further page failed: tries it again. */
  onRetry?: () => unknown;
}

/** The foot of a list that loads page by page. */
export function ListFooter({
  name,
  loadingMore = false,
  hasMore = false,
  hasRows,
  moreText,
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
  const text = hasMore ? moreText : endText;
  if (!text || !hasRows) return null;
  return (
    <View accessible accessibilityLabel={hasMore ? text : `${name}已全部加载`} style={styles.foot}>
      <Text style={styles.text}>{text}</Text>
    </View>
  );
}

/** Stands where a load failed while there is something to be seen all the same. A service that refuses says why. */
export function LoadRetry(retry: RetryButtonProps) {
  const { kind, message } = retry.failure ?? {};
  const reason = kind === 'noAnswer' ? undefined : message?.trim();
  useAnnounced(reason || '加载失败');
  return (
    <View style={styles.foot}>
      {!!reason && <Text style={styles.text}>{reason}</Text>}
      <RetryButton label={reason ? '重试' : FAILED} accessibilityLabel={FAILED} {...retry} />
    </View>
  );
}

const FAILED = '加载失败，点击重试';

/** The same for a record, once its load has failed. */
export function LoadFailure({ from }: { from: Pick<Load<unknown>, 'store' | 'retry'> }) {
  const { failure, goOn } = useStore(from.store);
  return failure && <LoadRetry failure={failure} onRetry={from.retry} onGoOn={goOn} />;
}

const styles = StyleSheet.create({
  foot: {
    flexShrink: 1,
    minHeight: TOUCH,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACE.s,
    paddingHorizontal: SPACE.l,
  },
  text: { flexShrink: 1, fontSize: TEXT.small, color: INK.secondary, textAlign: 'center' },
});
