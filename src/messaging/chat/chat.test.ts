import { AppState } from 'react-native';
import { chatBookOf } from '../../../simulator/chat/chatBook';
import { chatLineOf } from '../../../simulator/chat/chatLine';
import { seededShops } from '../../../simulator/core/seeds';
import { logInAs, useSimulator } from '../../../test/simulator';
import { useTips } from '../../../test/tips';
import { MESSAGE_TYPE } from '../../api/chat/messages';
import { DOMAINS } from '../../net/domains';
import { PATHS } from '../../net/paths';
import { pickFromLibrary } from '../../platform/imagePicker';
import { getSecret } from '../../platform/secretStore';
import { loggedOut, shopChanged } from '../../session/appEvents';
import { clearAuth, setShopId } from '../../session/session';
import { createChat } from './chat';
import { mergeMerchantChatMessages } from './chatMessages';
import { createChatSender } from './chatSender';
import { createChatSession } from './chatSession';
import { createConversations } from './conversations';

jest.mock('../../platform/imagePicker');

const simulator = useSimulator();
const tips = useTips();
const book = () => chatBookOf(simulator.world.at());
const line = () => chatLineOf({ world: simulator.world });
const reached = () => line().messages.map(({ payload }) => (payload as { text: string }).text);

/** Opens the conversation with a customer who has just written "少放辣". */
async function openChat() {
  await logInAs('13800138000');
  book().receive({ text: '少放辣' });
  const session = createChatSession();
  const conversations = createConversations(session);
  await conversations.reload();
  const [conversation] = conversations.store.getState().items;
  if (!conversation) throw new Error('Nobody has written.');
  const chat = createChat(conversation, {
    session,
    conversations,
    sender: createChatSender(session),
  });
  const leave = chat.start();
  const shown = () => {
    const { data = [] } = chat.history.store.getState();
    return mergeMerchantChatMessages(data, chat.store.getState().own);
  };
  const texts = () => shown().map(({ text }) => text);
  const send = async (text: string) => {
    chat.type(text);
    chat.sendText();
    await aWhile();
  };
  await aWhile();
  return { chat, conversation, conversations, session, leave, shown, texts, send };
}

const aWhile = (ms = 1000) => jest.advanceTimersByTimeAsync(ms);

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('an answer stands in the chat at once, and stays there until the history has it', async () => {
  const { chat, texts, conversation } = await openChat();
  simulator.next({ path: '/kit/message', delay: 5000 });
  chat.type(' 好的 ');
  chat.sendText();
  expect([texts().at(-1), chat.store.getState().text]).toEqual(['好的', '']);
  await chat.history.load();
  expect(texts().at(-1)).toBe('好的');
  await aWhile(6000);
  expect(texts().filter((text) => text === '好的')).toHaveLength(1);
  expect(book().find(conversation.conversationId).messages.at(-1)).toMatchObject({
    content: '好的',
    from: `merchant_${simulator.world.at().shop.id}`,
  });
});

test('an answer reaches the customer of its chat, whoever has written meanwhile', async () => {
  const { conversation, send } = await openChat();
  const { conversationId, peerId } = conversation;
  const other = simulator.orderBook().orders.find(({ id }) => id !== conversationId);
  book().receive({ orderId: other?.id, text: '在吗' });
  await aWhile();
  await send('好的');
  const answer = line().messages.at(-1);
  expect([answer?.to, JSON.parse(answer?.cloudCustomData ?? '').orderId]).toEqual([
    peerId,
    conversationId,
  ]);
});

test('a chat of two thousand messages opens at its newest fifty', async () => {
  const { chat, conversation, texts } = await openChat();
  const { messages } = book().find(conversation.conversationId);
  const [first] = messages;
  if (!first) throw new Error('Nobody has written.');
  messages.unshift(
    ...Array.from({ length: 2000 }, (_, index) => ({
      ...first,
      timMsgId: `old ${index}`,
      content: `${index}`,
      time: first.time - (2000 - index) * 1000,
    })),
  );
  await chat.history.load();
  expect(texts()).toHaveLength(50);
  expect([texts()[0], texts().at(-1)]).toEqual(['1951', '少放辣']);
});

