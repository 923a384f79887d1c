import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { press } from '../../../test/buttons';
import { logInAs, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import { Place } from '../../ui/Place';
import { createOrderTab } from '../orderTab';
import { OrderQueryScreen } from './OrderQueryScreen';

const simulator = useSimulator();

/** Lets the statuses come that every opening asks for. */
const settle = () => act(() => new Promise((resolve) => setTimeout(resolve, 30)));
const phoneField = () => screen.getByLabelText('下单手机号');

beforeEach(() => logInAs('13800138000'));

async function open() {
  const tab = createOrderTab();
  const page = (isOpen: boolean) => (
    <Place>
      <OrderQueryScreen
        tab={tab}
        open={isOpen}
        onClose={() => {}}
        onShowDetail={() => {}}
        onShowRefundProgress={() => {}}
      />
    </Place>
  );
  render(page(true));
  await settle();
  return async () => {
    screen.rerender(page(false));
    screen.rerender(page(true));
    await settle();
  };
}

test('finds the orders of a phone, and says so when it could not look', async () => {
  const { orders } = simulator.orderBook();
  const tel = orders.at(-1)?.customer.tel ?? '';
  const theirs = orders.filter(({ customer }) => customer.tel === tel);
  await open();
  fireEvent.changeText(phoneField(), tel);
  simulator.next({ path: PATHS.orderList, answer: { flag: 0, msg: '系统繁忙' } });
  press('按条件查询订单');
  expect(screen.getByLabelText('查询结果加载中')).toBeTruthy();
  expect(await screen.findByLabelText('系统繁忙。下拉刷新重试')).toBeTruthy();

  press('返回');
  press('按条件查询订单');
  for (const { id } of theirs) expect(await screen.findByText(`订单号：${id}`)).toBeTruthy();
});

test('opens again with the last query, not with what was typed after it', async () => {
  const reopen = await open();
  fireEvent.changeText(phoneField(), '139-0000-4127');
  press('按条件查询订单');
  expect(await screen.findByText('暂无订单')).toBeTruthy();
  press('返回');
  fireEvent.changeText(phoneField(), '1');
  await reopen();
  expect(phoneField().props.value).toBe('13900004127');
});
