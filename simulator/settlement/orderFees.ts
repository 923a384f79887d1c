import { Refusal } from '../core/refusal';
import { yuan } from '../core/yuan';
import { type Order, unitPrice } from '../orders/order';
import { costPrice, deductionOf, moneyOf } from '../orders/orderMoney';

/** How an order's settlement came about, line by line. */
export function orderFees(order: Order) {
  const { goods, packing, turnover } = moneyOf(order);
  return {
    title: '结算金额',
    settleAmountStr: `¥${yuan(turnover)}`,
    settleAmountColor: '2B7CFF',
    isShowDesc: '1',
    desc: '结算金额 = 商品收入 + 餐盒费。配送费归骑手，不计入店铺收入。',
    orderSettleFees: [
      {
        title: '商品收入',
        titleTip: '已扣除平台服务费',
        value: `¥${yuan(goods)}`,
        bold: '1',
        orderShortNum: String(order.shortNum),
        subItems: order.goods.map((line) => ({
          title: line.name,
          subTitle: line.extras.map(({ name }) => `加${name}`).join('、'),
          number: line.quantity,
          value: `¥${yuan(line.quantity * costPrice(unitPrice(line)))}`,
        })),
      },
      ...(packing > 0 ? [{ title: '餐盒费', value: `¥${yuan(packing)}`, bold: '1' }] : []),
      ...(order.deliveryFee > 0
        ? [
            {
              title: '配送费',
              titleTip: '归骑手所有，不计入结算',
              value: `¥${yuan(order.deliveryFee)}`,
              titleColor: '999999',
              valueColor: '999999',
              topDivide: '1',
            },
          ]
        : []),
    ],
  };
}

/** What a refund took from the shop, line by line. */
export function refundFees(order: Order) {
  const { complaint } = order;
  if (!complaint?.repaid) throw new Refusal('该订单没有退款');
  return {
    title: '退款扣减',
    settleAmountStr: `-¥${yuan(moneyOf(order).deducted)}`,
    settleAmountColor: 'E65063',
    orderSettleFees: [
      {
        title: '退款商品',
        subTitle: complaint.reason,
        value: `-¥${yuan(moneyOf(order).deducted)}`,
        bold: '1',
        orderShortNum: String(order.shortNum),
        subItems: complaint.repaid.lines
          .filter(({ quantity }) => quantity > 0)
          .map((line) => ({
            title: line.title,
            number: line.fee ? '' : line.quantity,
            value: `-¥${yuan(deductionOf(order, line))}`,
          })),
      },
    ],
  };
}
