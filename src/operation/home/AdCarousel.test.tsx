import { act, render, screen } from '@testing-library/react-native';
import { ScrollView } from 'react-native';
import { AdCarousel } from './AdCarousel';

test('the banners turn by themselves, and a new list begins with its first', () => {
  jest.useFakeTimers();
  const banners = () => [{ adId: '1' }, { adId: '2' }, { adId: '3' }];
  const { rerender } = render(<AdCarousel banners={banners()} />);
  const { scrollTo } = screen.UNSAFE_getByType(ScrollView).instance;
  const turn = () => {
    act(() => jest.advanceTimersByTime(3000));
    return scrollTo.mock.lastCall[0].x;
  };
  const second = turn();
  expect(second).toBeGreaterThan(0);
  expect(turn()).toBe(second * 2);
  rerender(<AdCarousel banners={banners()} />);
  expect(scrollTo).toHaveBeenLastCalledWith({ x: 0, animated: false });
  expect(turn()).toBe(second);
  jest.useRealTimers();
});
