import { orderOf } from '../../test/orderOf';
import {
  refundStatusColorForLabel,
  resolveRefundStatusLabel,
  shouldHideRefundTerminalFromMainOrderSegment,
  shouldShowOrderRefundBadge,
} from './orderRefund';
import { isTakeoutGroveKeeperConfirmDeliveryOrder } from './orderSteps';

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
  for (const refundStatus of [0, '0', '', null, false]) {
    const order = orderOf({ refundStatus, refundStatusStr: ' ' });
    expect(shouldShowOrderRefundBadge(order)).toBe(false);
    expect(resolveRefundStatusLabel(order)).toBe('');
  }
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
