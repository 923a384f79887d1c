import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { button, press } from '../../test/buttons';
import { logInAs, useSimulator } from '../../test/simulator';
import { PATHS } from '../net/paths';
import { AlertHost } from '../ui/AlertHost';
import { NotificationScreen } from './NotificationScreen';
import { NotifyProvider } from './NotifyProvider';

const simulator = useSimulator();
const onSubPageChange = jest.fn();
beforeEach(() => logInAs('13800138000'));

function Shell() {
  const [takeCode, setTakeCode] = useState('');
  return (
    <>
      <NotifyProvider takeCode={takeCode} setTakeCode={setTakeCode}>
        <NotificationScreen onSubPageChange={onSubPageChange} />
      </NotifyProvider>
      <AlertHost />
    </>
  );
}

function type(keys: string[]) {
  for (const key of keys) fireEvent.press(screen.getByLabelText(key));
}

const notices = () =>
  simulator.log.filter(({ path }) => path === PATHS.notifyTake).map(({ data }) => data);

test('a customer is called by the number on the ticket; a refused number stays', async () => {
  render(<Shell />);
  press('通知取餐');
  press('知道了');
  expect(notices()).toHaveLength(0);

  simulator.next({ path: PATHS.notifyTake, answer: { flag: 0, message: '未找到该编号的订单' } });
  type(['删除', '1', '2', '9', '删除']);
  press('通知取餐，将使用订单短号 12');
  expect(await screen.findByText('未找到该编号的订单')).toBeTruthy();
  press('知道了');

  simulator.next({ path: PATHS.notifyTake, answer: { flag: 1 } });
  press('通知取餐，将使用订单短号 12');
  // The next number, typed while the first is on its way.
  type(['3']);
  expect(await screen.findByText('通知用户取餐成功')).toBeTruthy();
  expect(notices().map(({ takeCode }) => takeCode)).toEqual(['12', '12']);
  expect(screen.getByLabelText('订单短号，3')).toBeTruthy();
});

test("today's list calls a customer once and shows it, even when it can't be loaded again", async () => {
  render(<Shell />);
  simulator.next({ path: PATHS.todayOrder, answer: { flag: 0, message: '系统繁忙' } });
  press('今日订单');
  expect(await screen.findByLabelText('系统繁忙。下拉刷新重试')).toBeTruthy();
  press('返回');

  const row = { orderId: '270101120001', isNotifyUserTakeFood: '0' };
  simulator.next({ path: PATHS.todayOrder, answer: { flag: 1, data: { list: [row] } } });
  press('今日订单');
  expect(onSubPageChange).toHaveBeenLastCalledWith(true);
  expect(await screen.findByText('#20001【自提】')).toBeTruthy();

  simulator.next({ path: PATHS.notifyTake, answer: { flag: 1 } });
  simulator.next({ path: PATHS.todayOrder, cut: true });
  press('订单 270101120001 通知用户取餐');
  expect(await screen.findByText('通知用户取餐成功')).toBeTruthy();
  press('知道了');
  expect(button(/已通知取餐/)).toBeDisabled();
  expect(await screen.findByText('加载失败，点击重试')).toBeTruthy();
});
