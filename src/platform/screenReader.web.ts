import type { HostInstance } from 'react-native';

/** A browser's screen reader follows the focus. Whoever types already is not interrupted. */
export function readFrom(text: HostInstance | null): void {
  const element = text as unknown as HTMLElement | null;
  if (!element || document.activeElement?.matches('input, textarea')) return;
  element.tabIndex = -1;
  element.focus({ preventScroll: true });
}

/** A browser's screen reader tells, once it has a pause, what is new in the `news` of the page. */
export function announce(text: string): void {
  const news = document.getElementById('news');
  if (!news) return;
  news.textContent = '';
  // The same words are news again.
  setTimeout(() => {
    news.textContent = text;
  }, 100);
}
