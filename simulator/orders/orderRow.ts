import { digitStamp, stamp } from '../core/stamp';
import { yuan } from '../core/yuan';
import { type Complaint, refundText } from './complaint';
import { isFullyRepaid, mayCancel } from './moneyBack';
import { dueAt, isToMake, type Order, type OrderKind, orderTotal } from './order';
import { moneyOf } from './orderMoney';

/** An order as the order service lists it. */
export function orderRow(order: Order, now: Date) {
  const { kind, customer, complaint } = order;
  return {
    order_id: order.id,
    mark_code: String(order.shortNum),
    is_pick_up: kind,
    status: order.status,
    statusDescription: statusText(order),
    mealStatus: order.mealMade ? 1 : 0,
    cancelFlag: mayCancel(order) ? 1 : 0,
    create_time: stamp(order.placedAt),
    statusPaidTime: digitStamp(order.paidAt),
    deliveryed_time: order.bookedFor ? stamp(order.bookedFor).slice(0, 16) : '0',
    real_pay: yuan(orderTotal(order)),
    amount: yuan(orderTotal(order)),
    settle_amount: yuan(moneyOf(order).income),
    delivery_fee: kind === 0 ? yuan(order.deliveryFee) : undefined,
    consignee: customer.name,
    consignee_tel: customer.tel,
    adress: kind === 0 ? customer.address : undefined,
    comment: order.remark,
    refundStatus: refundCode(order),
    ...(complaint && complaintFields(order, complaint)),
    ...lateness(order, now),
  };
}

/** What the service writes for an order under way depends on who does the next step. */
const MADE_TEXTS: Record<OrderKind, string> = { 0: '待配送', 1: '待取餐', 3: '待领取' };

function statusText({ status, mealMade, kind }: Order): string {
  if (status === 9000) return '已取消';
  if (status === 1000) return '待付款';
  if (status === 2003) return '骑手配送中';
  if (status === 3001) return '已取餐';
  if (status === 2002) return '已完成';
  if (mealMade) return MADE_TEXTS[kind];
  return kind === 3 ? '待制作' : '已支付';
}

/** 0 no refund, 1 and 2 under way, 3 refused, 4 paid back. */
export function refundCode({ complaint }: Order): number {
  return complaint ? REFUND_CODES[complaint.state] : 0;
}

const REFUND_CODES: Record<Complaint['state'], number> = {
  waiting: 1,
  platform: 1,
  paying: 2,
  refused: 3,
  repaid: 4,
};

function complaintFields(order: Order, complaint: Complaint) {
  const { repaid } = complaint;
  return {
    complaintId: complaint.id,
    createTime: stamp(complaint.askedAt),
    refundStatusStr: refundStatusText(order, complaint),
    refundReason: complaint.reason,
    refundContent: complaint.explanation,
    refundGoodsDetail: refundText(complaint.lines),
    realrefundAmount: repaid && yuan(repaid.amount),
    finalRefundGoodsDesc: repaid?.goods,
  };
}

/** The service has no text of its own for money that is on its way. */
function refundStatusText(order: Order, { state }: Complaint): string | undefined {
  if (state === 'paying') return undefined;
  if (state === 'refused') return '退款失败';
  if (state === 'repaid') return isFullyRepaid(order) ? '已全额退款' : '退款完成';
  return '退款中';
}

function lateness(order: Order, now: Date) {
  const since = dueAt(order);
  if (order.kind === 3 || !isToMake(order) || since >= now) return { prepareMealOverTime: '0' };
  return {
    prepareMealOverTime: '1',
    prepareMealOverTimeDesc: '出餐已超时 ',
    prepareMealOverTimeSeconds: since.getTime(),
    overTimeSeconds: Math.floor((now.getTime() - since.getTime()) / 1000),
  };
}
