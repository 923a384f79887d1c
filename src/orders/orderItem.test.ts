import { orderOf } from '../../test/orderOf';
import {
  appendOrderItemsUniqueById,
  dedupeOrderItemsById,
  isTakeoutGroveKeeperConfirmDeliveryOrder,
  refundStatusColorForLabel,
  resolveRefundStatusLabel,
  shouldHideRefundTerminalFromMainOrderSegment,
  shouldShowOrderRefundBadge,
  tickOrderListOvertime,
} from './orderItem';

test.each([
  [
    'the end of the id stands in for a missing pick-up number',
    { order_id: '2701010001' },
    { tag: ' #01010001 外送' },
  ],
  ['a short id goes in whole', { order_id: '12345', is_pick_up: 1 }, { tag: ' #12345 自提' }],
  ['0 is no amount, "0.00" is one', { real_pay: 0, amount: '18.00' }, { total: '18.00' }],
  ['a paid "0.00" stays', { real_pay: '0.00', amount: '18.00' }, { total: '0.00' }],
  ['a blank delivery time is now', { deliveryed_time: ' ' }, { arrival: '即时送达' }],
  ['dine-in keeps its "0"', { deliveryed_time: '0', is_pick_up: 3 }, { arrival: '0' }],
  ['no delivery time is none', {}, { arrival: undefined }],
  [
    'what was asked back stays apart from what was given back',
    { amount: '36.10', refundAmount: '33.10', realrefundAmount: '17.30' },
    { refundApplyAmount: '33.10', refundRealAmount: '17.30' },
  ],
])('%s', (_, row, expected) => {
  expect(orderOf(row)).toMatchObject(expected);
});

test.each([
  [{ status: 1001, statusDescription: '已支付' }, '备餐中'],
  [{ status: '1001x', statusStr: '顾客催单' }, '顾客催单'],
  [{ statusStr: '待付款' }, '待付款'],
  [{ status: 4711 }, '4711'],
  [{ status: '2001', is_pick_up: 3 }, '待领取'],
  [{ status: 1000, is_pick_up: 3 }, '1000'],
  [{ status: 1001, is_pick_up: 3, statusStr: '制作中', statusDescription: '待制作' }, '制作中'],
])('a row %j reads %s', (row, status) => {
  expect(orderOf(row).status).toBe(status);
});

test.each([
  [{ refundStatus: 4, refundStatusStr: '退款中' }, '退款中'],
  [{ refundStatus: 3, refundStatusStr: '退款失败', realrefundAmount: 12.5 }, '退款完成'],
  [{ refundStatus: 3 }, '退款失败'],
  [{ refundStatus: 2 }, '退款中', '退款完成'],
  [{ refundStatus: 1, refundStatusStr: ' ' }, '退款中'],
  [{ refundStatus: 5 }, '退款失败'],
])('a refund %j reads %s', (row, label, labelOnRefundTab = label) => {
  const order = orderOf(row);
  expect(resolveRefundStatusLabel(order)).toBe(label);
  expect(resolveRefundStatusLabel(order, { isRefundOrderListTab: true })).toBe(labelOnRefundTab);
  expect(shouldShowOrderRefundBadge(order)).toBe(true);
});

test('an order without a refund shows none', () => {
  expect(shouldShowOrderRefundBadge(orderOf({ refundStatus: 0, refundStatusStr: ' ' }))).toBe(
    false,
  );
  expect(refundStatusColorForLabel('已全额退款')).toBe('#787878');
});

test('a refunded order leaves the lists to work through and offers no delivery', () => {
  const order = orderOf({ status: 1001, refundStatus: 4 });
  const isHidden = (mode: 'takeout' | 'dinein', segment: string) =>
    shouldHideRefundTerminalFromMainOrderSegment(order, mode, segment);
  expect(['全部', '未完成', '已完成', '退款单'].map((name) => isHidden('takeout', name))).toEqual([
    true,
    true,
    false,
    false,
  ]);
  expect(isHidden('dinein', '已完成')).toBe(true);
  expect(isTakeoutGroveKeeperConfirmDeliveryOrder(order)).toBe(false);
  expect(isTakeoutGroveKeeperConfirmDeliveryOrder(orderOf({ status: '1001' }))).toBe(true);
});

describe('an overdue meal', () => {
  const overdue = { prepareMealOverTime: '1', overTimeSeconds: 3725 };

  test('counts on by the second, and only its own record changes', () => {
    const late = orderOf({ ...overdue, prepareMealOverTimeDesc: '已超时 ' });
    const calm = orderOf({});
    expect(late.timeout).toBe('已超时01:02:05');
    const [tickedLate, tickedCalm] = tickOrderListOvertime([late, calm]);
    expect(tickedLate?.timeout).toBe('已超时01:02:06');
    expect(tickedCalm).toBe(calm);
  });

  test.each([
    ['dine-in', { ...overdue, is_pick_up: 3 }],
    ['not due yet', { ...overdue, prepareMealOverTimeSeconds: Date.now() + 60_000 }],
    ['not flagged', { overTimeSeconds: 3725 }],
  ])('is none when %s', (_, row) => {
    expect(orderOf(row)).toMatchObject({ overtimeElapsedSec: undefined, timeout: undefined });
  });
});

test('a list keeps the first order of each id and comes back as it is when nothing changes', () => {
  const [a, b, nameless] = ['a', 'b', ''].map((id) => orderOf({ order_id: id }));
  if (!a || !b || !nameless) throw new Error('three orders expected');
  const list = [a, b];
  expect(dedupeOrderItemsById(list)).toBe(list);
  expect(dedupeOrderItemsById([a, { ...a }, nameless, b])).toEqual([a, b]);
  expect(dedupeOrderItemsById([nameless])).toEqual([nameless]);
  expect(appendOrderItemsUniqueById(list, [a, nameless])).toBe(list);
  expect(appendOrderItemsUniqueById([a], [b, b])).toEqual([a, b]);
});
