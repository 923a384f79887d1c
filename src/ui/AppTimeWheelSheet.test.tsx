import { fireEvent, render, screen } from '@testing-library/react-native';
import { ScrollView } from 'react-native';
import { AppTimeWheelSheet } from './AppTimeWheelSheet';

const VALUE = new Date(2026, 4, 6, 9, 30, 15);
const handlers = { onChange: jest.fn(), onConfirm: jest.fn(), onCancel: jest.fn() };

beforeEach(() => jest.clearAllMocks());

/** Lets go of a wheel at an offset; a row is 44 high. */
function release(wheel: 'hours' | 'minutes', y: number) {
  const view = screen.UNSAFE_getAllByType(ScrollView)[wheel === 'hours' ? 0 : 1];
  if (!view) throw new Error('no such wheel');
  fireEvent(view, 'scrollEndDrag', { nativeEvent: { contentOffset: { y } } });
}

function confirmed(): Date {
  fireEvent.press(screen.getByRole('button', { name: '确定' }));
  return handlers.onConfirm.mock.lastCall?.[0];
}

test.each([
  { y: 44 * 9 + 10, hour: 9, changes: 0 },
  { y: 44 * 9 + 22, hour: 10, changes: 1 },
  { y: -60, hour: 0, changes: 1 },
  { y: 44 * 30, hour: 23, changes: 1 },
])('hours let go at $y settle on $hour', ({ y, hour, changes }) => {
  render(<AppTimeWheelSheet visible value={VALUE} {...handlers} />);
  release('hours', y);
  expect(handlers.onChange).toHaveBeenCalledTimes(changes);
  expect(confirmed()).toEqual(new Date(2026, 4, 6, hour, 30));
});

test('opened again, it shows the value and not what was left unconfirmed', () => {
  const sheet = (visible: boolean) => (
    <AppTimeWheelSheet visible={visible} value={VALUE} {...handlers} />
  );
  render(sheet(true));
  release('minutes', 44 * 45);
  expect(handlers.onChange).toHaveBeenCalledWith(new Date(2026, 4, 6, 9, 45));
  screen.rerender(sheet(false));
  screen.rerender(sheet(true));
  expect(confirmed()).toEqual(new Date(2026, 4, 6, 9, 30));
});
