import { renderHook } from '@testing-library/react-native';
import type { ScrollView } from 'react-native';
import * as keyboard from '../../platform/keyboard';
import { useScrollFocusedInputAboveKeyboard } from './keyboardHelpers';

jest.mock('../../platform/keyboard');

const { addKeyboardShownListener, measureFocusedInput } = jest.mocked(keyboard);
const scrollTo = jest.fn();
let showKeyboard: (frame: keyboard.KeyboardFrame) => void;

beforeEach(() => {
  jest.resetAllMocks();
  jest.useFakeTimers();
  addKeyboardShownListener.mockImplementation((listener) => {
    showKeyboard = listener;
    return { remove: jest.fn() };
  });
});

function useScreen({ enabled }: { enabled: boolean }) {
  const scrollView = { current: { scrollTo } as unknown as ScrollView };
  useScrollFocusedInputAboveKeyboard(scrollView, { current: 100 }, enabled);
}

test.each([
  { bottom: 572, scrolledTo: undefined },
  { bottom: 582, scrolledTo: 110 },
])('an input that ends at $bottom above a keyboard at 600', ({ bottom, scrolledTo }) => {
  measureFocusedInput.mockImplementation((measured) => measured({ top: bottom - 40, height: 40 }));
  renderHook(useScreen, { initialProps: { enabled: true } });
  showKeyboard({ height: 200, top: 644 });
  jest.advanceTimersByTime(79);
  showKeyboard({ height: 244, top: 600 });
  jest.runAllTimers();
  expect(measureFocusedInput).toHaveBeenCalledTimes(1);
  expect(scrollTo.mock.calls).toEqual(scrolledTo ? [[{ y: scrolledTo, animated: true }]] : []);
});

test('a screen that lets go in time is not scrolled', () => {
  const { rerender } = renderHook(useScreen, { initialProps: { enabled: true } });
  showKeyboard({ height: 244, top: 600 });
  rerender({ enabled: false });
  jest.runAllTimers();
  expect(measureFocusedInput).not.toHaveBeenCalled();
});
