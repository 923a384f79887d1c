import { Pressable, StyleSheet, Text, View } from 'react-native';
import type { ApiFailure } from '../../net/answer';
import { gradient } from '../gradient';
import { COLORS, RADIUS, SHADE, SPACE, TEXT, TOUCH } from '../palette';
import { RetryButton } from '../RetryButton';
import { useAnnounced } from '../useAnnounced';
import { LoadRetry } from './ListFooter';

/** "3 个新订单": they wait until somebody wants to see them. Without a text there are none. */
export interface News {
  text?: string;
  onShow?: () => void;
}

interface ListNewsProps {
  news?: News;
  failure?: ApiFailure;
  /** Present when the list could not be brought up to date. */
  onRetry?: () => unknown;
}

/**
 * What a list has to tell while it holds still: new rows that wait, or that it is out of date. It has a place of
 * its own below the list. Where new rows may come at any time, that place is always there: so it never covers a
 * button, and no row moves as it comes and goes.
 */
export function ListNews({ news, failure, onRetry }: ListNewsProps) {
  const { text, onShow } = news ?? {};
  useAnnounced(text);
  if (!news && !onRetry) return null;
  return (
    <View style={styles.row}>
      <View style={styles.fade} />
      {text && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={text}
          accessibilityHint="显示在列表顶部"
          onPress={onShow}
          style={styles.button}
        >
          <Text style={styles.text}>{text}</Text>
        </Pressable>
      )}
      {onRetry &&
        (text ? (
          // There is no room for the reason, too.
          <RetryButton
            failure={failure}
            accessibilityLabel="加载失败，点击重试"
            onRetry={onRetry}
          />
        ) : (
          <LoadRetry failure={failure} onRetry={onRetry} />
        ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: TOUCH,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACE.m,
  },
  /** The rows pass out of sight here, and aren't cut off in mid-air. */
  fade: {
    position: 'absolute',
    right: 0,
    bottom: '100%',
    left: 0,
    height: SPACE.l,
    pointerEvents: 'none',
    ...gradient(`to bottom, ${SHADE.page}00, ${SHADE.page}`),
  },
  button: { minHeight: TOUCH, justifyContent: 'center', paddingHorizontal: SPACE.s },
  text: {
    paddingHorizontal: SPACE.m,
    paddingVertical: SPACE.xs,
    borderRadius: RADIUS.round,
    overflow: 'hidden',
    backgroundColor: COLORS.primary,
    color: SHADE.white,
    fontSize: TEXT.small,
    fontWeight: '600',
  },
});
