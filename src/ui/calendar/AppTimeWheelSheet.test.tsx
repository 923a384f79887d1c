import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { ScrollView } from 'react-native';
import { press } from '../../../test/buttons';
import { AppTimeWheelSheet } from './AppTimeWheelSheet';

const VALUE = new Date(2026, 4, 6, 9, 30, 15);
const handlers = { onChange: jest.fn(), onConfirm: jest.fn(), onCancel: jest.fn() };

beforeEach(() => jest.clearAllMocks());

function wheelOf(name: 'hours' | 'minutes') {
  const wheel = screen.UNSAFE_getAllByType(ScrollView)[name === 'hours' ? 0 : 1];
  if (!wheel) throw new Error('no such wheel');
  return wheel;
}

/** A wheel comes to rest at an offset; a row is 44 high. */
function release(name: 'hours' | 'minutes', y: number) {
  fireEvent(wheelOf(name), 'momentumScrollEnd', { nativeEvent: { contentOffset: { y } } });
}

function confirmed(): Date {
  press('确定');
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

test('a wheel that still turns counts with the row on which the finger left it', () => {
  render(<AppTimeWheelSheet visible value={VALUE} {...handlers} />);
  const at = (row: number) => ({ nativeEvent: { contentOffset: { y: 44 * row } } });
  fireEvent(wheelOf('hours'), 'scrollEndDrag', at(12));
  fireEvent.scroll(wheelOf('hours'), at(20));
  expect(confirmed()).toEqual(new Date(2026, 4, 6, 12, 30));
});

test('a phone brings a wheel to the next row after a short flick, and nothing pulls it back', () => {
  jest.useFakeTimers();
  render(<AppTimeWheelSheet visible value={VALUE} {...handlers} />);
  act(() => jest.runAllTimers());
  const { scrollTo } = wheelOf('hours').instance;
  scrollTo.mockClear();
  const tell = (event: string, row: number) => {
    fireEvent(wheelOf('hours'), event, { nativeEvent: { contentOffset: { y: 44 * row } } });
    act(() => jest.runAllTimers());
  };
  tell('scrollBeginDrag', 9);
  tell('scrollEndDrag', 9.3);
  // The next flick comes before the wheel rests.
  tell('scrollBeginDrag', 9.8);
  tell('momentumScrollEnd', 9.8);
  tell('scrollEndDrag', 10.7);
  expect(scrollTo).not.toHaveBeenCalled();
  tell('momentumScrollEnd', 11);
  expect(confirmed()).toEqual(new Date(2026, 4, 6, 11, 30));
  jest.useRealTimers();
});

test('both wheels may come to rest at once', () => {
  render(<AppTimeWheelSheet visible value={VALUE} {...handlers} />);
  act(() => {
    release('hours', 44 * 20);
    release('minutes', 44 * 20);
  });
  expect(confirmed()).toEqual(new Date(2026, 4, 6, 20, 20));
});

test('the wheels stand at the value, and return to it from less than half a row', () => {
  jest.useFakeTimers();
  render(<AppTimeWheelSheet visible value={VALUE} {...handlers} />);
  // The system's scroll views share one mock.
  const { scrollTo } = wheelOf('hours').instance;
  act(() => jest.runAllTimers());
  expect(scrollTo.mock.calls).toEqual([
    [{ y: 44 * 9, animated: false }],
    [{ y: 44 * 30, animated: false }],
  ]);
  release('minutes', 44 * 30 + 10);
  expect(scrollTo).toHaveBeenLastCalledWith({ y: 44 * 30, animated: true });
  jest.useRealTimers();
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
