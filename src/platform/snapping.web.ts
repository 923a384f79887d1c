import { type RefObject, useEffect, useEffectEvent } from 'react';
import type { ScrollView } from 'react-native';

/**
 * A browser tells when a scroll has ended, whatever moved it. For a mouse, a notch of its wheel is
 * one interval, and the view can be dragged as with a finger.
 */
export function useSnapping(
  scrollViewRef: RefObject<ScrollView | null>,
  interval: number,
  onRest: (offset: number) => void,
) {
  const report = useEffectEvent(onRest);

  useEffect(() => {
    const view: HTMLElement | undefined = scrollViewRef.current?.getScrollableNode();
    if (!view) return;
    const listeners = new AbortController();
    const { signal } = listeners;
    let grabbedAt: number | undefined;

    view.addEventListener(
      'wheel',
      (event) => {
        if (Math.abs(event.deltaY) < interval) return;
        event.preventDefault();
        view.scrollTop += Math.sign(event.deltaY) * interval;
      },
      { signal, passive: false },
    );
    view.addEventListener(
      'pointerdown',
      (event) => {
        if (event.pointerType !== 'mouse') return;
        view.setPointerCapture(event.pointerId);
        grabbedAt = view.scrollTop + event.clientY;
      },
      { signal },
    );
    view.addEventListener(
      'pointermove',
      (event) => {
        if (grabbedAt !== undefined) view.scrollTop = grabbedAt - event.clientY;
      },
      { signal },
    );
    view.addEventListener(
      'lostpointercapture',
      () => {
        grabbedAt = undefined;
        report(view.scrollTop);
      },
      { signal },
    );
    view.addEventListener(
      'scrollend',
      () => {
        if (grabbedAt === undefined) report(view.scrollTop);
      },
      { signal },
    );
    return () => listeners.abort();
  }, [scrollViewRef, interval]);

  return {};
}
