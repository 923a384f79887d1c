import { fireEvent, render, screen } from '@testing-library/react-native';
import { logInAs, useSimulator } from '../../test/simulator';
import { PATHS } from '../net/paths';
import { OrderGoodsDetailModal } from './OrderGoodsDetailModal';

const simulator = useSimulator();
beforeEach(() => logInAs('13800138000'));

test('goods that could not be loaded are no dish, and come at the next try', async () => {
  const id = simulator.orderBook().orders[0]?.id ?? '';
  simulator.next({ path: PATHS.orderInfo, cut: true });
  const goods = { orderId: id, orderNo: id, remark: '对花生过敏', onClose: () => {} };
  render(<OrderGoodsDetailModal visible {...goods} />);
  expect(screen.getByText('备注：对花生过敏')).toBeTruthy();
  const retry = await screen.findByText('重试');
  expect(screen.queryByText(/^￥/)).toBeNull();
  fireEvent.press(retry);
  expect((await screen.findAllByText(/^￥\d/)).length).toBeGreaterThan(0);
});
