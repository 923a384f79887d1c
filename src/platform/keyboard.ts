import { Keyboard, TextInput } from 'react-native';
import type { Subscription } from './eventBus';

/** Where the keyboard stands once it is up: its height, and its top edge in the window. */
export interface KeyboardFrame {
  height: number;
  top: number;
}

interface InputFrame {
  top: number;
  height: number;
}

export function addKeyboardShownListener(listener: (frame: KeyboardFrame) => void): Subscription {
  return Keyboard.addListener('keyboardDidShow', ({ endCoordinates }) =>
    listener({ height: endCoordinates.height, top: endCoordinates.screenY }),
  );
}

export function addKeyboardHiddenListener(listener: () => void): Subscription {
  return Keyboard.addListener('keyboardDidHide', listener);
}

/** The field that one typed into loses the focus, and the keyboard goes with it. */
export function leaveField(): void {
  Keyboard.dismiss();
}

/** A field that gets the focus before the window of its dialog is up stays without a keyboard. */
export const NEEDS_WINDOW = true;

/** Measures the text input that has the focus, if there is one. */
export function measureFocusedInput(onMeasured: (frame: InputFrame) => void): void {
  // `measureInWindow` is off by the status bar.
  TextInput.State.currentlyFocusedInput()?.measure((_x, _y, _width, height, _left, top) =>
    onMeasured({ top, height }),
  );
}
