/*
 * Drives the browser's dialog with a starting day beyond the limit, then with a permitted one.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { button, press } from '../../test/buttons';

// Read past the compiler, which checks the tests without the browser's types.
const { DatePicker }: typeof import('./DatePicker') = jest.requireActual('./DatePicker.web');

test('takes no day outside the limits, not even the one that it opens with', () => {
  const onChange = jest.fn();
  const value = new Date(2026, 4, 31, 9, 30);
  render(<DatePicker value={value} maximumDate={new Date(2026, 4, 20)} onChange={onChange} />);
  expect(button('确定')).toBeDisabled();

  const field = screen.UNSAFE_getByProps({ type: 'date' });
  // The limit itself is allowed, and the answer keeps the 9:30 of `value`, since the field holds
  // only a day.
  fireEvent(field, 'change', { target: { value: '2026-05-20' } });
  press('确定');
  expect(onChange).toHaveBeenCalledWith({ type: 'set' }, new Date(2026, 4, 20, 9, 30));
});
