/*
 * Checks the dialog's life against a mocked library: the props change between two renders, then
 * the test plays the user by calling the callbacks that `open` was given.
 */
import { DateTimePickerAndroid } from '@react-native-community/datetimepicker';
import { render, screen } from '@testing-library/react-native';
import { DatePicker } from './DatePicker';

jest.mock('@react-native-community/datetimepicker', () => ({
  DateTimePickerAndroid: { open: jest.fn(), dismiss: jest.fn() },
}));

const { open, dismiss } = jest.mocked(DateTimePickerAndroid);
const VALUE = new Date(2027, 0, 1);

test('opens the dialog once, answers the latest handler, and closes with its screen', () => {
  const [first, latest] = [jest.fn(), jest.fn()];
  render(<DatePicker value={VALUE} onChange={first} />);
  screen.rerender(<DatePicker value={VALUE} onChange={latest} />);
  expect(open).toHaveBeenCalledTimes(1);

  // These options date from the first render, yet their callbacks must reach the second handler.
  const options = open.mock.calls[0]?.[0];
  const chosen = new Date(2027, 4, 6);
  options?.onValueChange?.({ nativeEvent: { timestamp: 0, utcOffset: 0 } }, chosen);
  options?.onDismiss?.();
  expect(first).not.toHaveBeenCalled();
  expect(latest.mock.calls).toEqual([[{ type: 'set' }, chosen], [{ type: 'dismissed' }]]);

  screen.unmount();
  // The mode falls back to 'date', and no design was given.
  expect(dismiss).toHaveBeenCalledWith('date', undefined);
});