test('a text that did not get through stays in the chat, and is sent again from there', async () => {
  const { chat, shown, texts, send } = await openChat();
  const answer = { code: 20003, message: '对方已注销' };
  simulator.next({ path: '/kit/message', answer });
  await send('您好');
  expect(tips()).toEqual(['对方已注销']);
  const failed = shown().at(-1);
  expect([failed, chat.store.getState().text]).toEqual([
    expect.objectContaining({ text: '您好', isFailed: true }),
    '',
  ]);
  await send('稍等');
  expect(texts()).toEqual(['少放辣', '您好', '稍等']);
  chat.sendAgain(failed?.id ?? '');
  await aWhile();
  expect(reached().slice(-2)).toEqual(['稍等', '您好']);
  expect(shown().filter(({ isFailed }) => isFailed)).toEqual([]);
});

test('whoever cannot send because the login has expired is told so', async () => {
  const { send } = await openChat();
  simulator.next({ path: '/kit/message', answer: { code: 2999, message: 'not login' } });
  const answer = { resultCode: 401, msg: '登录已过期，请重新登录' };
  simulator.next({ path: PATHS.timUserSig, answer });
  await send('好的');
  expect(tips()).toEqual([answer.msg]);
});

test('a message whose answer was lost reaches the customer once, pressed again or written again', async () => {
  const { chat, shown, send } = await openChat();
  simulator.next({ path: '/kit/message', times: 2, lost: true });
  await send('马上好');
  simulator.next({ path: '/kit/message', answer: { code: 20003, message: '请稍后再发' } });
  chat.sendAgain(shown().at(-1)?.id ?? '');
  await aWhile();
  expect(tips()).toEqual(['网络异常，请检查网络后重试', '请稍后再发']);
  await send('马上好');
  expect(reached().filter((text) => text === '马上好')).toHaveLength(1);
  expect(shown().filter(({ text }) => text === '马上好')).toHaveLength(1);
  await send('马上好');
  expect(reached().filter((text) => text === '马上好')).toHaveLength(2);
});

test('the same answer to another question reaches the customer, too', async () => {
  const { conversation, send } = await openChat();
  simulator.next({ path: '/kit/message', times: 2, lost: true });
  await send('马上好');
  book().receive({ orderId: conversation.conversationId, text: '半小时了！' });
  await aWhile();
  await send('马上好');
  expect(reached().slice(1)).toEqual(['马上好', '半小时了！', '马上好']);
});

test('what is written before the history is there, and again after it, reaches the customer once', async () => {
  const { conversation, conversations, session, leave } = await openChat();
  leave();
  const chat = createChat(conversation, {
    session,
    conversations,
    sender: createChatSender(session),
  });
  const path = `${PATHS.timConversations}/${conversation.conversationId}/messages`;
  simulator.next({ path, delay: 4000 });
  simulator.next({ path: '/kit/message', times: 2, lost: true });
  chat.start();
  for (const _ of ['at once', 'later']) {
    chat.type('马上好');
    chat.sendText();
    await aWhile(6000);
  }
  expect(reached()).toEqual(['少放辣', '马上好']);
});

test('a signature that expires while a message is sent is renewed, and the merchant hears nothing', async () => {
  const { send } = await openChat();
  simulator.next({ path: '/kit/message', answer: { code: 70001, message: 'UserSig expired' } });
  simulator.log.length = 0;
  await send('好的');
  expect(tips()).toEqual([]);
  expect(reached().filter((text) => text === '好的')).toHaveLength(1);
  expect(simulator.log.filter(({ path }) => path === '/kit/login')).toHaveLength(1);
});

