import { fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { lazyNamed } from './lazyNamed';
import { Place } from './Place';

interface GreetingProps {
  to: string;
  onBack?: () => void;
}

function Greeting({ to }: GreetingProps) {
  return <Text>您好，{to}</Text>;
}

/** The page's code comes only from the second request on. */
function cutOnce() {
  const load = jest.fn(async () => ({ Greeting }));
  load.mockRejectedValueOnce(new TypeError('Failed to fetch'));
  return { load, Lazy: lazyNamed(load, 'Greeting') };
}

test('a page that could not be loaded says so in its place and comes at the next try', async () => {
  const { Lazy } = cutOnce();
  render(
    <>
      <Lazy to="掌柜" />
      <Text>标签栏</Text>
    </>,
  );
  fireEvent.press(await screen.findByRole('button', { name: '重试' }));
  expect(await screen.findByText('您好，掌柜')).toBeTruthy();
  expect(screen.getByText('标签栏')).toBeTruthy();
});

test('a page that could not be loaded is asked for again when its tab is shown again', async () => {
  const { Lazy } = cutOnce();
  const tab = (shown: boolean) => (
    <Place shown={shown}>
      <Lazy to="掌柜" />
    </Place>
  );
  render(tab(true));
  await screen.findByText('页面加载失败');
  screen.rerender(tab(false));
  screen.rerender(tab(true));
  expect(await screen.findByText('您好，掌柜')).toBeTruthy();
});

test('a page opened again is asked for again, and once it is there shows at once', async () => {
  const { load, Lazy } = cutOnce();
  render(<Lazy to="掌柜" />);
  await screen.findByText('页面加载失败');
  screen.unmount();
  render(<Lazy to="店长" />);
  await screen.findByText('您好，店长');
  screen.unmount();
  render(<Lazy to="老板" />);
  expect(screen.getByText('您好，老板')).toBeTruthy();
  expect(load).toHaveBeenCalledTimes(2);
});

test('a page that could not be loaded lets the merchant leave', async () => {
  const { Lazy } = cutOnce();
  const close = jest.fn();
  render(<Lazy to="掌柜" onBack={close} />);
  fireEvent.press(await screen.findByRole('button', { name: '返回' }));
  expect(close).toHaveBeenCalledTimes(1);
});
