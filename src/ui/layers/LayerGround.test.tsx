import { render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { FullScreenPageLayer } from './FullScreenPageLayer';
import { LayerGround } from './LayerGround';

const layerOf = (text: string) => (
  <FullScreenPageLayer visible onRequestClose={jest.fn()}>
    <Text>{text}</Text>
  </FullScreenPageLayer>
);

test('a screen reader hears the open layer and nothing below it', () => {
  const page = (open: boolean) => (
    <>
      <LayerGround>
        <Text>订单</Text>
      </LayerGround>
      {open && layerOf('消息中心')}
    </>
  );
  render(page(true));
  expect([screen.queryByText('订单'), screen.queryByText('消息中心')]).toEqual([
    null,
    expect.anything(),
  ]);
  screen.rerender(page(false));
  expect(screen.getByText('订单')).toBeTruthy();
});

test('a layer never silences the ground that it stands on', () => {
  render(
    <LayerGround>
      <LayerGround>
        <Text>订单</Text>
      </LayerGround>
      {layerOf('订单详情')}
    </LayerGround>,
  );
  expect(screen.queryByText('订单')).toBeNull();
  expect(screen.getByText('订单详情')).toBeTruthy();
});
