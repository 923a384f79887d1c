import type { ShopCall } from '../core/call';
import { pageOf } from '../core/pageOf';
import { Refusal } from '../core/refusal';
import { service } from '../core/service';
import { dayOf, stamp } from '../core/stamp';
import type { World } from '../core/world';
import { toCents, yuan } from '../core/yuan';
import { pushTo } from '../push/phones';
import { type Complaint, type RefundLine, refundTotal } from './complaint';
import { allLines, askForRefund, decideRefund } from './moneyBack';
import { type Order, orderTotal } from './order';
import { changeOrder, orderBookOf } from './orderBook';
import { orderRow } from './orderRow';

const { get, post } = service('order_oc');

export const refundOperations = [
  // A refund stands under the day on which it was asked for, however old its order is.
  get('/supplier/refund/total/list', (call) => {
    const { field, now } = call;
    const onlyWaiting = field('isNeedHandle') === '1';
    const refunds = orderBookOf(call)
      .listed(field('startDate'))
      .filter(hasComplaint)
      .filter(({ complaint }) => {
        const day = dayOf(complaint.askedAt);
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
      refundGoodsList: linesOf(order.complaint, false),
    }));
  }),

  get('/supplier/refund/detail', (call) => {
    const order = orderBookOf(call).find(call.field('orderId'));
    if (!hasComplaint(order)) throw new Refusal('该订单没有退款申请');
    const { complaint, customer, kind } = order;
    return {
      ...refundRecord(order),
      address: kind === 0 ? customer.address : '',
      refundType: refundTotal(complaint.lines) === orderTotal(order) ? 1 : 2,
      canRefundType: complaint.fixed ? 1 : 2,
      refundGoodsList: linesOf(complaint, false),
      packingGoodsList: linesOf(complaint, true),
      refundPicList: (complaint.photos ?? []).map((path) => call.origin + path),
    };
  }),

  get('/supplier/refund/process', (call) =>
    complained(call).complaint.steps.map((step) => ({
      title: step.title,
      message: step.message,
      handleDate: stamp(step.at),
      refundGoodsStr: step.goods,
    })),
  ),

  post('/supplier/refund/dispose', (call) => {
    const { field, now } = call;
    const { id } = complained(call);
    if (id !== field('orderId')) throw new Refusal('退款申请与订单不符');
    const reply = field('replyContent');
    if (reply.length > 200) throw new Refusal('审批意见最多200字');
    const decision = { handleType: field('handleType'), reply, goods: sentGoods(call) };
    changeOrder(call, id, (order) => decideRefund(order, decision, now));
  }),
];

/**
 * The newest customer who has not complained yet wants money back for the packing, and for the dishes in it, a gift
 * among them.
 */
export function steerRefund(
  world: World,
  { onlyPacking, shopId }: { onlyPacking?: boolean; shopId?: number },
): void {
  const at = world.at(shopId);
  const book = orderBookOf(at);
  const packed = book.orders.find((order) => order.packingFee > 0 && !order.complaint);
  if (!packed) throw new Error('Nobody is left who could complain of the packing.');
  book.change(packed.id, (order) => {
    const lines = allLines(order).filter(({ fee }) => fee === 'packing' || !(fee || onlyPacking));
    if (!onlyPacking) {
      const id = order.shortNum * 100 + 99;
      lines.push({ id, title: '赠送酸梅汤', quantity: 1, price: 0, isGift: true });
    }
    const words = { reason: '包装破损', explanation: '汤洒了一半' };
    const photos = ['/h5/pictures/soup-e8590c.png'];
    askForRefund(
      order,
      { ...words, lines, photos, fixed: false, isPackingApart: true },
      world.now(),
    );
  });
  pushTo(at, { type: '500080' });
}

type RefundOrder = Order & { complaint: Complaint };

function hasComplaint(order: Order): order is RefundOrder {
  return order.complaint !== undefined;
}

function complained(call: ShopCall): RefundOrder {
  const order = orderBookOf(call)
    .orders.filter(hasComplaint)
    .find(({ complaint }) => String(complaint.id) === call.field('complaintId'));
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

/** What is asked back as goods, or else as packing. */
function linesOf({ lines, isPackingApart }: Complaint, isPacking: boolean) {
  return lines
    .filter(({ fee }) => isPacking === (!!isPackingApart && fee === 'packing'))
    .map(lineRow);
}

function lineRow({ id, title, quantity, price, isGift }: RefundLine) {
  return {
    id,
    goodsSaleId: id,
    title,
    number: quantity,
    settlePrice: price / 100,
    amount: (quantity * price) / 100,
    realAmount: (quantity * price) / 100,
    isGift: isGift ? '1' : '0',
  };
}

function sentGoods({ data }: ShopCall) {
  const rows: unknown[] = Array.isArray(data.refundGoods) ? data.refundGoods : [];
  return rows.map((row) => {
    const { id, number, amount } = row as Record<string, unknown>;
    return { id: String(id), quantity: Number(number), amount: toCents(amount) };
  });
}
