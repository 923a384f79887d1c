import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { secondTap } from './lastTaps';
import { TapGuard } from './TapGuard';
import { holdIfMoved, holdTappedPlace } from './tappedPlace';

/** Something that reaches so far down the screen. */
const standingAt = (bottom: number) => ({ getBoundingClientRect: () => ({ bottom }) });

const isCatcher = ({ props }: { props: object }) => 'onStartShouldSetResponder' in props;

test('who drums on a slow button has stopped before it can be pressed again', async () => {
  render(
    <TapGuard>
      <Text>下架</Text>
    </TapGuard>,
  );
  const tap = () =>
    fireEvent(screen.getByText('下架'), 'startShouldSetResponderCapture', {
      target: standingAt(100),
      nativeEvent: { pageX: 40, pageY: 80 },
    });
  let isOver = false;
  void secondTap().then(() => {
    isOver = true;
  });
  for (let count = 0; count < 4; count += 1) {
    tap();
    await new Promise((resolve) => setTimeout(resolve, 150));
  }
  expect(isOver).toBe(false);
});

test.each([
  ['however late it opens', [0, 600], 1, 900],
  ['until the finger has rested', [350, 350, 600], 2],
  ['for a second at most', [350, 350, 350, 350, 350, 350, 350], 2],
])('where a tap has opened something, the next are caught %s', (_, pauses, caught, wait = 0) => {
  jest.useFakeTimers();
  render(
    <TapGuard>
      <Text>我已沟通</Text>
    </TapGuard>,
  );
  fireEvent(screen.getByText('我已沟通'), 'startShouldSetResponderCapture', {
    target: standingAt(100),
    nativeEvent: { pageX: 40, pageY: 80 },
  });
  jest.advanceTimersByTime(wait);
  act(() => holdTappedPlace());
  let count = 0;
  for (const pause of pauses) {
    act(() => void jest.advanceTimersByTime(pause));
    const [catcher] = screen.UNSAFE_root.findAll(isCatcher);
    if (!catcher) break;
    act(() => void catcher.props.onStartShouldSetResponder());
    count += 1;
  }
  jest.useRealTimers();
  expect(count).toBe(caught);
});

test('a page that takes long to be drawn is guarded all the same', () => {
  jest.useFakeTimers();
  render(
    <TapGuard>
      <Text>确定</Text>
    </TapGuard>,
  );
  fireEvent(screen.getByText('确定'), 'startShouldSetResponderCapture', {
    target: standingAt(100),
    nativeEvent: { pageX: 40, pageY: 80 },
  });
  // Time passes, and nothing else runs.
  jest.setSystemTime(Date.now() + 900);
  act(() => holdTappedPlace());
  const catchers = screen.UNSAFE_root.findAll(isCatcher);
  act(() => void jest.advanceTimersByTime(2000));
  jest.useRealTimers();
  expect(catchers.length).toBeGreaterThan(0);
});

test.each([
  ['stays where it is can be tapped again at once', 100, 0],
  ['has moved away leaves its place to nobody', 148, 1],
  ['has gone leaves its place to nobody', 0, 1],
])('what %s', async (_, bottom, catchers) => {
  render(
    <TapGuard>
      <Text>+</Text>
    </TapGuard>,
  );
  const plus = standingAt(100);
  fireEvent(screen.getByText('+'), 'startShouldSetResponderCapture', {
    target: plus,
    nativeEvent: { pageX: 40, pageY: 80 },
  });
  plus.getBoundingClientRect = () => ({ bottom });
  await act(async () => holdIfMoved());
  expect(screen.UNSAFE_root.findAll(isCatcher, { deep: false })).toHaveLength(catchers);
  await act(secondTap);
});
