import type { RefObject } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent, ScrollView } from 'react-native';

/**
 * Makes a scroll view come to rest on multiples of an interval. Spread the result into the scroll
 * view; `onRest` gets the offset at which it came to rest. A phone tells that after each drag, also without
 * a fling; whoever answered the finger's leaving would end the fling.
 */
export function useSnapping(
  _scrollViewRef: RefObject<ScrollView | null>,
  interval: number,
  onRest: (offset: number) => void,
) {
  return {
    snapToInterval: interval,
    decelerationRate: 'fast',
    nestedScrollEnabled: true,
    onMomentumScrollEnd: ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) =>
      onRest(nativeEvent.contentOffset.y),
  } as const;
}
