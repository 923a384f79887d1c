/** For a view that watches the finger by itself: what else presses it, as a key or a screen reader. */
export function onKeyPress(press: () => void) {
  return { focusable: true, onClick: press };
}
