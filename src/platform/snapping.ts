import type { RefObject } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent, ScrollView } from 'react-native';

/**
 * Makes a scroll view come to rest on multiples of an interval. Spread the result into the scroll
 * view; `onRest` gets the offset at which a finger, or the fling after it, left the view.
 */
export function useSnapping(
  _scrollViewRef: RefObject<ScrollView | null>,
  interval: number,
  onRest: (offset: number) => void,
) {
  const report = (event: NativeSyntheticEvent<NativeScrollEvent>) =>
    onRest(event.nativeEvent.contentOffset.y);
  return {
    snapToInterval: interval,
    decelerationRate: 'fast',
    nestedScrollEnabled: true,
    onScrollEndDrag: report,
    onMomentumScrollEnd: report,
  } as const;
}
