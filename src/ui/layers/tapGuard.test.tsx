import { fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { secondTap, TapGuard } from './tapGuard';

test('who drums on a slow button has stopped before it can be pressed again', async () => {
  render(
    <TapGuard>
      <Text>下架</Text>
    </TapGuard>,
  );
  const tap = () =>
    fireEvent(screen.getByText('下架'), 'startShouldSetResponderCapture', {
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
