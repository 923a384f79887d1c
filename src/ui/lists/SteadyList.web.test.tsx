import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';

// Read past the compiler, which checks the tests without the browser's types.
const { SteadyList }: typeof import('./SteadyList') = jest.requireActual('./SteadyList.web');

const listOf = (keys: string) => (
  <SteadyList
    data={[...keys]}
    keyExtractor={(key) => key}
    renderItem={({ item }) => <Text>{item}</Text>}
  />
);

interface Part {
  instance?: { state?: { cellsAroundViewport?: object } };
}

/** The browser's list breaks down when it is told to draw a row beyond the last. */
function drawnRange() {
  const rangeOf = ({ instance }: Part) => instance?.state?.cellsAroundViewport;
  return rangeOf(screen.UNSAFE_root.findAll((part: Part) => !!rangeOf(part))[0]);
}

test('a row that moves up to the top pushes no other over the end', () => {
  jest.useFakeTimers();
  render(listOf('abcd'));
  act(() => jest.advanceTimersByTime(1000));
  screen.rerender(listOf('cabd'));
  expect(drawnRange()).toEqual({ first: 1, last: 3 });
});
