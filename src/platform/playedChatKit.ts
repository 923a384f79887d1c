import type {
  ChatKit,
  ChatKitEvent,
  ChatKitHandler,
  ChatKitLibrary,
  ChatKitUser,
  KitMessage,
  NewMessage,
} from './chatKit';

interface PlayedMessage extends KitMessage, Omit<NewMessage<unknown>, 'conversationType'> {
  ID: string;
  type: string;
}

interface KitAnswer {
  code: number;
  message?: string;
  data?: Record<string, unknown>;
}

const EVENT: Record<ChatKitEvent, string> = {
  SDK_READY: 'sdkReady',
  SDK_NOT_READY: 'sdkNotReady',
  KICKED_OUT: 'kickedOut',
  MESSAGE_RECEIVED: 'messageReceived',
  CONVERSATION_LIST_UPDATED: 'conversationListUpdated',
};

const TYPES = { CONV_C2C: 'C2C', KICKED_OUT_USERSIG_EXPIRED: 'userSigExpired' };

const NETWORK_ERROR = 2801;
const NOT_LOGGED_IN = 2024;
const NEWS_AGAIN_MS = 1000;
const NO_FILE = 2251;

/** Why the service may end a login, by its codes. */
const KICKS = new Map([
  [3002, 'multipleDevice'],
  [3004, 'userSigExpired'],
]);

/** Stands in for the chat kit: the same calls and events, and the platform's simulator behind them. */
export function playedChatKit(address: string): ChatKitLibrary {
  return { create: () => createKit(address), EVENT, TYPES };
}

function createKit(address: string): ChatKit {
  const handlers = new Map<string, Set<ChatKitHandler>>();
  /** The messages that this device sent, by id: the simulator tells it only of those from others. */
  const sent = new Set<string>();
  let user: ChatKitUser | undefined;
  let count = 0;

  const emit = (event: ChatKitEvent, data?: object) => {
    for (const handle of handlers.get(EVENT[event]) ?? []) handle({ data });
  };

  async function listen(mine: ChatKitUser, known: number): Promise<void> {
    while (user === mine) {
      try {
        const news = await ask('/kit/news', { ...mine, known });
        if (user !== mine) return;
        known = Number(news.known);
        const messages = news.letters as { id: string }[];
        if (messages.some(({ id }) => !sent.has(id))) emit('MESSAGE_RECEIVED');
        if (messages.length > 0) emit('CONVERSATION_LIST_UPDATED');
      } catch (refusal) {
        const kick = KICKS.get((refusal as KitAnswer).code);
        if (kick && user === mine) {
          user = undefined;
          emit('SDK_NOT_READY');
          emit('KICKED_OUT', { type: kick });
        }
        await new Promise((resolve) => setTimeout(resolve, NEWS_AGAIN_MS));
      }
    }
  }

  async function ask(path: string, body: object): Promise<Record<string, unknown>> {
    const headers = { 'Content-Type': 'application/json' };
    const answer = await fetch(address + path, {
      method: 'POST',
      headers,
      body: JSON.stringify(body),
    })
      .then((response) => response.json() as Promise<KitAnswer>)
      .catch((): KitAnswer => ({ code: NETWORK_ERROR, message: 'network error' }));
    if (answer.code !== 0) throw answer;
    return answer.data ?? {};
  }

  function newMessage(type: string) {
    return ({ to, payload, cloudCustomData }: NewMessage<unknown>): PlayedMessage => {
      count += 1;
      const ID = `${user?.userID}-${Date.now()}-${count}`;
      return { ID, type, to, payload, cloudCustomData };
    };
  }

  return {
    setLogLevel() {},
    registerPlugin() {},
    on(event, handler) {
      handlers.set(event, (handlers.get(event) ?? new Set()).add(handler));
    },
    off(event, handler) {
      handlers.get(event)?.delete(handler);
    },
    async login(next) {
      const { known } = await ask('/kit/login', next);
      user = next;
      void listen(next, Number(known));
      emit('SDK_READY');
    },
    async logout() {
      user = undefined;
      emit('SDK_NOT_READY');
    },
    getLoginUser: () => user?.userID ?? '',
    async setMessageRead() {},
    createTextMessage: newMessage('TIMTextElem'),
    createImageMessage(message) {
      const { uri, fileName } = message.payload.file;
      // The real one finds the file's type in its name, on a phone.
      if (!uri || !fileName) throw { code: NO_FILE, message: 'no image file' };
      return newMessage('TIMImageElem')(message);
    },
    async sendMessage(message) {
      const { ID: id, ...rest } = message as PlayedMessage;
      if (!user) throw { code: NOT_LOGGED_IN, message: 'not login' };
      sent.add(id);
      const { time } = await ask('/kit/message', { ...user, ...rest, id });
      return { data: { message: { ...message, time } } };
    },
  };
}
