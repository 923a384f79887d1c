import { Refusal } from '../core/refusal';
import { dayOf } from '../core/stamp';
import { yuan } from '../core/yuan';
import {
  type Complaint,
  type ComplaintStep,
  type RefundLine,
  refundText,
  refundTotal,
} from './complaint';
import { isOpen, type Order, orderTotal, unitPrice } from './order';

export interface Decision {
  /** 1 agree, 2 refuse, 3 agree to other numbers, 4 leave it to the platform. */
  handleType: string;
  reply: string;
  goods: { id: string; quantity: number; amount: number }[];
}

/** Everything that was paid for, line by line. */
export function allLines(order: Order): RefundLine[] {
  const fees = [
    { title: '餐盒费', price: order.packingFee, fee: 'packing' as const },
    { title: '配送费', price: order.deliveryFee, fee: 'delivery' as const },
  ].filter(({ price }) => price > 0);
  return [
    ...order.goods.map((line) => ({
      title: line.name,
      quantity: line.quantity,
      price: unitPrice(line),
    })),
    ...fees.map((fee) => ({ ...fee, quantity: 1 })),
  ].map((line, index) => ({ id: order.shortNum * 100 + index + 1, ...line }));
}

export function askForRefund(
  order: Order,
  wish: Pick<Complaint, 'reason' | 'explanation' | 'lines' | 'fixed' | 'isPackingApart' | 'photos'>,
  now: Date,
): Complaint {
  const complaint: Complaint = {
    ...wish,
    id: complaintId(order),
    state: 'waiting',
    askedAt: now,
    steps: [
      {
        title: '用户申请退款',
        at: now,
        goods: `申请退款商品：${refundText(wish.lines)}`,
        message: `退款原因：${wish.reason}`,
      },
    ],
  };
  order.complaint = complaint;
  return complaint;
}

export function decideRefund(order: Order, decision: Decision, now: Date): void {
  const complaint = order.complaint;
  if (complaint?.state !== 'waiting') throw new Refusal('该退款申请已处理');
  const message = decision.reply && `商家回复：${decision.reply}`;

  switch (decision.handleType) {
    case '1':
    case '3': {
      const lines = sentLines(complaint, decision);
      repay(complaint, lines);
      addStep(complaint, { title: '商家同意退款', at: now, goods: repaidText(complaint), message });
      return;
    }
    case '2':
      complaint.state = 'refused';
      addStep(complaint, { title: '商家拒绝退款', at: now, goods: '', message });
      return;
    case '4':
      complaint.state = 'platform';
      addStep(complaint, {
        title: '已移交平台审核',
        at: now,
        goods: '',
        message: '平台将在 24 小时内处理',
      });
      return;
    default:
      throw new Refusal('处理方式有误');
  }
}

export function isFullyRepaid(order: Order): boolean {
  return order.complaint?.repaid?.amount === orderTotal(order);
}

/** Whether the kitchen has anything to make of it: fees that were kept are no meal. */
export function hasGoodsLeft({ goods, complaint }: Order): boolean {
  const count = (lines: readonly { quantity: number }[]) =>
    lines.reduce((sum, { quantity }) => sum + quantity, 0);
  const repaid = complaint?.repaid?.lines.filter(({ fee }) => !fee) ?? [];
  return count(repaid) < count(goods);
}

export function mayCancel(order: Order): boolean {
  return isOpen(order) && !isFullyRepaid(order);
}

/** The shop gives an order up, and the customer gets everything back. */
export function cancelOrder(order: Order, now: Date): void {
  if (!mayCancel(order)) throw new Refusal('该订单已完成、已取消或已退款，不能取消');
  const lines = allLines(order);
  const complaint: Complaint = order.complaint ?? {
    id: complaintId(order),
    state: 'repaid',
    reason: '商家取消订单',
    explanation: '',
    lines,
    fixed: true,
    askedAt: now,
    steps: [],
  };
  order.complaint = complaint;
  order.status = 9000;
  repay(complaint, lines);
  addStep(complaint, {
    title: '商家取消订单',
    at: now,
    goods: repaidText(complaint),
    message: '订单金额已全额返还用户',
  });
}

/** What the shop sent, held against what was asked for. */
function sentLines(complaint: Complaint, { handleType, goods }: Decision): RefundLine[] {
  if (handleType === '3' && complaint.fixed) throw new Refusal('该退款申请不支持修改退款条件');
  const lines = goods.map(({ id, quantity, amount }) => {
    const asked = complaint.lines.find((line) => String(line.id) === id);
    if (!asked) throw new Refusal('退款商品不在申请范围内');
    if (!Number.isInteger(quantity) || quantity < 0 || quantity > asked.quantity) {
      throw new Refusal('退款数量不能超过用户申请的数量');
    }
    if (amount !== quantity * asked.price) throw new Refusal('退款金额与商品不符');
    return { ...asked, quantity };
  });
  if (new Set(lines.map(({ id }) => id)).size < lines.length) throw new Refusal('退款商品重复');
  if (refundTotal(lines) === 0) throw new Refusal('请选择要退款的商品');
  return lines;
}

function repay(complaint: Complaint, lines: RefundLine[]): void {
  complaint.state = 'repaid';
  complaint.repaid = { amount: refundTotal(lines), goods: refundText(lines), lines };
}

function repaidText({ repaid }: Complaint): string {
  return repaid ? `退款商品：${repaid.goods}，￥${yuan(repaid.amount)}` : '';
}

function addStep(complaint: Complaint, step: ComplaintStep): void {
  complaint.steps.unshift(step);
}

/** An order has one complaint at most, so its day and number tell it from all others. */
function complaintId({ paidAt, shortNum }: Order): number {
  return Number(dayOf(paidAt).slice(2)) * 10_000 + shortNum;
}
