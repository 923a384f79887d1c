import { Pressable, StyleSheet, Text, View } from 'react-native';
import type { ApiFailure } from '../../net/answer';
import { TapPause } from '../layers/TapPause';
import { COLORS, RADIUS, SHADE, SPACE, TEXT, TOUCH } from '../palette';
import { useAnnounced } from '../useAnnounced';
import { LoadRetry } from './ListFooter';

interface ListNewsProps {
  /** "3 个新订单": they wait until somebody wants to see them. */
  text?: string;
  onShow?: () => void;
  failure?: ApiFailure;
  /** Present when the list could not be brought up to date. */
  onRetry?: () => unknown;
}

/**
 * What a list has to tell while it holds still: new rows that wait, or that it is out of date. It stands where
 * the list ends: the last row can be scrolled above it, and none moves.
 */
export function ListNews({ text, onShow, failure, onRetry }: ListNewsProps) {
  useAnnounced(text);
  if (!text && !onRetry) return null;
  return (
    <View style={styles.row}>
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
      {onRetry && <LoadRetry failure={failure} onRetry={onRetry} />}
      <TapPause atFirst />
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    height: TOUCH,
    // The list keeps its size, or its last rows would move. What lies below is "没有更多了" at most.
    marginTop: -TOUCH,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: SPACE.m,
    backgroundColor: SHADE.ground,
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
