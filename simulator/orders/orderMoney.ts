import type { RefundLine } from './complaint';
import { type Order, unitPrice } from './order';

/** What one order brings its shop, in cents. Every figure of the platform adds up from these. */
interface OrderMoney {
  goods: number;
  packing: number;
  /** Both together. The delivery fee is the rider's. */
  turnover: number;
  /** What a refund takes from the shop again. */
  deducted: number;
  /** Below nought when the shop must bear the delivery of a meal that it gives back. */
  income: number;
}

/** The platform keeps 5 % of every dish. */
export const costPrice = (price: number) => price - Math.round(price * 0.05);

export function moneyOf(order: Order): OrderMoney {
  const goods = order.goods.reduce(
    (sum, line) => sum + line.quantity * costPrice(unitPrice(line)),
    0,
  );
  const turnover = goods + order.packingFee;
  const deducted = (order.complaint?.repaid?.lines ?? []).reduce(
    (sum, line) => sum + deductionOf(order, line),
    0,
  );
  return { goods, packing: order.packingFee, turnover, deducted, income: turnover - deducted };
}

/** What the shop gives back for a line of a refund. */
export function deductionOf({ status }: Order, { quantity, price, fee }: RefundLine): number {
  if (fee === 'packing') return price;
  // Of a meal that was never brought, nobody earned the delivery.
  if (fee === 'delivery') return status === 2002 ? price : 0;
  return quantity * costPrice(price);
}
