import { type Complaint, decideRefund, type RefundLine, refundTotal } from './complaint';
import { type Operation, Refusal } from './operation';
import { type Order, orderTotal } from './order';
import { type OrderCall, orderOperation, pageOf } from './orderOperation';
import { orderRow } from './orderRow';
import { dayOf, stamp } from './stamp';
import { toCents, yuan } from './yuan';

export const refundOperations: Operation[] = [
  // A refund stands under the day of its order, however late it was asked for.
  orderOperation('GET', '/supplier/refund/total/list', (call) => {
    const { book, field, now } = call;
    const onlyWaiting = field('isNeedHandle') === '1';
    const refunds = book.orders.filter(hasComplaint).filter(({ paidAt, complaint }) => {
      const day = dayOf(paidAt);
      return (
        day >= field('startDate') &&
        day <= field('endDate') &&
        (!onlyWaiting || complaint.state === 'waiting')
      );
    });
    return pageOf(refunds, call, (order) => ({
      ...orderRow(order, now),
      ...refundRecord(order),
      amount: yuan(refundTotal(order.complaint.lines)),
      refundGoodsList: order.complaint.lines.map(lineRow),
    }));
  }),

  orderOperation('GET', '/supplier/refund/detail', ({ book, field }) => {
    const order = book.find(field('orderId'));
    if (!hasComplaint(order)) throw new Refusal('该订单没有退款申请');
    const { complaint, customer, kind } = order;
    return {
      ...refundRecord(order),
      address: kind === 0 ? customer.address : '',
      refundType: refundTotal(complaint.lines) === orderTotal(order) ? 1 : 2,
      canRefundType: complaint.fixed ? 1 : 2,
      refundGoodsList: complaint.lines.map(lineRow),
      packingGoodsList: [],
      refundPicList: [],
    };
  }),

  orderOperation('GET', '/supplier/refund/process', ({ book, field }) =>
    complained(book.orders, field('complaintId')).complaint.steps.map((step) => ({
      title: step.title,
      message: step.message,
      handleDate: stamp(step.at),
      refundGoodsStr: step.goods,
    })),
  ),

  orderOperation('POST', '/supplier/refund/dispose', (call) => {
    const { book, field, now } = call;
    const order = complained(book.orders, field('complaintId'));
    if (order.id !== field('orderId')) throw new Refusal('退款申请与订单不符');
    if (field('replyContent').length > 200) throw new Refusal('审批意见最多200字');
    decideRefund(
      order,
      { handleType: field('handleType'), reply: field('replyContent'), goods: sentGoods(call) },
      now,
    );
  }),
];

type RefundOrder = Order & { complaint: Complaint };

function hasComplaint(order: Order): order is RefundOrder {
  return order.complaint !== undefined;
}

function complained(orders: readonly Order[], complaintId: string): RefundOrder {
  const order = orders
    .filter(hasComplaint)
    .find(({ complaint }) => String(complaint.id) === complaintId);
  if (!order) throw new Refusal('退款申请不存在');
  return order;
}

function refundRecord(order: RefundOrder) {
  const { customer, complaint } = order;
  return {
    orderId: order.id,
    complaintId: complaint.id,
    orderShortNum: String(order.shortNum),
    orderCreateTime: stamp(order.placedAt),
    userName: customer.name,
    userTel: customer.tel,
    refundCreateTime: stamp(complaint.askedAt),
    refundReason: complaint.reason,
    refundContent: complaint.explanation,
    refundAmount: yuan(refundTotal(complaint.lines)),
    realAmount: yuan(orderTotal(order)),
  };
}

function lineRow({ id, title, quantity, price }: RefundLine) {
  return {
    id,
    goodsSaleId: id,
    title,
    number: quantity,
    settlePrice: price / 100,
    amount: (quantity * price) / 100,
    realAmount: (quantity * price) / 100,
  };
}

function sentGoods({ data }: OrderCall) {
  const rows: unknown[] = Array.isArray(data.refundGoods) ? data.refundGoods : [];
  return rows.map((row) => {
    const { id, number, amount } = row as Record<string, unknown>;
    return { id: String(id), quantity: Number(number), amount: toCents(amount) };
  });
}
