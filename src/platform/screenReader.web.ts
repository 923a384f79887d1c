import type { HostInstance } from 'react-native';

/** A browser's screen reader follows the focus. Whoever types already is not interrupted. */
export function readFrom(text: HostInstance | null): void {
  const element = text as unknown as HTMLElement | null;
  if (!element || document.activeElement?.matches('input, textarea')) return;
  element.tabIndex = -1;
  element.focus({ preventScroll: true });
}
