import { createDice, type Dice } from '../core/dice';
import type { Shop } from '../core/shop';
import type { World } from '../core/world';
import type { Order } from '../orders/order';
import { orderBookOf } from '../orders/orderBook';

export interface Review {
  id: number;
  order: Order;
  at: Date;
  stars: number;
  /** Empty when the customer gave stars only. */
  text: string;
  isAnonymous: boolean;
  pictures: string[];
  reply?: string;
  /** Of the dishes: 2 liked, 1 disliked, 0 not said. */
  taste: 0 | 1 | 2;
}

export function isAnswered({ reply }: Review): boolean {
  return reply !== undefined;
}

/** 1 good, 2 middling, 3 bad. */
export function levelOf({ stars }: Review): 1 | 2 | 3 {
  if (stars >= 4) return 1;
  return stars === 3 ? 2 : 3;
}

/** Some of those who have eaten say how it was. */
export function seededReviews(shop: Shop, world: World): Review[] {
  const dice = createDice(shop.id + 1);
  const now = world.now();
  return orderBookOf({ shop, world })
    .orders.filter(({ status }) => status === 2002 || status === 3001)
    .filter(() => dice.chance(0.4))
    .slice(0, 120)
    .map((order, index) => {
      const stars = dice.pick([5, 5, 5, 5, 5, 5, 4, 4, 4, 3, 3, 2, 1]);
      const eatenAt = order.handover?.at ?? order.paidAt;
      const at = new Date(
        Math.min(now.getTime(), eatenAt.getTime() + dice.between(20, 90) * 60_000),
      );
      return { id: shop.id * 1000 + index, order, at, stars, ...wordsOf(stars, dice) };
    })
    .sort((one, other) => other.at.getTime() - one.at.getTime());
}

function wordsOf(stars: number, dice: Dice) {
  const text = dice.chance(0.25) ? '' : dice.pick(stars >= 4 ? GOOD : stars === 3 ? SO_SO : BAD);
  const isAnnoyed = stars < 3;
  return {
    text,
    isAnonymous: dice.chance(0.2),
    pictures: text && dice.chance(0.3) ? PICTURES.slice(0, dice.between(1, PICTURES.length)) : [],
    reply: dice.chance(isAnnoyed ? 0.3 : 0.5) ? dice.pick(isAnnoyed ? SORRY : THANKS) : undefined,
    taste: dice.chance(0.5) ? 0 : isAnnoyed ? 1 : 2,
  } as const;
}

const GOOD = [
  '味道很正，辣度刚好，下课冲过来排队也值得。',
  '分量足，米饭管够，老板还多给了一勺汤 👍',
  '这学期吃的第三十次了，稳定发挥。',
  '送得很快，到手还是烫的',
  '阿姨人特别好，备注不要香菜真的一根都没有！',
];
const SO_SO = [
  '味道还行，就是今天有点咸。',
  '等了二十多分钟，菜倒是不错',
  '份量比上学期少了一点点……',
];
const BAD = [
  '汤洒了一半，袋子里全是油，书包都脏了。打电话也没有人接，希望下次包装能用心一点，盖子多缠两圈保鲜膜就行。',
  '备注写了不要花生还是放了，我过敏！',
  '米饭是凉的',
  '等了五十分钟，下午的课迟到了。',
];
const THANKS = ['谢谢同学支持，欢迎常来！', '感谢认可，我们会继续努力～'];
const SORRY = ['非常抱歉给您带来不便，已提醒后厨，下次报订单号给您补一份小吃。'];
const PICTURES = ['soup-e8590c', 'utensils-2b8a3e', 'salad-1971c2', 'cup-soda-c2255c'].map(
  (name) => `/h5/pictures/${name}.png`,
);
