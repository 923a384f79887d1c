import { randomUUID } from 'node:crypto';
import { perShop } from '../core/perShop';
import { Refusal } from '../core/refusal';
import type { Shop } from '../core/shop';
import type { World } from '../core/world';
import type { Order } from '../orders/order';
import { orderBookOf } from '../orders/orderBook';
import { pushTo } from '../push/phones';
import {
  type Chat,
  type ChatMessage,
  customerChat,
  customerUser,
  managerChat,
  shopUser,
} from './chat';
import { chatLineOf } from './chatLine';
import { seededChats } from './seededChats';

/** The conversations of a shop, as the platform keeps them. */
export const chatBookOf = perShop(createChatBook);

function createChatBook(shop: Shop, world: World) {
  const chats = seededChats(shop, world);

  /** The chat that is known by this id, else this one. */
  function open(chat: Chat): Chat {
    const known = chats.find(({ id }) => id === chat.id);
    if (!known) chats.push(chat);
    return known ?? chat;
  }

  return {
    chats,

    find(id: string): Chat {
      const chat = chats.find((each) => each.id === id);
      if (!chat) throw new Refusal('会话不存在');
      return chat;
    },

    /** The one conversation with a manager. */
    openManagerChat: (uid: string): Chat => open(managerChat(shop, uid)),

    /** The customer of an order writes, or sends a picture or their order: the newest customer unless one is named. */
    receive({ orderId, ...incoming }: Incoming): ChatMessage {
      const book = orderBookOf({ shop, world });
      const order = orderId ? book.find(orderId) : book.orders[0];
      if (!order) throw new Refusal('这家店还没有顾客');
      const chat = open(customerChat(order));
      const time = world.now().getTime();
      const { type, content, kitType, payload } = writtenAs(incoming, order);
      const message: ChatMessage = {
        timMsgId: randomUUID(),
        from: customerUser(chat),
        to: shopUser(shop),
        type,
        content,
        time,
      };
      chat.messages.push(message);
      chat.unread += 1;
      chatLineOf({ world }).carry({
        id: message.timMsgId,
        from: message.from,
        to: message.to,
        type: kitType,
        payload,
        cloudCustomData: JSON.stringify({ orderId: chat.id, order_no: chat.id }),
        time: Math.floor(time / 1000),
      });
      pushTo({ shop, world }, { type: '500081' });
      return message;
    },
  };
}

/** A message as the platform keeps it, and as the chat kit carries it. */
function writtenAs({ text = '在吗？', picture, isCard }: Incoming, { id }: Order) {
  if (isCard) return { type: 3, content: id, kitType: 'TIMCustomElem', payload: {} };
  if (!picture) return { type: 1, content: text, kitType: 'TIMTextElem', payload: { text } };
  return { type: 2, content: picture, kitType: 'TIMImageElem', payload: { imageInfoArray: [] } };
}

interface Incoming {
  orderId?: string;
  text?: string;
  /** Its path at the simulator. */
  picture?: string;
  /** It shows the order, as a card of the customer's app. */
  isCard?: boolean;
}
