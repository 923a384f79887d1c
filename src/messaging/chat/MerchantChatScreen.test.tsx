import { act, configure, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import type { ReactElement, ReactNode } from 'react';
import { AccessibilityInfo } from 'react-native';
import { chatBookOf } from '../../../simulator/chat/chatBook';
import { press } from '../../../test/buttons';
import { logInAs, useSimulator } from '../../../test/simulator';
import { useTips } from '../../../test/tips';
import { clearAuth } from '../../session/session';
import { FullScreenPageLayer } from '../../ui/layers/FullScreenPageLayer';
import { IosStyleActionSheetHost } from '../../ui/layers/IosStyleActionSheetHost';
import { LayerGround } from '../../ui/layers/LayerGround';
import { Place } from '../../ui/Place';
import { MerchantChatScreen } from './MerchantChatScreen';
import { chatOf, conversations } from './merchantIm';

// The machine may be busy.
configure({ asyncUtilTimeout: 20_000 });

const simulator = useSimulator();
const tips = useTips();
const book = () => chatBookOf(simulator.world.at());

/** Opens the newest conversation that fits. */
async function openChat(isWanted = (_id: string) => true) {
  await logInAs('13800138000');
  conversations.clear();
  await conversations.reload();
  const { items } = conversations.store.getState();
  const conversation = items.find(({ conversationId }) => isWanted(conversationId));
  if (!conversation) throw new Error('There is no such conversation.');
  render(
    <>
      <MerchantChatScreen conversation={conversation} onBack={jest.fn()} />
      <IosStyleActionSheetHost />
    </>,
  );
  const isLoading = () => screen.queryByRole('progressbar') !== null;
  await waitFor(() => expect(isLoading()).toBe(false));
  return book().find(conversation.conversationId);
}

test('a quick reply takes the place of what was typed, and waits to be sent', async () => {
  const chat = await openChat();
  const before = chat.messages.length;
  const field = screen.getByPlaceholderText('发条消息 …');
  fireEvent.changeText(field, '稍');
  press('马上帮您催骑手');
  expect(field.props.value).toBe('马上帮您催骑手');
  expect(chat.messages).toHaveLength(before);
  press('发送');
  expect(field.props.value).toBe('');
  await waitFor(() => expect(chat.messages.at(-1)?.content).toBe('马上帮您催骑手'));
});

test('what was written when a login expired is still there after the next one, but not in another shop', async () => {
  const isManager = (id: string) => id.startsWith('CUS_');
  const field = () => screen.getByPlaceholderText('发条消息 …');
  await openChat(isManager);
  fireEvent.changeText(field(), '退款明天到账');
  screen.unmount();
  await clearAuth();
  await openChat(isManager);
  expect(field().props.value).toBe('退款明天到账');
  const { items } = conversations.store.getState();
  const manager = items.find(({ conversationId }) => isManager(conversationId));
  if (!manager) throw new Error('There is no manager.');
  // The same manager writes with other shops, too.
  const elsewhere = chatOf({ ...manager, merchantUserId: '1068232' });
  expect(elsewhere.store.getState().text).toBe('');
});

test('what the customer answers in an open chat is told to who cannot see it', async () => {
  const announce = jest.spyOn(AccessibilityInfo, 'announceForAccessibility');
  const chat = await openChat();
  await screen.findAllByLabelText(/^我：/);
  expect(announce).not.toHaveBeenCalled();
  book().receive({ orderId: chat.id, text: '到哪了？' });
  conversations.reloadSoon(0);
  await waitFor(() => expect(announce).toHaveBeenCalledWith(expect.stringMatching(/：到哪了？$/)));
});

test('a refused report says why and keeps its text; only a taken one is told as handed in', async () => {
  const chat = await openChat();
  const answer = { resultCode: 3, msg: '今天的举报次数已用完' };
  simulator.next({ path: '/v1/tim/', times: 99, answer });
  press('举报');
  press('其他');
  fireEvent.changeText(await screen.findByLabelText('举报补充说明'), ` ${'骂'.repeat(250)}`);
  press('提交举报');
  expect(screen.getByText('提交中…')).toBeVisible();
  await waitFor(() => expect(tips()).toEqual(['今天的举报次数已用完']));
  expect(screen.getByLabelText('举报补充说明').props.value).toHaveLength(200);
  expect(chat.reports).toEqual([]);
});

test.each<[string, (chat: ReactNode, isSeen: boolean) => ReactElement]>([
  ['behind another tab', (chat, isSeen) => <Place shown={isSeen}>{chat}</Place>],
  [
    'under the message center',
    (chat, isSeen) => (
      <>
        <LayerGround>{chat}</LayerGround>
        <FullScreenPageLayer visible={!isSeen} onRequestClose={jest.fn()} />
      </>
    ),
  ],
])('a chat that lies %s reads nothing', async (_, place) => {
  const chat = await openChat();
  await waitFor(() => expect(chat.unread).toBe(0));
  const [conversation] = conversations.store.getState().items;
  if (!conversation) throw new Error('There is no conversation.');
  const put = (isSeen: boolean) =>
    screen.rerender(
      place(<MerchantChatScreen conversation={conversation} onBack={jest.fn()} />, isSeen),
    );
  put(false);
  book().receive({ orderId: chat.id, text: '到哪了？' });
  await act(() => conversations.reload());
  await act(() => new Promise((resolve) => setTimeout(resolve, 800)));
  expect(chat.unread).toBe(1);
  put(true);
  await waitFor(() => expect(chat.unread).toBe(0));
});

test('a pause of more than five minutes is told, a shorter one is not', async () => {
  const now = simulator.world.now().getTime();
  const [first] = book().chats;
  if (!first) throw new Error('Nobody has written.');
  const at = (seconds: number) => ({
    timMsgId: `${seconds}`,
    from: 'customer_1',
    to: 'merchant_1',
    type: 1,
    content: `${seconds}`,
    time: now + seconds * 1000,
  });
  first.messages = [0, 300, 601].map(at);
  await openChat((id) => id === first.id);
  expect(screen.getAllByText(/^\d{4}-\d\d-\d\d \d\d:\d\d$/)).toHaveLength(2);
  await act(async () => {});
});
