import type { VerificationOrderItem } from '../../api/orders/verification';
import { textOf } from '../../util/text';

/** An order for which its customer has come to the counter. */
export type FoundOrder = ReturnType<typeof toFoundOrder>;

export function toFoundOrder(order: VerificationOrderItem) {
  const { isVerification = 0 } = order;
  return {
    orderId: textOf(order.orderId),
    bookTime: textOf(order.bookTime),
    shopName: textOf(order.shopName),
    consigneeTel: textOf(order.consigneeTel),
    pickUpCode: textOf(order.pickUpCode),
    comment: textOf(order.comment),
    goodsCategory: textOf(order.goodsCategory),
    amount: textOf(order.amount),
    isTaken: isVerification === 1,
    /** Without its id no order can be confirmed. */
    canBeTaken: isVerification === 0 && textOf(order.orderId) !== '',
    /** Who confirmed it. */
    takenBy: textOf(order.verificationUserType),
    goods: (order.goodsList ?? []).map(({ good_name, good_num, good_price }) => ({
      name: textOf(good_name),
      count: textOf(good_num),
      price: textOf(good_price),
    })),
  };
}

export function asTakenByShop(order: FoundOrder): FoundOrder {
  return { ...order, isTaken: true, canBeTaken: false, takenBy: '1' };
}

const TAKEN_BY: Record<string, string> = {
  '0': '订单已由用户完成取餐验证',
  '2': '订单已由疾行客完成取餐验证',
};

export function takenText({ takenBy }: FoundOrder): string {
  return TAKEN_BY[takenBy] ?? '订单已由商家完成取餐验证';
}
