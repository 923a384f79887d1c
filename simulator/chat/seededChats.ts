import { createDice } from '../core/dice';
import type { Shop } from '../core/shop';
import type { World } from '../core/world';
import { orderBookOf } from '../orders/orderBook';
import { MANAGERS } from '../shops/managers';
import {
  type Chat,
  type ChatMessage,
  customerChat,
  customerUser,
  emptyChat,
  managerChat,
  shopUser,
} from './chat';

const MINUTE = 60_000;

/**
 * Some of today's customers have written already, one of them a great deal. So have the platform's
 * service and a manager, the day before.
 */
export function seededChats(shop: Shop, world: World): Chat[] {
  if (shop.isNew) return [];
  const dice = createDice(shop.id + 2);
  const now = world.now().getTime();
  const customers = orderBookOf({ shop, world })
    .orders.filter((_, index) => index % 4 === 1)
    .slice(0, 7)
    .map((order, index) => {
      const lines = index === 3 ? LONG_TALK : dice.pick(OPENINGS);
      const isAnswered = lines.at(-1)?.startsWith(OWN);
      const chat = talk(shop, customerChat(order), lines, now - (index * 19 + 3) * MINUTE);
      return { ...chat, unread: isAnswered || index > 2 ? 0 : 1, isPinned: index === 4 };
    });

  const [manager] = MANAGERS;
  const others = [
    emptyChat({
      id: `SERVICE_${shop.id}`,
      sessionType: 'SERVICE',
      title: '平台客服',
      customerUserId: 'service',
    }),
    managerChat(shop, String(manager?.uid), manager?.name),
  ];
  const yesterday = now - 26 * 60 * MINUTE;
  return [
    ...customers,
    ...others.map((chat, index) => talk(shop, chat, PLATFORM_TALK[index] ?? [], yesterday)),
  ];
}

/** The chat with what was said in it, a line every 45 seconds until the last one. */
function talk(shop: Shop, chat: Chat, lines: readonly string[], end: number): Chat {
  const [own, other] = [shopUser(shop), customerUser(chat)];
  const messages = lines.map((line, index): ChatMessage => {
    const isOwn = line.startsWith(OWN);
    const content = line.replace(OWN, '');
    return {
      timMsgId: `${chat.id}-${index}`,
      from: isOwn ? own : other,
      to: isOwn ? other : own,
      type: content.startsWith('/') ? 2 : 1,
      content,
      time: end - (lines.length - 1 - index) * 45_000,
    };
  });
  return { ...chat, messages };
}

/** Marks a line of the shop itself. */
const OWN = '>';

const OPENINGS: readonly (readonly string[])[] = [
  ['老板，少放辣，谢谢！', '>好的，已经跟后厨说了'],
  ['餐到哪里了？', '>马上帮您催骑手', '好的，我 12:40 有课'],
  ['米饭可以换成面吗'],
  ['汤洒了一点', '/h5/pictures/soup-e8590c.png', '>非常抱歉给您带来不便', '没事，下次盖紧就好'],
  ['可以开发票吗？抬头是江城理工大学', '>可以的，放在袋子里了'],
];

/** A regular who has written for weeks. */
const LONG_TALK: readonly string[] = Array.from({ length: 32 }, (_, index) => [
  `今天的麻辣香锅还有吗？（第 ${index + 1} 次来问）`,
  '>有的，给您留一份',
]).flat();

const PLATFORM_TALK: readonly (readonly string[])[] = [
  ['您好，这里是平台客服。有任何经营上的问题，都可以在这里留言。'],
  ['老板好，下周二我来店里看看新菜单', '>好的，下午两点以后都在'],
];
