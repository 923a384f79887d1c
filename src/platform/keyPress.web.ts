import type { KeyboardEvent } from 'react';

/** A browser tells of a click after every touch, too, so only the keys count. */
export function onKeyPress(press: () => void) {
  return {
    onKeyDown(event: unknown) {
      const pressed = event as KeyboardEvent;
      if (pressed.key !== 'Enter' && pressed.key !== ' ') return;
      pressed.preventDefault();
      press();
    },
  };
}
