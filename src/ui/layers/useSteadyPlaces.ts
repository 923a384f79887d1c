import { useLayoutEffect, useRef } from 'react';
import { useIsHomeCovered, usePlace } from '../Place';
import { holdTaps } from './tapGuard';

/**
 * For buttons and rows that may move by themselves. When `places` changes, taps go nowhere for a
 * moment: they were meant for what stood there.
 */
export function useSteadyPlaces(places: string): void {
  const { isShown } = usePlace();
  const isSeen = !useIsHomeCovered() && isShown;
  const known = useRef(places);
  useLayoutEffect(() => {
    if (known.current === places) return;
    known.current = places;
    if (isSeen) holdTaps();
  }, [places, isSeen]);
}