test('nothing leaves while the chat kit is still logged in for another shop', async () => {
  const { session, send, shown } = await openChat();
  const { data: login } = await session.ensureReady();
  if (login) jest.spyOn(login.kit, 'getLoginUser').mockReturnValue('merchant_1068232');
  await send('好的');
  expect(reached()).not.toContain('好的');
  expect(shown().at(-1)).toMatchObject({ text: '好的', isFailed: true });
});

describe('read is what was shown', () => {
  const chatOf = (conversation: { conversationId: string }) =>
    book().find(conversation.conversationId);

  test('a chat whose history did not come, or that is out of sight, stays unread', async () => {
    const { chat, conversation, conversations, leave } = await openChat();
    leave();
    const unread = () => [
      chatOf(conversation).unread,
      conversations.store.getState().items[0]?.unread,
    ];
    book().receive({ orderId: conversation.conversationId, text: '到哪了？' });
    await aWhile(2000);
    expect(unread()).toEqual([1, 1]);

    const path = `/v1/tim/conversations/${conversation.conversationId}/messages`;
    simulator.next({ path, answer: { resultCode: 5, msg: '系统繁忙' } });
    chat.start();
    await aWhile();
    expect(unread()).toEqual([1, 1]);
    await chat.load();
    await aWhile();
    expect(unread()).toEqual([0, 0]);
  });

  test('what comes into the shown chat is read at once, and marked once', async () => {
    const { conversation, conversations } = await openChat();
    simulator.log.length = 0;
    book().receive({ orderId: conversation.conversationId, text: '到哪了？' });
    await aWhile(3000);
    expect(chatOf(conversation).unread).toBe(0);
    expect(conversations.store.getState().items[0]?.unread).toBe(0);
    expect(simulator.log.filter(({ path }) => path.endsWith('/read'))).toHaveLength(1);
  });

  test('a chat without a message of the customer is read once it was shown, too', async () => {
    const { chat, conversation, leave } = await openChat();
    leave();
    const told = chatOf(conversation);
    Object.assign(told, { unread: 1, messages: [] });
    chat.start();
    await aWhile();
    expect(told.unread).toBe(0);
  });

  test('nothing is read on a phone that was put away, until it is taken up again', async () => {
    const { conversation, conversations } = await openChat();
    Object.assign(AppState, { currentState: 'background' });
    book().receive({ orderId: conversation.conversationId, text: '到哪了？' });
    await aWhile(3000);
    expect(chatOf(conversation).unread).toBe(1);
    Object.assign(AppState, { currentState: 'active' });
    conversations.reloadSoon();
    await aWhile(3000);
    expect(chatOf(conversation).unread).toBe(0);
  });
});

test('what got through while another shop was opened stands in the history of its own', async () => {
  const { chat, conversation, leave } = await openChat();
  simulator.next({ path: '/kit/message', delay: 2000 });
  chat.type('好的');
  chat.sendText();
  await aWhile(500);
  leave();
  await setShopId(seededShops()[1]?.id);
  shopChanged.emit();
  await aWhile(3000);
  expect(book().find(conversation.conversationId).messages.at(-1)?.content).toBe('好的');
});

test('a message stays when only its copy for the platform failed, and the copy is made up for', async () => {
  const { chat, conversation, texts, send } = await openChat();
  simulator.next({ path: PATHS.timMessages, cut: true });
  simulator.next({ path: PATHS.timMessages, lost: true });
  await send('给您多放了饭');
  expect(texts().at(-1)).toBe('给您多放了饭');
  await chat.history.load();
  await aWhile();
  expect(texts().at(-1)).toBe('给您多放了饭');
  book().receive({ orderId: conversation.conversationId, text: '谢谢' });
  await aWhile(2000);
  const { messages } = book().find(conversation.conversationId);
  expect(messages.map(({ content }) => content)).toEqual(['少放辣', '给您多放了饭', '谢谢']);
});

