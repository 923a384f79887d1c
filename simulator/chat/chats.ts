import type { ShopCall, TokenCall } from '../core/call';
import { md5 } from '../core/cipher';
import { readPlain } from '../core/envelope';
import { Refusal } from '../core/refusal';
import { service } from '../core/service';
import type { Shop } from '../core/shop';
import { type Chat, type ChatMessage, customerUser, shopUser } from './chat';
import { chatBookOf } from './chatBook';

const { get, post, put } = service('im_logic', { read: readPlain });

const MERCHANT = '/v1/tim/merchants/{merchant}/conversations';
const CHAT = '/v1/tim/conversations/{id}';
/** These calls name a conversation and no shop: it is that of the account which has it. */
const BY_CHAT = { access: 'token' } as const;

/** The platform's side of the chats: who may log in, what was said, and what is unread. */
export const chatOperations = [
  post(
    '/v1/tim/usersig',
    ({ shop, field }) => {
      if (field('userType') !== '1') throw new Refusal('用户类型有误');
      return { timUserId: shopUser(shop), userSig: signatureOf(shopUser(shop)) };
    },
    { shopField: 'userId' },
  ),

  get(MERCHANT, (call) => {
    const rows = chatBookOf(call).chats.map((chat) => ({
      chat,
      row: chatRow(asStored(chat, call), call.shop),
    }));
    const rowsOf = (isWanted: (chat: Chat) => boolean) =>
      rows.filter(({ chat }) => isWanted(chat)).map(({ row }) => row);
    return {
      pinned: rowsOf(({ isPinned }) => isPinned),
      customerOrders: rowsOf(({ sessionType }) => sessionType === 'CUSTOMER_ORDER'),
      conversations: rowsOf(({ sessionType }) => sessionType !== 'CUSTOMER_ORDER'),
      totalCount: rows.length,
    };
  }),

  post(
    '/v1/tim/conversations',
    (call) => {
      const uid = call.field('customerUserId');
      if (call.field('sessionType') !== '4' || !uid) throw new Refusal('会话类型有误');
      return chatRow(chatBookOf(call).openManagerChat(uid), call.shop);
    },
    { shopField: 'merchantUserId' },
  ),

  get(
    `${CHAT}/messages`,
    (call) => {
      const { messages } = asStored(placeOf(call).chat, call);
      const size = Number(call.field('ps')) || 50;
      const rows = messages.slice(-size).map((message) => messageRow(message, call));
      return { page_list: rows, pn: 0, ps: size, total: messages.length };
    },
    BY_CHAT,
  ),

  post(
    '/v1/tim/messages',
    (call) => {
      const { chat, shop } = placeOf(call, 'conversationId');
      const { field } = call;
      if (field('fromTimId') !== shopUser(shop)) throw new Refusal('发送者与会话不符');
      if (field('toTimId') !== customerUser(chat)) throw new Refusal('接收者与会话不符');
      const message: ChatMessage = {
        timMsgId: field('timMsgId'),
        from: field('fromTimId'),
        to: field('toTimId'),
        type: Number(field('msgType')),
        content: field('content'),
        extraJson: field('extraJson') || undefined,
        time: Number(field('msgTime')) * 1000,
      };
      if (!chat.messages.some(({ timMsgId }) => timMsgId === message.timMsgId)) {
        chat.messages.push(message);
        chat.messages.sort((one, other) => one.time - other.time);
      }
      return messageRow(message, call);
    },
    BY_CHAT,
  ),

  post(
    `${CHAT}/read`,
    (call) => {
      placeOf(call).chat.unread = 0;
    },
    BY_CHAT,
  ),

  put(`${MERCHANT}/{id}/pin`, (call) => {
    const chat = chatBookOf(call).find(call.field('id'));
    chat.isPinned = call.field('pinned') === '1';
    return chatRow(chat, call.shop);
  }),

  post(`${CHAT}/report`, (call) => noteReport(call, placeOf(call).chat), BY_CHAT),
  post(`${MERCHANT}/{id}/report`, (call) =>
    noteReport(call, chatBookOf(call).find(call.field('id'))),
  ),
];

/** What lets a user into the chat kit. */
export function signatureOf(user: string): string {
  return md5(`chat ${user}`);
}

function placeOf(call: TokenCall, name = 'id'): { chat: Chat; shop: Shop } {
  const shops = call.account.shopIds.map((id) => call.world.at(id));
  for (const place of shops) {
    const chat = chatBookOf(place).chats.find(({ id }) => id === call.field(name));
    if (chat) return { chat, shop: place.shop };
  }
  throw new Refusal('会话不存在');
}

/** With a lag, what was written just now is still on its way from the phone that wrote it. */
function asStored(chat: Chat, { world, now }: Pick<TokenCall, 'world' | 'now'>): Chat {
  if (!world.lag) return chat;
  const messages = chat.messages.filter(({ time }) => time <= now.getTime() - world.lag);
  const onTheirWay = chat.messages.length - messages.length;
  return { ...chat, messages, unread: Math.max(0, chat.unread - onTheirWay) };
}

function noteReport({ field }: Pick<ShopCall, 'field'>, chat: Chat): void {
  if (!field('reasonType')) throw new Refusal('请选择举报原因');
  chat.reports.push({ reasonType: field('reasonType'), reasonDetail: field('reasonDetail') });
}

function chatRow(chat: Chat, shop: Shop) {
  const last = chat.messages.at(-1);
  const preview = last && { 1: last.content, 2: '[图片]', 3: '[订单卡片]' }[last.type];
  return {
    orderId: chat.id,
    sessionType: chat.sessionType,
    title: chat.title,
    merchantUserId: String(shop.id),
    customerUserId: chat.customerUserId,
    merchantTimId: shopUser(shop),
    customerTimId: customerUser(chat),
    peerTimId: customerUser(chat),
    pinned: Number(chat.isPinned),
    unreadCount: chat.unread,
    lastPreview: preview ?? '',
    lastMsgTime: last?.time ?? 0,
  };
}

function messageRow(message: ChatMessage, { origin }: Pick<TokenCall, 'origin'>) {
  const { timMsgId, from, to, type, content, extraJson, time } = message;
  return {
    id: Number.parseInt(md5(timMsgId).slice(0, 8), 16),
    timMsgId,
    fromTimId: from,
    toTimId: to,
    msgType: type,
    content: type === 2 && content.startsWith('/') ? origin + content : content,
    extraJson,
    msgTime: time,
  };
}
