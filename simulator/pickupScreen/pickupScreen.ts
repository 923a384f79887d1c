import type { ShopCall } from '../core/call';
import { perShop } from '../core/perShop';
import { Refusal } from '../core/refusal';
import { service } from '../core/service';
import { dayOf } from '../core/stamp';
import { isOpen, type Order } from '../orders/order';
import { comingFor } from '../orders/verification';

const { get, post } = service('order_oc');

/** The screen at the counter: today's orders that people come for, and numbers entered by hand. */
export const pickupScreenOperations = [
  get('/food/meal/data/screen', (call) => {
    const status = Number(call.field('status'));
    const orders = comingFor(call).filter((order) => statusOf(order) === status);
    return [
      ...todaysNumbers(call)
        .filter((entry) => entry.status === status)
        .map(({ code }) => ({ orderCode: code, type: '1' })),
      ...orders.map(({ shortNum }) => ({ orderCode: String(shortNum), type: '0' })),
    ];
  }),

  post('/food/meal/data/screen/edit', (call) => {
    const status = Number(call.field('status'));
    if (![0, 1, 2, 3].includes(status)) throw new Refusal('状态有误');
    find(call).status = status;
  }),

  post('/food/meal/shortCode/add', (call) => {
    const code = call.field('shortCode').trim();
    if (!code) throw new Refusal('取餐号不能为空');
    const isTaken =
      todaysNumbers(call).some((entry) => entry.code === code) ||
      comingFor(call).some(({ shortNum }) => String(shortNum) === code);
    if (isTaken) throw new Refusal(`取餐号 ${code} 已存在`);
    const prints = Number(call.field('printShortNum') === '1');
    numbersOf(call).unshift({ code, status: 0, at: call.now, prints });
  }),

  post('/food/meal/shortCode/print', (call) => {
    find(call).prints += 1;
  }),
];

interface HandNumber {
  code: string;
  status: number;
  at: Date;
  /** How often it was printed. */
  prints: number;
}

const DELETED = 3;

/** Newest first. */
const numbersOf = perShop((): HandNumber[] => []);

function todaysNumbers(call: ShopCall): HandNumber[] {
  const today = dayOf(call.now);
  return numbersOf(call).filter(({ at, status }) => dayOf(at) === today && status !== DELETED);
}

function find(call: ShopCall): HandNumber {
  const entry = todaysNumbers(call).find(({ code }) => code === call.field('shortCode'));
  if (!entry) throw new Refusal('该取餐号不存在或不能修改');
  return entry;
}

function statusOf(order: Order): number {
  if (!isOpen(order)) return 2;
  return order.mealMade ? 1 : 0;
}
