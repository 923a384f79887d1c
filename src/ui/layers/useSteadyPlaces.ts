import { useLayoutEffect, useRef } from 'react';
import { useIsHomeCovered, usePlace } from '../Place';
import { holdTaps } from './tapGuard';

/**
 * For what takes the place of something else on the screen: a page that follows another, or buttons
 * that move. When `places` changes, taps go nowhere for a moment: they were meant for what stood
 * there.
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
