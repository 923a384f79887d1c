import { type RefObject, useRef } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent, ScrollView } from 'react-native';

/**
 * Makes a scroll view come to rest on multiples of an interval. Spread the result into the scroll view;
 * `onRest` gets the offset at which it came to rest, and before that the one at which the finger left it: then
 * it moves on to a multiple by itself, which any other scroll would end.
 */
export function useSnapping(
  _scrollViewRef: RefObject<ScrollView | null>,
  interval: number,
  onRest: (offset: number, movesOn?: boolean) => void,
) {
  const isHeld = useRef(false);
  return {
    snapToInterval: interval,
    decelerationRate: 'fast',
    disableIntervalMomentum: true,
    nestedScrollEnabled: true,
    onScrollBeginDrag() {
      isHeld.current = true;
    },
    onScrollEndDrag({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
      isHeld.current = false;
      onRest(nativeEvent.contentOffset.y, true);
    },
    onMomentumScrollEnd({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
      // A finger that stops the view has this told, too.
      if (!isHeld.current) onRest(nativeEvent.contentOffset.y);
    },
  } as const;
}
