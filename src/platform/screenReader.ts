import { AccessibilityInfo, type HostInstance } from 'react-native';

/** A screen reader goes on from here. Without one nothing happens. */
export function readFrom(text: HostInstance | null): void {
  if (text) AccessibilityInfo.sendAccessibilityEvent(text, 'focus');
}

let pressed: HostInstance | null = null;

/** For the view that holds all others: a screen reader presses without a touch. */
export function watchPresses(onPress: () => void) {
  return {
    onClickCapture({ target }: { target: HostInstance }) {
      pressed = target;
      onPress();
    },
  };
}

/** What was pressed last with a screen reader: `readFrom` leads back there. */
export function lastPressed(): HostInstance | null {
  return pressed;
}

/** Of a key that is drawn: a finger that glides over it with a screen reader types as it leaves. */
export const KEY_ROLE = 'keyboardkey';

/** A screen reader says it wherever one is. */
export function announce(text: string): void {
  AccessibilityInfo.announceForAccessibility(text);
}
