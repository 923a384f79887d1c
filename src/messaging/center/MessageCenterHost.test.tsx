import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { chatBookOf } from '../../../simulator/chat/chatBook';
import { noticesOf } from '../../../simulator/push/notices';
import { press } from '../../../test/buttons';
import { logInAs, useSimulator } from '../../../test/simulator';
import { PATHS } from '../../net/paths';
import { conversations } from '../chat/merchantIm';
import { MessageCenterHost } from './MessageCenterHost';
import { openMessageCenter } from './messageCenter';

jest.mock('react-native-webview', () => ({ WebView: 'WebView' }));
jest.mock('@react-native-camera-roll/camera-roll', () => ({}));

const simulator = useSimulator();

test('a notice counts as read once it was seen, not when its answer was lost or came too late', async () => {
  await logInAs('13800138000');
  const [newest] = noticesOf(simulator.world.at());
  const openLink = jest.fn(() => true);
  render(<MessageCenterHost openAppLink={openLink} />);
  act(() => openMessageCenter());
  await screen.findByText('今晚 23:30 至次日 1:00 系统升级', {}, { timeout: 20_000 });
  const detail = `${PATHS.noticeDetail}${newest?.id}`;

  simulator.next({ path: detail, delay: 300 });
  press(/系统升级/);
  await waitFor(() => press('返回'));
  await act(() => new Promise((resolve) => setTimeout(resolve, 600)));
  expect(newest?.isRead).toBe(false);

  simulator.next({ path: detail, cut: true });
  press(/系统升级/);
  if (newest) newest.title = '系统升级改到明晚';
  fireEvent.press(await screen.findByText('重试'));
  const content = await screen.findByLabelText('通知正文');
  expect(screen.getByRole('header', { name: '系统升级改到明晚' })).toBeVisible();
  expect(content.props.source).toEqual({ html: expect.stringContaining('<b>23:30') });
  await waitFor(() => expect(newest?.isRead).toBe(true));

  const link = { nativeEvent: { data: '{"link":"qivmerchant://mine"}' } };
  fireEvent(content, 'message', link);
  expect(openLink).not.toHaveBeenCalled();
  fireEvent(content, 'touchStart');
  fireEvent(content, 'message', link);
  expect(openLink).toHaveBeenCalledWith('qivmerchant://mine');
  expect(screen.queryByText('消息')).toBeNull();
});

test('a press on the chats that are shown asks for what is new there', async () => {
  await logInAs('13800138000');
  const load = jest.spyOn(conversations, 'loadFromTop');
  render(<MessageCenterHost openAppLink={jest.fn()} />);
  act(() => openMessageCenter({ initialTab: 'chat' }));
  await screen.findByText('顾客会话 · 按订单聚合');
  expect(load).toHaveBeenCalledTimes(1);
  fireEvent.press(screen.getByRole('tab', { name: /^会话/ }));
  expect(load).toHaveBeenCalledTimes(2);
  await act(async () => load.mock.results[1]?.value);
});

test('whoever comes for an order is led to its conversation once, and never out of another one', async () => {
  await logInAs('13800138000');
  const book = chatBookOf(simulator.world.at());
  const [order] = simulator.orderBook().orders;
  const [other] = book.chats;
  const write = async (text: string) => {
    book.receive({ text });
    await act(() => conversations.reload());
  };
  const expectOpen = (id?: string) =>
    expect(screen.getByRole('header', { name: new RegExp(`#${id}`) })).toBeVisible();
  render(<MessageCenterHost openAppLink={jest.fn()} />);
  act(() => openMessageCenter({ orderId: `${order?.id} ` }));
  fireEvent.press(await screen.findByRole('button', { name: new RegExp(`#${other?.id}`) }));
  await write('在吗');
  expectOpen(other?.id);

  act(() => openMessageCenter({ orderId: order?.id }));
  await waitFor(() => expectOpen(order?.id));
  press('返回');
  await write('还在吗');
  expect(screen.queryByRole('button', { name: '返回' })).toBeNull();
});
