import { dayFrom } from '../core/dayFrom';
import { createDice, type Dice } from '../core/dice';
import type { Shop } from '../core/shop';
import type { Complaint } from './complaint';
import { allLines, askForRefund, cancelOrder, type Decision, decideRefund } from './moneyBack';
import { createOrderPlacer, type PlaceOrder } from './newOrder';
import { confirmDelivery, handOver, isToMake, makeMeal, type Order, wantedAt } from './order';

/**
 * Yesterday and today of a busy shop, up to now. Whatever the hour, a rush is on: meals wait, some
 * are late, and the last order has just come in.
 */
export function createTwoDays(place: PlaceOrder, dice: Dice, now: Date): Order[] {
  const midnight = dayFrom(now);
  const yesterday = dayFrom(now, -1);

  const bookings = bookingsAround(midnight, now, dice);
  const isToday = ({ paidAt }: Payment) => paidAt >= midnight;
  const placeAll = (payments: Payment[]) => numbered(payments, dice).map(place);

  const earlier = placeAll([
    ...mealTimes(yesterday, 115, dice),
    ...bookings.filter((booking) => !isToday(booking)),
  ]);
  const today = placeAll([
    ...mealTimes(midnight, 80, dice).filter(({ paidAt }) => minutesAfter(paidAt, RUSH) < now),
    ...rushBefore(now, midnight, dice),
    ...bookings.filter(isToday),
  ]);

  live(earlier, YESTERDAYS_TROUBLE, dice, now);
  live(today, TODAYS_TROUBLE, dice, now);
  repayWaitingMeal(today, dice, now);
  return [...earlier, ...today];
}

/** A day long past, the same one whenever it is made up. All of its troubles are settled. */
export function createPastDay(shop: Shop, day: Date): Order[] {
  const dice = createDice(shop.id + Math.round(day.getTime() / 3_600_000));
  const place = createOrderPlacer(shop, dice);
  const payments = mealTimes(day, dice.between(80, 125), dice);
  const orders = numbered(payments, dice).map(place);
  live(orders, PAST_TROUBLE, dice, minutesAfter(day, 48 * 60));
  return orders;
}

/** The next number on a ticket. Orders that are never paid take numbers too, sometimes many. */
export function nextShortNum(last: number, dice: Dice): number {
  if (dice.chance(0.03)) return last + dice.between(12, 17);
  return last + (dice.chance(0.15) ? 2 : 1);
}

type Payment = Pick<Order, 'paidAt' | 'bookedFor'>;

/** Minutes. */
const RUSH = 60;

const MEALS = [
  { hour: 7.6, share: 0.15 },
  { hour: 12, share: 0.45 },
  { hour: 18, share: 0.3 },
  { hour: 20.7, share: 0.1 },
];

function mealTimes(day: Date, count: number, dice: Dice): Payment[] {
  return MEALS.flatMap(({ hour, share }) =>
    Array.from({ length: Math.round(count * share) }, () => {
      // Three throws pile up around the middle of the meal.
      const offset = dice.between(-25, 25) + dice.between(-25, 25) + dice.between(-25, 25);
      return { paidAt: minutesAfter(day, hour * 60 + offset + dice.between(0, 59) / 60) };
    }),
  );
}

function rushBefore(now: Date, midnight: Date, dice: Dice): Payment[] {
  const seconds = Math.min(RUSH * 60, Math.floor((now.getTime() - midnight.getTime()) / 1000));
  const count = Math.max(15, Math.round((55 * seconds) / (RUSH * 60)));
  return Array.from({ length: count }, () => ({
    paidAt: minutesAfter(now, -dice.between(0, seconds) / 60),
  }));
}

/** Meals booked for today (the first is late already), tomorrow and the day after. */
function bookingsAround(midnight: Date, now: Date, dice: Dice): Payment[] {
  const lastEvening = () => minutesAfter(midnight, -dice.between(130, 330));
  const justNow = () => later(midnight, minutesAfter(now, -dice.between(1, 100)));
  const endOfDay = minutesAfter(midnight, 24 * 60 - 10);

  const forToday = [-12, 25, 45, 90, 150, 240].map((minutes) => ({
    paidAt: lastEvening(),
    bookedFor: later(midnight, sooner(endOfDay, toTenMinutes(minutesAfter(now, minutes)))),
  }));
  const forLater = [11.5, 11.75, 12, 12.25, 17.5, 18, 35.75, 36, 42].map((hour) => ({
    paidAt: justNow(),
    bookedFor: minutesAfter(midnight, (24 + hour) * 60),
  }));
  return [...forToday, ...forLater];
}

function numbered(payments: Payment[], dice: Dice) {
  let shortNum = 0;
  return payments
    .sort((a, b) => a.paidAt.getTime() - b.paidAt.getTime())
    .map((payment) => {
      shortNum = nextShortNum(shortNum, dice);
      return { ...payment, shortNum };
    });
}

/** What goes wrong with an order now and then. */
type Trouble = 'cancelled' | Asked;

interface Asked {
  back: 'some' | 'all';
  fixed?: true;
  decision?: Pick<Decision, 'handleType' | 'reply'>;
  /** The bank takes its time. */
  paying?: true;
}

const AGREED = { handleType: '1', reply: '非常抱歉，已为您退款，欢迎再来' };
const REFUSED = { handleType: '2', reply: '餐品已按备注制作并送达，照片已发您' };
const HANDED_ON = { handleType: '4', reply: '' };

