import type { ChatKit, ChatKitEvent, ChatKitLibrary } from './chatKit';
import { openChatKit } from './openChatKit';

const CALLS: Record<keyof ChatKit, true> = {
  setLogLevel: true,
  registerPlugin: true,
  on: true,
  off: true,
  login: true,
  logout: true,
  getLoginUser: true,
  setMessageRead: true,
  createTextMessage: true,
  createImageMessage: true,
  sendMessage: true,
};
const EVENTS: Record<ChatKitEvent, true> = {
  SDK_READY: true,
  SDK_NOT_READY: true,
  KICKED_OUT: true,
  MESSAGE_RECEIVED: true,
  CONVERSATION_LIST_UPDATED: true,
};

/** It wants what a phone has, talks while it is made, and never rests afterwards. */
async function openRealKit() {
  jest.useFakeTimers();
  Object.assign(globalThis, { WebSocket: class {}, navigator: { product: 'ReactNative' } });
  for (const tell of ['log', 'info'] as const) jest.spyOn(console, tell).mockImplementation();
  const library: ChatKitLibrary = jest.requireActual('@tencentcloud/chat');
  return { library, kit: library.create({ SDKAppID: 1400000001 }) };
}

test.each([
  ['real', openRealKit],
  ['played', () => openChatKit('1400000001')],
])('the %s kit has every call and event that the app uses', async (_, open) => {
  const { library, kit } = await open();
  const missing = [
    ...Object.keys(CALLS).filter((name) => typeof kit[name as keyof ChatKit] !== 'function'),
    ...Object.keys(EVENTS).filter((name) => !library.EVENT[name as ChatKitEvent]),
  ];
  expect(missing).toEqual([]);
  expect(library.TYPES).toMatchObject({
    CONV_C2C: 'C2C',
    KICKED_OUT_USERSIG_EXPIRED: 'userSigExpired',
  });
  expect(kit.getLoginUser()).toBe('');
});
