import type { Shop } from '../core/shop';
import type { Order } from '../orders/order';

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

interface ChatReport {
  reasonType: string;
  reasonDetail: string;
}

/** How the chat kit knows a shop, and anybody who writes to it. */
export const shopUser = (shop: Shop) => `merchant_${shop.id}`;
export const customerUser = ({ customerUserId }: Pick<Chat, 'customerUserId'>) =>
  `customer_${customerUserId}`;

/** With the customer of an order. */
export function customerChat({ id, shortNum, customer }: Order): Chat {
  return emptyChat({
    id,
    title: `${customer.name}·${shortNum}`,
    customerUserId: customer.tel,
  });
}

/** With a manager of the platform. */
export function managerChat(shop: Shop, uid: string, title = '业务经理'): Chat {
  return emptyChat({
    id: `CUS_${uid}_${shop.id}`,
    sessionType: 'MERCHANT_CUSTOMER',
    title,
    customerUserId: uid,
  });
}

export function emptyChat(
  chat: Pick<Chat, 'id' | 'title' | 'customerUserId'> & Partial<Chat>,
): Chat {
  return {
    sessionType: 'CUSTOMER_ORDER',
    isPinned: false,
    unread: 0,
    messages: [],
    reports: [],
    ...chat,
  };
}
