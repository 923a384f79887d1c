import { render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { press } from '../../test/buttons';
import { AppErrorBoundary } from './AppErrorBoundary';

let broken: boolean;

function Orders() {
  if (broken) throw new Error('订单读取失败');
  return <Text>订单列表</Text>;
}

test('a screen that fails to draw gives way to its error until it is drawn again', () => {
  const silenced = jest.spyOn(console, 'error').mockImplementation(() => {});
  broken = true;
  render(
    <AppErrorBoundary>
      <Orders />
    </AppErrorBoundary>,
  );
  expect(screen.getByText('订单读取失败')).toBeTruthy();
  broken = false;
  press('重新加载页面');
  expect(screen.getByText('订单列表')).toBeTruthy();
  silenced.mockRestore();
});
