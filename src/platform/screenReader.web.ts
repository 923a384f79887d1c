import type { HostInstance } from 'react-native';

/** A browser's screen reader follows the focus. Whoever types already is not interrupted. */
export function readFrom(text: HostInstance | null): void {
  const element = text as unknown as HTMLElement | null;
  if (!element || document.activeElement?.matches('input, textarea')) return;
  // What a page covers is no place to be.
  if (element.closest('[aria-hidden="true"]')) return;
  // A title takes no focus by itself. What does stays within reach of the Tab key.
  if (element.tabIndex < 0) element.tabIndex = -1;
  element.focus({ preventScroll: true });
}

let pressed: HostInstance | null = null;

const FIELD = 'input:not([type="checkbox"]), textarea';

// Titles are read, what is pressed in a dialog goes with it, and a field would open the keyboard anew.
addEventListener('focusin', ({ target }) => {
  const element = target as HTMLElement;
  if (element.tabIndex >= 0 && !element.closest(`[role="dialog"], ${FIELD}`)) {
    pressed = element as unknown as HostInstance;
  }
});

/** The focus tells what was pressed. */
export function watchPresses(_onPress: () => void) {
  return {};
}

/** What was pressed last: `readFrom` leads back there. */
export function lastPressed(): HostInstance | null {
  return pressed;
}

/** Of a key that is drawn. */
export const KEY_ROLE = 'button';

/** In a root of its own: whoever looks for a text on the page finds the one that is seen. */
const news = document.getElementById('news')?.attachShadow({ mode: 'closed' });

/** A browser's screen reader tells, once it has a pause, what is new in the `news` of the page. */
export function announce(text: string): void {
  if (!news) return;
  news.textContent = '';
  // The same words are news again.
  setTimeout(() => {
    news.textContent = text;
  }, 100);
}
