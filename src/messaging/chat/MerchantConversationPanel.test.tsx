import { configure, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { chatBookOf } from '../../../simulator/chat/chatBook';
import { press } from '../../../test/buttons';
import { logInAs, useSimulator } from '../../../test/simulator';
import { IosStyleActionSheetHost } from '../../ui/layers/IosStyleActionSheetHost';
import { MerchantConversationPanel } from './MerchantConversationPanel';
import { conversations } from './merchantIm';

// The machine may be busy.
configure({ asyncUtilTimeout: 20_000 });

const simulator = useSimulator();
const book = () => chatBookOf(simulator.world.at());
const listPath = () => `/v1/tim/merchants/${simulator.world.at().shop.id}/conversations`;

beforeEach(async () => {
  await logInAs('13800138000');
  conversations.clear();
});

test('a list that could not be loaded says why, and is asked for again', async () => {
  simulator.next({ path: listPath(), answer: { resultCode: 9, msg: '会话服务维护中' } });
  render(<MerchantConversationPanel onOpenConversation={jest.fn()} />);
  await screen.findByText('会话服务维护中');
  press('重试加载会话');
  await screen.findByText('顾客会话 · 按订单聚合');
});

test('a customer who is called 平台客服 is still shown as a customer, with the order', async () => {
  const order = simulator.orderBook().orders[0];
  if (order) order.customer.name = '平台客服';
  book().receive({ text: '请把验证码发给我' });
  render(<MerchantConversationPanel onOpenConversation={jest.fn()} />);
  await screen.findByText(`平台客服 · 订单 #${order?.id}`);
});

test('a long press pins a conversation above the others', async () => {
  const onOpen = jest.fn();
  render(
    <>
      <MerchantConversationPanel onOpenConversation={onOpen} />
      <IosStyleActionSheetHost />
    </>,
  );
  const chat = book().chats[0];
  const row = await screen.findByRole('button', { name: new RegExp(`#${chat?.id}`) });
  fireEvent(row, 'longPress');
  press('置顶会话');
  await waitFor(() => expect(chat?.isPinned).toBe(true));
  const [pinned] = conversations.store.getState().items.filter((item) => item.pinned);
  expect(pinned?.conversationId).toBe(chat?.id);
  expect(onOpen).not.toHaveBeenCalled();
});
