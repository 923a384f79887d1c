import { AppState } from 'react-native';
import { chatBookOf } from '../../../simulator/chat/chatBook';
import { logInAs, useSimulator } from '../../../test/simulator';
import { createChatSession } from './chatSession';
import { createConversations, unreadIn } from './conversations';

const simulator = useSimulator();
const book = () => chatBookOf(simulator.world.at());

async function openShop() {
  await logInAs('13800138000');
  const session = createChatSession();
  const conversations = createConversations(session);
  await conversations.reload();
  const { store } = conversations;
  const unread = () => unreadIn(store.getState().items);
  const rowOf = (id: string) => {
    const row = store.getState().items.find(({ conversationId }) => conversationId === id);
    if (!row) throw new Error(`There is no conversation ${id}.`);
    return row;
  };
  return { session, conversations, unread, rowOf };
}

/** Lets everything happen that happens within a second. */
const aSecond = () => jest.advanceTimersByTimeAsync(1000);
const chatWithNews = () => {
  const chat = book().chats.find(({ unread }) => unread > 0);
  if (!chat) throw new Error('Nobody has written.');
  return chat;
};

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a pinned customer stands in the list once, and counts once', async () => {
  const pinned = book().chats.find(({ isPinned }) => isPinned);
  if (pinned) pinned.unread = 3;
  const { conversations, unread } = await openShop();
  const ids = conversations.store.getState().items.map(({ conversationId }) => conversationId);
  expect(new Set(ids).size).toBe(ids.length);
  expect(ids).toHaveLength(book().chats.length);
  expect(unread()).toBe(book().chats.reduce((sum, chat) => sum + chat.unread, 0));
});

test('a message is counted within a second, however short ago the list was loaded', async () => {
  const { session, unread } = await openShop();
  await session.ensureReady();
  await aSecond();
  const before = unread();
  book().receive({ text: '少放辣' });
  await aSecond();
  expect(unread()).toBe(before + 1);
  book().receive({ text: '再加个蛋' });
  await aSecond();
  expect(unread()).toBe(before + 2);
});

test('a message that the platform has only seconds after the chat kit told of it is counted', async () => {
  const { session, unread } = await openShop();
  await session.ensureReady();
  await aSecond();
  const before = unread();
  simulator.world.lag = 4000;
  book().receive({ text: '少放辣' });
  await jest.advanceTimersByTimeAsync(3000);
  expect(unread()).toBe(before);
  await jest.advanceTimersByTimeAsync(3000);
  expect(unread()).toBe(before + 1);
});

test('a login that the chat kit lost is renewed with the next refresh', async () => {
  const { session, conversations, unread } = await openShop();
  const { data: login } = await session.ensureReady();
  await login?.kit.logout();
  expect(session.store.getState().name).toBe('loggedOut');
  conversations.reloadSoon();
  await aSecond();
  expect(session.store.getState().name).toBe('ready');
  const before = unread();
  book().receive({ text: '少放辣' });
  await aSecond();
  expect(unread()).toBe(before + 1);
});

test('a login whose answer was lost is tried again, without anybody asking', async () => {
  const { session, conversations, unread } = await openShop();
  simulator.next({ path: '/kit/login', cut: true });
  conversations.reloadSoon(0);
  await aSecond();
  expect(session.store.getState().name).toBe('loggedOut');
  await jest.advanceTimersByTimeAsync(6000);
  const before = unread();
  book().receive({ text: '少放辣' });
  await aSecond();
  expect(unread()).toBe(before + 1);
});

test('a push brings the count up to date although the chat kit lets nobody in', async () => {
  const { conversations, unread } = await openShop();
  const before = unread();
  simulator.next({ path: '/kit/login', times: 99, answer: { code: 70398, message: 'no' } });
  book().receive({ text: '在吗' });
  conversations.reloadSoon();
  await aSecond();
  expect(unread()).toBe(before + 1);
});

test('what was read stays read while the service does not know, and a newer message counts', async () => {
  const { conversations, rowOf } = await openShop();
  const chat = chatWithNews();
  const { unread } = chat;
  simulator.next({ path: `/v1/tim/conversations/${chat.id}/read`, cut: true });
  void conversations.markRead(rowOf(chat.id));
  await aSecond();
  await conversations.reload();
  expect([rowOf(chat.id).unread, chat.unread]).toEqual([0, unread]);
  book().receive({ orderId: chat.id, text: '还在吗？' });
  await conversations.reload();
  expect(rowOf(chat.id).unread).toBe(unread + 1);
});

test('a refresh on a broken line is made up for later', async () => {
  const { conversations, unread } = await openShop();
  const before = unread();
  book().receive({ text: '少放辣' });
  const list = `/v1/tim/merchants/${simulator.world.at().shop.id}/conversations`;
  simulator.next({ path: list, times: 2, cut: true });
  conversations.reloadSoon();
  await jest.advanceTimersByTimeAsync(16_000);
  expect(unread()).toBe(before + 1);
});

test('a service that is down is asked a few times, and again when the merchant comes back', async () => {
  const { session, conversations } = await openShop();
  await session.ensureReady();
  await aSecond();
  const list = `/v1/tim/merchants/${simulator.world.at().shop.id}/conversations`;
  simulator.next({ path: list, times: 99, cut: true });
  const callsWithin = async (ms: number) => {
    simulator.log.length = 0;
    await jest.advanceTimersByTimeAsync(ms);
    return simulator.log.filter(({ path }) => path === list).length;
  };
  conversations.reloadSoon();
  expect(await callsWithin(120_000)).toBeGreaterThan(3);
  expect(await callsWithin(3_600_000)).toBe(0);

  Object.assign(AppState, { currentState: 'background' });
  conversations.reloadSoon();
  expect(await callsWithin(3_600_000)).toBeLessThan(3);
  Object.assign(AppState, { currentState: 'active' });
  conversations.reloadSoon();
  expect(await callsWithin(120_000)).toBeGreaterThan(3);
});

test('a conversation is pinned and stays so; a refusal leaves it where it was', async () => {
  const { conversations, rowOf } = await openShop();
  const { id } = chatWithNews();
  expect(await conversations.pin(rowOf(id), true)).toMatchObject({ success: true });
  expect(rowOf(id).pinned).toBe(true);
  await conversations.reload();
  expect(rowOf(id).pinned).toBe(true);
  const path = `/v1/tim/merchants/${simulator.world.at().shop.id}/conversations/${id}/pin`;
  simulator.next({ path, answer: { resultCode: 5, msg: '置顶数量已达上限' } });
  expect(await conversations.pin(rowOf(id), false)).toMatchObject({ message: '置顶数量已达上限' });
  expect(rowOf(id).pinned).toBe(true);
});

test('a business manager has one conversation, under the name that the merchant knows', async () => {
  const { conversations } = await openShop();
  const first = await conversations.openManagerChat({ name: ' 王志远 ', uid: '9021' });
  const second = await conversations.openManagerChat({ name: '', uid: '9021' });
  expect(first.data).toMatchObject({
    customerName: '王志远',
    orderNo: '',
    isBusinessManager: true,
  });
  expect(second.data).toMatchObject({
    customerName: '业务经理',
    conversationId: first.data?.conversationId,
  });
  expect(await conversations.openManagerChat({ name: '王', uid: ' ' })).toMatchObject({
    message: '暂无业务经理账号',
  });
});
