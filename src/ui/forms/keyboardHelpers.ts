import { type RefObject, useEffect, useRef, useState } from 'react';
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type ScrollView,
  StyleSheet,
} from 'react-native';
import {
  addKeyboardHiddenListener,
  addKeyboardShownListener,
  measureFocusedInput,
} from '../../platform/keyboard';

/** How much of the screen the keyboard takes: 0 while it is hidden. */
export function useAndroidKeyboardScrollInset(): number {
  const [height, setHeight] = useState(0);
  useEffect(() => {
    const shown = addKeyboardShownListener((frame) => setHeight(frame.height));
    const hidden = addKeyboardHiddenListener(() => setHeight(0));
    return () => {
      shown.remove();
      hidden.remove();
    };
  }, []);
  return height;
}

export const useChatComposerKeyboardInset = useAndroidKeyboardScrollInset;

/** The room below a page's content in which it scrolls clear of its docked footer and the keyboard. */
export function usePinnedFooterScrollBottomPad(base: number): number {
  return base + useAndroidKeyboardScrollInset();
}

/** Remembers how far a scroll view is scrolled without redrawing its screen. */
export function useScrollOffsetRef() {
  const scrollYRef = useRef(0);
  const onScroll = (event: NativeSyntheticEvent<NativeScrollEvent>) => {
    scrollYRef.current = event.nativeEvent.contentOffset.y;
  };
  return { scrollYRef, onScroll };
}

const SETTLING_TIME = 80;
const MARGIN_ABOVE_KEYBOARD = 28;

/** Scrolls the input that has the focus out from behind the keyboard when it comes up. */
export function useScrollFocusedInputAboveKeyboard(
  scrollViewRef: RefObject<ScrollView | null>,
  scrollYRef: RefObject<number>,
  enabled: boolean,
): void {
  useEffect(() => {
    if (!enabled) return;
    let timer: ReturnType<typeof setTimeout> | undefined;

    const subscription = addKeyboardShownListener((keyboard) => {
      clearTimeout(timer);
      timer = setTimeout(() => {
        measureFocusedInput((input) => {
          const overlap = input.top + input.height - (keyboard.top - MARGIN_ABOVE_KEYBOARD);
          if (overlap <= 0) return;
          const y = Math.max(0, scrollYRef.current + overlap);
          scrollViewRef.current?.scrollTo({ y, animated: true });
        });
      }, SETTLING_TIME);
    });
    return () => {
      clearTimeout(timer);
      subscription.remove();
    };
  }, [scrollViewRef, scrollYRef, enabled]);
}

/** A page whose footer is docked at its lower edge, over the content that scrolls behind it. */
export const pinnedFooterLayoutStyles = StyleSheet.create({
  mainBelowNav: { flex: 1, position: 'relative' },
  footerDocked: { position: 'absolute', left: 0, right: 0, bottom: 0, flexShrink: 0 },
});

/** Every scroll view of such a page takes these. */
export const pinnedFooterScrollProps = {};