test('a copy that an expired login kept back gets into the history with the next login', async () => {
  const { conversation, send } = await openChat();
  const answer = { resultCode: 401, msg: '登录已过期，请重新登录' };
  simulator.next({ path: PATHS.timMessages, answer });
  await send('给您多放了饭');
  await clearAuth();
  await logInAs('13800138000');
  const session = createChatSession();
  createConversations(session).reloadSoon();
  await aWhile(2000);
  const { messages } = book().find(conversation.conversationId);
  expect(messages.map(({ content }) => content)).toEqual(['少放辣', '给您多放了饭']);
});

test('a copy waits until the shop that wrote the message is open again', async () => {
  const { conversation, conversations, send } = await openChat();
  const own = simulator.world.at().shop.id;
  const stored = () => book().find(conversation.conversationId).messages.length;
  simulator.next({ path: PATHS.timMessages, cut: true });
  simulator.next({ path: PATHS.timMessages, cut: true });
  await send('给您多放了饭');
  for (const [shopId, messages] of [
    [seededShops()[1]?.id, 1],
    [own, 2],
  ]) {
    await setShopId(shopId);
    shopChanged.emit();
    conversations.reloadSoon();
    await aWhile(3000);
    expect(stored()).toBe(messages);
  }
});

test('a copy is kept on this phone until it got there: the app may be closed at any moment', async () => {
  const { send } = await openChat();
  const kept = async () => (await getSecret('@qiv_waiting_message_copies')) ?? '[]';
  simulator.next({ path: PATHS.timMessages, delay: 5000 });
  await send('给您多放了饭');
  expect(await kept()).toContain('给您多放了饭');
  await aWhile(5000);
  expect(await kept()).toBe('[]');
});

test('a customer whom the platform names only later is written to without opening the chat anew', async () => {
  const { chat, conversation, conversations, send } = await openChat();
  const row = { ...conversation, peerId: '' };
  conversations.change(conversation.conversationId, () => row);
  await send('好的');
  expect(reached()).not.toContain('好的');
  conversations.change(conversation.conversationId, () => conversation);
  chat.sendAgain(chat.store.getState().own.at(-1)?.id ?? '');
  await aWhile();
  expect(reached()).toContain('好的');
});

test('nothing leaves in the name of a shop that was opened meanwhile', async () => {
  const { chat, session } = await openChat();
  simulator.next({ path: '/kit/message', answer: { code: 2801, message: 'timeout' }, delay: 2000 });
  chat.type('好的');
  chat.sendText();
  await aWhile(500);
  await setShopId(seededShops()[1]?.id);
  shopChanged.emit();
  void session.ensureReady();
  await aWhile(30_000);
  expect(reached()).not.toContain('好的');
});

test('a picture whose answer was lost arrives once, and so does another one of its size', async () => {
  const { chat, shown } = await openChat();
  const pictures = () => line().messages.filter(({ type }) => type === 'TIMImageElem');
  const sendPicture = async (uri: string) => {
    const picture = { uri, fileSize: 48213, type: 'image/jpeg' };
    jest.mocked(pickFromLibrary).mockResolvedValue({ assets: [picture] });
    void chat.sendPicture();
    await aWhile(2000);
  };
  simulator.next({ path: '/kit/message', times: 2, lost: true });
  await sendPicture('file:///soup.jpg');
  chat.sendAgain(shown().at(-1)?.id ?? '');
  await aWhile(2000);
  expect(pictures()).toHaveLength(1);
  simulator.next({ path: '/kit/message', times: 2, lost: true });
  await sendPicture('file:///rice.jpg');
  await sendPicture('file:///bill.jpg');
  expect(pictures()).toHaveLength(3);
});

test('a picture that failed goes with its file, and a text that failed stays', async () => {
  const { chat, shown, texts, send } = await openChat();
  const answer = { code: 20003, message: '对方已注销' };
  simulator.next({ path: '/kit/message', times: 2, answer });
  await send('您好');
  jest.mocked(pickFromLibrary).mockResolvedValue({ assets: [{ uri: 'file:///a.jpg' }] });
  void chat.sendPicture();
  await aWhile();
  expect(shown().filter(({ isFailed }) => isFailed)).toHaveLength(2);
  loggedOut.emit();
  expect(texts()).toEqual(['您好']);
  await chat.history.load();
  expect(texts()).toEqual(['少放辣', '您好']);
});

