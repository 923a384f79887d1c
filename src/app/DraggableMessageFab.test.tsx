import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { DraggableMessageFab } from './DraggableMessageFab';
import { readFabPoint } from './messageFabPosition';

const onPress = jest.fn();
const at = (pageX: number, pageY: number) => ({ nativeEvent: { pageX, pageY } });

function drag(x: number, y: number): void {
  const fab = screen.getByRole('button');
  fireEvent(fab, 'responderGrant', at(300, 500));
  fireEvent(fab, 'responderMove', at(300 + x, 500 + y));
  fireEvent(fab, 'responderMove', at(300 + x / 2, 500 + y / 2));
  fireEvent(fab, 'responderRelease', at(300 + x / 2, 500 + y / 2));
}

test('a short touch opens the messages, a longer one only moves the button', async () => {
  render(<DraggableMessageFab unread={100} onPress={onPress} />);
  expect(screen.getByLabelText('消息中心，100条未读，可拖动')).toHaveTextContent(/99\+/);

  drag(-12, -80);
  expect(onPress).not.toHaveBeenCalled();
  const stored = await readFabPoint();
  expect(stored).toBeDefined();
  expect(screen.getByRole('button')).toHaveStyle({ left: stored?.x, top: stored?.y });

  drag(5, 5);
  expect(onPress).toHaveBeenCalledTimes(1);
});

test('it rests at the side where it was left, also when it is drawn anew', async () => {
  const { unmount } = render(<DraggableMessageFab unread={0} onPress={onPress} />);
  await act(readFabPoint);
  drag(-900, -160);
  unmount();
  render(<DraggableMessageFab unread={0} onPress={onPress} />);
  const stored = await act(readFabPoint);
  expect(stored?.x).toBe(14);
  expect(screen.getByRole('button')).toHaveStyle({ left: stored?.x, top: stored?.y });
});
