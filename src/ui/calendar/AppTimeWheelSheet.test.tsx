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

function pass(name: 'hours' | 'minutes', row: number) {
  fireEvent.scroll(wheelOf(name), { nativeEvent: { contentOffset: { y: 44 * row + 5 } } });
}

test.each([
  ['on a phone', 'scrollBeginDrag'],
  ['in a browser', 'touchMove'],
])('who confirms %s while a wheel still turns gets the time that one sees', (_, drag) => {
  const sheet = (value: Date) => <AppTimeWheelSheet visible value={value} {...handlers} />;
  render(sheet(VALUE));
  // A screen reader scrolls on to what it reads, without a finger on the wheel.
  pass('hours', 23);
  expect(confirmed()).toEqual(new Date(2026, 4, 6, 9, 30));
  fireEvent(wheelOf('hours'), drag);
  pass('hours', 20);
  expect(confirmed()).toEqual(new Date(2026, 4, 6, 20, 30));
  screen.rerender(sheet(new Date(2026, 4, 6, 7, 15)));
  expect(confirmed()).toEqual(new Date(2026, 4, 6, 7, 15));
});

test('both wheels may come to rest at once', () => {
  render(<AppTimeWheelSheet visible value={VALUE} {...handlers} />);
  for (const name of ['hours', 'minutes'] as const) {
    fireEvent(wheelOf(name), 'scrollBeginDrag');
    pass(name, 20);
  }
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
