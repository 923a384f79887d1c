import { AccessibilityInfo, type HostInstance } from 'react-native';

/** A screen reader goes on from here. Without one nothing happens. */
export function readFrom(text: HostInstance | null): void {
  if (text) AccessibilityInfo.sendAccessibilityEvent(text, 'focus');
}

/** A screen reader says it wherever one is. */
export function announce(text: string): void {
  AccessibilityInfo.announceForAccessibility(text);
}
