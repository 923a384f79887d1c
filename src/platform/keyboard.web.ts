import type { Subscription } from './eventBus';

export interface KeyboardFrame {
  height: number;
  top: number;
}

interface InputFrame {
  top: number;
  height: number;
}

/** A browser makes room for its keyboard, and scrolls to the focused input, by itself. */
export function addKeyboardShownListener(_listener: (frame: KeyboardFrame) => void): Subscription {
  return { remove() {} };
}

export function addKeyboardHiddenListener(_listener: () => void): Subscription {
  return { remove() {} };
}

/** A browser moves the focus to what is pressed, and knows a new page's own field before this is called. */
export function leaveField(): void {}

/** A dialog that still fades in can be typed into already. */
export const NEEDS_WINDOW = false;

export function measureFocusedInput(_onMeasured: (frame: InputFrame) => void): void {}