test('a picture whose upload outlasts its shop is not sent in the name of the next', async () => {
  const { chat } = await openChat();
  const path = DOMAINS.uploadImage.slice(DOMAINS.uploadImage.indexOf('/img/'));
  simulator.next({ path, delay: 3000 });
  jest.mocked(pickFromLibrary).mockResolvedValue({ assets: [{ uri: 'file:///a.jpg' }] });
  void chat.sendPicture();
  await aWhile();
  await setShopId(seededShops()[1]?.id);
  shopChanged.emit();
  await aWhile(30_000);
  expect(line().messages.filter(({ type }) => type === 'TIMImageElem')).toEqual([]);
});

test('what was under way when another shop was opened waits in its chat, and is sent from there', async () => {
  const { chat, leave, shown } = await openChat();
  simulator.next({ path: '/kit/message', answer: { code: 2801, message: 'timeout' }, delay: 2000 });
  chat.type('好的');
  chat.sendText();
  await aWhile(500);
  leave();
  const own = simulator.world.at().shop.id;
  for (const shopId of [seededShops()[1]?.id, own]) {
    await setShopId(shopId);
    shopChanged.emit();
    await aWhile(3000);
  }
  chat.start();
  expect(shown().at(-1)).toMatchObject({ text: '好的', isFailed: true });
  chat.sendAgain(shown().at(-1)?.id ?? '');
  await aWhile();
  expect(reached().filter((text) => text === '好的')).toHaveLength(1);
  expect(shown().filter(({ isFailed, isPending }) => isFailed || isPending)).toEqual([]);
});

test('a picture is shown from this phone, and reaches the history under its address', async () => {
  const { chat, conversation, shown } = await openChat();
  const uri = 'file:///a.jpg';
  jest.mocked(pickFromLibrary).mockResolvedValue({ assets: [{ uri, fileName: 'a.jpg' }] });
  void chat.sendPicture();
  void chat.sendPicture();
  await aWhile();
  expect(shown().at(-1)).toMatchObject({ msgType: MESSAGE_TYPE.picture, isSelf: true });
  const { messages } = book().find(conversation.conversationId);
  expect(messages).toHaveLength(2);
  expect(messages[1]).toMatchObject({ type: 2, content: expect.stringMatching(/^http.*\.png$/) });
});

describe('the history and what was sent from here', () => {
  const message = (id: number, isSelf = false) => ({
    id: String(id),
    text: `${id}`,
    timeSec: id,
    msgType: 1,
    isSelf,
  });
  const page = Array.from({ length: 50 }, (_, index) => message(100 + index));
  const idsOf = (...lists: Parameters<typeof mergeMerchantChatMessages>) =>
    mergeMerchantChatMessages(...lists).map(({ id }) => Number(id));

  test('own messages older than a full page go with those of the customer', () => {
    expect(idsOf(page, [message(50, true), message(160, true)]).slice(0, 1)).toEqual([100]);
    expect(idsOf(page, [message(160, true)]).at(-1)).toBe(160);
    expect(idsOf(page.slice(1), [message(50, true)])[0]).toBe(50);
  });

  test('what is being sent stands last, also when the phone is slow by an hour', () => {
    const pending = { ...message(1, true), isPending: true };
    expect(idsOf(page, [pending]).at(-1)).toBe(1);
  });

  test('a picture that the history has without its address is shown from this phone', () => {
    const picture = { ...message(3, true), msgType: 2 };
    const local = { ...picture, localImageUri: 'file:///a.jpg' };
    expect(mergeMerchantChatMessages([picture], [local])).toEqual([local]);
  });
});