const YESTERDAYS_TROUBLE: Trouble[] = [
  { back: 'some', decision: AGREED },
  'cancelled',
  { back: 'some', decision: REFUSED },
  { back: 'all', decision: AGREED },
  { back: 'some', decision: HANDED_ON },
  { back: 'some', decision: AGREED },
  'cancelled',
  { back: 'all', decision: AGREED, paying: true },
  { back: 'all', decision: REFUSED },
  { back: 'some', decision: AGREED },
];

const PAST_TROUBLE = YESTERDAYS_TROUBLE.filter(
  (trouble) => trouble === 'cancelled' || (trouble.decision !== HANDED_ON && !trouble.paying),
);

const TODAYS_TROUBLE: Trouble[] = [
  { back: 'some', decision: REFUSED },
  { back: 'some' },
  { back: 'all', decision: AGREED },
  { back: 'some' },
  { back: 'all', fixed: true },
  'cancelled',
  { back: 'some', decision: HANDED_ON },
  { back: 'some' },
  { back: 'some', decision: AGREED, paying: true },
  { back: 'all' },
  { back: 'some' },
];

/** Lets the orders run their course up to now, with trouble spread evenly among them. */
function live(orders: Order[], troubles: Trouble[], dice: Dice, now: Date): void {
  const troubled = new Map(
    troubles.map((trouble, index) => [
      orders[Math.floor(((index + 0.5) * orders.length) / troubles.length)],
      trouble,
    ]),
  );
  for (const order of orders) {
    const trouble = order.bookedFor ? undefined : troubled.get(order);
    if (trouble === 'cancelled') {
      cancelOrder(order, sooner(now, minutesAfter(order.paidAt, 4)));
      continue;
    }
    serve(order, dice, now);
    if (trouble) complain(order, trouble, dice, now);
  }
}

function serve(order: Order, dice: Dice, now: Date): void {
  const madeAt = minutesAfter(wantedAt(order), minutesToMake(order, dice));
  if (madeAt > now) return;
  makeMeal(order, madeAt);

  const doneAt = minutesAfter(madeAt, dice.between(4, 20));
  if (doneAt > now) return;
  if (order.kind === 0) confirmDelivery(order);
  else handOver(order, doneAt, dice.chance(0.7) ? 'customer' : 'shop', '1');
}

/** Booked meals come after the queue, and a few tickets slip behind the counter. */
function minutesToMake({ bookedFor }: Order, dice: Dice): number {
  if (bookedFor) return 30;
  return dice.chance(0.15) ? dice.between(45, 90) : dice.between(10, 36);
}

function complain(order: Order, asked: Asked, dice: Dice, now: Date): void {
  const [reason, explanation] = dice.pick(isToMake(order) ? WAITING_TOO_LONG : BAD_MEAL);
  const lines = allLines(order);
  // Before the meal is made, this shop gives everything back rather than make half an order.
  const wantsAll = asked.back === 'all' || (isToMake(order) && asked.decision === AGREED);
  const askedAt = sooner(now, minutesAfter(order.paidAt, dice.between(12, 50)));
  const complaint = askForRefund(
    order,
    {
      reason,
      explanation,
      lines: wantsAll ? lines : lines.slice(0, Math.min(2, order.goods.length)),
      fixed: asked.fixed ?? false,
    },
    askedAt,
  );
  if (!asked.decision) return;
  const decidedAt = sooner(now, minutesAfter(askedAt, dice.between(2, 15)));
  decideRefund(order, { ...asked.decision, goods: asAsked(complaint) }, decidedAt);
  if (asked.paying && order.mealMade) complaint.state = 'paying';
}

/** Somebody gave up and has the money back, yet the list of meals to make still names the order. */
function repayWaitingMeal(orders: Order[], dice: Dice, now: Date): void {
  const order = orders.find(
    (candidate) => candidate.kind !== 3 && isToMake(candidate) && !candidate.complaint,
  );
  if (order) complain(order, { back: 'all', decision: AGREED }, dice, now);
}

function asAsked({ lines }: Complaint): Decision['goods'] {
  return lines.map(({ id, quantity, price }) => ({
    id: String(id),
    quantity,
    amount: quantity * price,
  }));
}

/** The reason that a customer picks, and what they write to it. */
type Words = [reason: string, explanation: string];

const WAITING_TOO_LONG: Words[] = [
  ['等待时间过长', '下午一点有课，等了快四十分钟还没做，不要了'],
  ['不想要了', '点错了，想换成不辣的，麻烦退一下我重新下单'],
  ['信息填写错误', '地址写成上学期的宿舍了😂'],
];

const BAD_MEAL: Words[] = [
  ['商品少送/漏送', '少了一份，袋子里只有一个盒子，拍照给骑手看过了'],
  ['餐品撒漏', '汤全洒在袋子里了，盖子没扣紧'],
  ['口味不符', '备注写了不要香菜，结果上面铺了一层香菜……'],
  ['餐品质量问题', '吃出一根头发，已经拍照，希望商家重视卫生'],
  ['送错商品', ''],
];

function minutesAfter(date: Date, minutes: number): Date {
  return new Date(date.getTime() + Math.round(minutes * 60) * 1000);
}

function sooner(a: Date, b: Date): Date {
  return a < b ? a : b;
}

function later(a: Date, b: Date): Date {
  return a > b ? a : b;
}

function toTenMinutes(date: Date): Date {
  return new Date(Math.floor(date.getTime() / 600_000) * 600_000);
}
