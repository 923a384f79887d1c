import { randomUUID } from 'node:crypto';
import { createDice } from '../core/dice';
import { perShop } from '../core/perShop';
import { Refusal } from '../core/refusal';
import type { Shop } from '../core/shop';
import type { World } from '../core/world';
import type { Order } from '../orders/order';
import { orderBookOf } from '../orders/orderBook';
import { pushTo } from '../push/phones';
import { chatLineOf } from './chatLine';
import { LONG_TALK, OPENINGS, SERVICE_TALK } from './smallTalk';

export interface Chat {
  /** An order's id, or "CUS_…" for a manager of the platform. */
  id: string;
  sessionType: 'CUSTOMER_ORDER' | 'MERCHANT_CUSTOMER' | 'SERVICE';
  title: string;
  customerUserId: string;
  isPinned: boolean;
  unread: number;
  /** Oldest first. */
  messages: ChatMessage[];
  reports: ChatReport[];
}

export interface ChatMessage {
  timMsgId: string;
  from: string;
  to: string;
  /** 1 text, 2 picture, 3 order card. */
  type: number;
  content: string;
  extraJson?: string;
  /** Milliseconds since 1970. */
  time: number;
}

export interface ChatReport {
  reasonType: string;
  reasonDetail: string;
}

/** How the chat kit knows a shop, and anybody who writes to it. */
export const shopUser = (shop: Shop) => `merchant_${shop.id}`;
export const customerUser = ({ customerUserId }: Pick<Chat, 'customerUserId'>) =>
  `customer_${customerUserId}`;

/** The conversations of a shop, as the platform keeps them. */
export const chatBookOf = perShop(createChatBook);

function createChatBook(shop: Shop, world: World) {
  const chats: Chat[] = seededChats(shop, world);

  function chatAbout(order: Order): Chat {
    const known = chats.find(({ id }) => id === order.id);
    if (known) return known;
    const chat = customerChat(order);
    chats.push(chat);
    return chat;
  }

  return {
    chats,

    find(id: string): Chat {
      const chat = chats.find((each) => each.id === id);
      if (!chat) throw new Refusal('会话不存在');
      return chat;
    },

    /** The one conversation with a manager. */
    openManagerChat(uid: string): Chat {
      const id = `CUS_${uid}_${shop.id}`;
      const known = chats.find((chat) => chat.id === id);
      if (known) return known;
      const chat = emptyChat({ id, sessionType: 'MERCHANT_CUSTOMER', customerUserId: uid });
      chats.push(chat);
      return chat;
    },

    /** The customer of an order writes, or sends a picture: the newest customer unless one is named. */
    receive({ orderId, text, picture }: Incoming): ChatMessage {
      const book = orderBookOf({ shop, world });
      const order = orderId ? book.find(orderId) : book.orders[0];
      if (!order) throw new Refusal('这家店还没有顾客');
      const chat = chatAbout(order);
      const time = world.now().getTime();
      const message: ChatMessage = {
        timMsgId: randomUUID(),
        from: customerUser(chat),
        to: shopUser(shop),
        type: picture ? 2 : 1,
        content: picture ?? text ?? '在吗？',
        time,
      };
      chat.messages.push(message);
      chat.unread += 1;
      chatLineOf({ world }).carry({
        id: message.timMsgId,
        from: message.from,
        to: message.to,
        type: picture ? 'TIMImageElem' : 'TIMTextElem',
        payload: picture ? { imageInfoArray: [] } : { text: message.content },
        cloudCustomData: JSON.stringify({ orderId: chat.id, order_no: chat.id }),
        time: Math.floor(time / 1000),
      });
      pushTo({ shop, world }, { type: '500081' });
      return message;
    },
  };
}

interface Incoming {
  orderId?: string;
  text?: string;
  /** Its path at the simulator. */
  picture?: string;
}

/** Some of today's customers have written already, one of them a great deal. */
function seededChats(shop: Shop, world: World): Chat[] {
  const dice = createDice(shop.id + 2);
  const { orders } = orderBookOf({ shop, world });
  const chats = orders
    .filter((_, index) => index % 4 === 1)
    .slice(0, 7)
    .map(customerChat);
  const say = (chat: Chat, lines: readonly string[], latest: number) => {
    const start = latest - lines.length * 45_000;
    chat.messages = lines.map((line, index) => {
      const people: [string, string] = [customerUser(chat), shopUser(shop)];
      const [from, to] = line.startsWith(OWN) ? people.reverse() : people;
      const content = line.replace(OWN, '');
      const isPicture = content.startsWith('/');
      return {
        timMsgId: `${chat.id}-${index}`,
        from: from as string,
        to: to as string,
        type: isPicture ? 2 : 1,
        content,
        time: start + index * 45_000,
      };
    });
  };
  const now = world.now().getTime();
  for (const [index, chat] of chats.entries()) {
    const lines = index === 3 ? LONG_TALK : dice.pick(OPENINGS);
    say(chat, lines, now - (index * 19 + 3) * 60_000);
    chat.unread = lines.at(-1)?.startsWith(OWN) ? 0 : index < 3 ? 1 : 0;
    chat.isPinned = index === 4;
  }
  if (!chats.length) return [];
  const service = emptyChat({
    id: `CUS_SERVICE_${shop.id}`,
    sessionType: 'SERVICE',
    title: '平台客服',
    customerUserId: 'service',
  });
  say(service, SERVICE_TALK, now - 26 * 3_600_000);
  return [...chats, service];
}

/** Marks a line of the shop itself. */
const OWN = '>';

function customerChat({ id, shortNum, customer }: Order): Chat {
  return emptyChat({
    id,
    title: `${customer.name}·${shortNum}`,
    customerUserId: customer.tel,
  });
}

function emptyChat(chat: Pick<Chat, 'id' | 'customerUserId'> & Partial<Chat>): Chat {
  return {
    sessionType: 'CUSTOMER_ORDER',
    title: '业务经理',
    isPinned: false,
    unread: 0,
    messages: [],
    reports: [],
    ...chat,
  };
}
