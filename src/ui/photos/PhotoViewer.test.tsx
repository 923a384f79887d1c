import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Dimensions, ScrollView } from 'react-native';
import { PhotoViewer } from './PhotoViewer';

const UPRIGHT = { width: 390, height: 844, scale: 2, fontScale: 1 };
const LYING = { ...UPRIGHT, width: 844, height: 390 };
const turn = (window: typeof UPRIGHT) => act(() => Dimensions.set({ window, screen: window }));

test('a phone that is turned goes on showing the same photo', () => {
  turn(UPRIGHT);
  render(<PhotoViewer photos={['a.jpg', 'b.jpg']} onClose={jest.fn()} />);
  const pager = () => screen.UNSAFE_getByType(ScrollView);
  const scroll = (x: number, { width }: typeof UPRIGHT) =>
    fireEvent.scroll(pager(), {
      nativeEvent: { contentOffset: { x }, layoutMeasurement: { width } },
    });
  scroll(390, UPRIGHT);
  // Both photos fit on the screen until the app hears of its new width.
  scroll(0, LYING);
  turn(LYING);
  fireEvent(pager(), 'layout');
  expect(pager().instance.scrollTo).toHaveBeenLastCalledWith({ x: 844, animated: false });
  expect(screen.getByText('2 / 2')).toBeTruthy();
});
