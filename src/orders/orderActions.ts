import {
  cancelOrder,
  changeEndMeal,
  gladeConfirmDelivery,
  markTake,
  type OrderListItem,
  orderRow,
} from '../api/orders/orders';
import type { ActionResult } from '../api/outcome';
import { wasSeen } from '../net/answer';
import { useActing } from '../records/underWay';
import { orderHandled, orderUnclear } from '../session/appEvents';
import { act } from '../ui/act';
import { showConfirm, showCustomConfirm, showTip } from '../ui/dialogs';
import { openUrlSafe } from '../ui/webPages/webPages';
import { money, toNumber } from '../util/numbers';
import { digitsOnly } from '../util/text';
import { knownOf, noteOrder } from './knownOrders';
import { type OrderItem, orderName } from './orderItem';
import { orderModeOf } from './orderKind';
import { REFUND } from './orderRefund';
import { hasStatus, ORDER_STATUS, progressOf } from './orderStatus';
import { isDineinMakeStepOrder, isDineinTakeStepOrder } from './orderSteps';
import { runOrderPrint } from './runOrderPrint';

/** What a merchant can do with an order, under the names that the order card calls. */
export const orderActions = {
  onCallPhone: callCustomer,
  onPrintTicket: runOrderPrint,
  onCancelOrder,
  onDineinAction,
  onPendingTakeoutMakeDone: confirmMealReady,
  onConfirmDelivery: (order: OrderItem) => run(order, 'deliver'),
};

function onCancelOrder(order: OrderItem): void {
  showCustomConfirm(
    orderName(order),
    '为了避免用户进一步投诉，请提前与用户沟通协商，达成一致后再取消订单',
    '取消',
    '我已沟通',
    () =>
      showCustomConfirm(
        orderName(order),
        `温馨提示：取消订单，${moneyBackOf(order)}，是否确定操作`,
        '我再想想',
        '确认',
        () => run(order, 'cancel'),
      ),
  );
}

async function onDineinAction(order: OrderItem): Promise<void> {
  if (isDineinMakeStepOrder(order)) confirmMealReady(order);
  else if (isDineinTakeStepOrder(order)) await run(order, 'take');
  else showTip('提示', '该订单已完成');
}

function confirmMealReady(order: OrderItem): void {
  showConfirm(orderName(order), '确定此订单已出餐？', () => run(order, 'ready'));
}

async function run(order: OrderItem, name: OrderStep): Promise<void> {
  const { id } = order;
  const { send, isTaken, changes, ...told } = STEPS[name];
  await act({
    on: orderActKey(id),
    send: () => send(id),
    ...told,
    about: orderName(order),
    wanted: name,
    wasDone: async () => wasSeen(await orderRow(id), (row) => row !== undefined && isTaken(row)),
    onDone() {
      const step = changes(order);
      const moved = { ...order.raw, ...step };
      noteOrder(id, { step, moved, ...(name === 'ready' && { calledAt: new Date() }) });
      if (name !== 'deliver') orderHandled.emit();
    },
    onRefused: () => void catchUp(order),
  });
}

/**
 * After a refusal the order is not what its card says, as when another phone was first. To ask for this
 * one is quicker than for the whole list, and until then the merchant would press in vain again.
 */
async function catchUp({ id, raw }: OrderItem): Promise<void> {
  const { data: row } = await orderRow(id);
  const isFurther = row && progressOf(row) > progressOf({ ...raw, ...knownOf(id).step });
  if (isFurther) noteOrder(id, { step: row });
  else orderUnclear.emit();
}

/** The step that is being taken with an order now. */
export function useOrderStep(orderId: string): OrderStep | undefined {
  return useActing(orderActKey(orderId)) as OrderStep | undefined;
}

function orderActKey(orderId: string): string {
  return `order ${orderId}`;
}

function callCustomer(order: OrderItem): void {
  showConfirm('提示', '确认要拨打电话吗', () => {
    const digits = digitsOnly(order.phone);
    const tellNumber = () => showTip('提示', `请手动拨打：${digits}`);
    if (digits) openUrlSafe(`tel:${digits}`, tellNumber);
  });
}

/** What the customer gets when the order is cancelled: all of it, or what a refund has left. */
function moneyBackOf({ total, refundRealAmount }: OrderItem): string {
  const repaid = toNumber(refundRealAmount) ?? 0;
  return repaid > 0
    ? `剩余金额￥${money((toNumber(total) ?? 0) - repaid)}将返还用户（已退款￥${money(repaid)}）`
    : '订单金额将全额返还用户';
}

export type OrderStep = 'cancel' | 'ready' | 'take' | 'deliver';

interface Step {
  send: (orderId: string) => Promise<ActionResult>;
  /** By what the service says of the order, the step was taken. */
  isTaken: (row: OrderListItem) => boolean;
  /** What the row of the order will say of it. */
  changes: (order: OrderItem) => Partial<OrderListItem>;
  done: string;
  refused: string;
  verb?: string;
}

/** The customer has the meal. */
export const TAKEN = { ...called('已取餐'), status: ORDER_STATUS.taken };

const STEPS: Record<OrderStep, Step> = {
  cancel: {
    send: cancelOrder,
    isTaken: (raw) => hasStatus({ raw }, ORDER_STATUS.cancelled),
    changes: () => ({
      ...called('已取消'),
      status: ORDER_STATUS.cancelled,
      cancelFlag: 0,
      refundStatus: REFUND.done,
    }),
    done: '取消订单成功',
    refused: '取消失败',
  },
  ready: {
    send: changeEndMeal,
    isTaken: (raw) => raw.mealStatus === 1 || hasStatus({ raw }, ORDER_STATUS.made),
    changes: (order) =>
      orderModeOf(order) === 'dinein'
        ? { ...called('待领取'), status: ORDER_STATUS.made }
        : { ...called('已出餐'), mealStatus: 1 },
    done: '已出餐，已通知取餐',
    refused: '操作失败',
    verb: '出餐',
  },
  take: {
    send: markTake,
    isTaken: (raw) => hasStatus({ raw }, ORDER_STATUS.taken),
    changes: () => TAKEN,
    done: '已标记取走',
    refused: '操作失败',
    verb: '取走',
  },
  deliver: {
    send: gladeConfirmDelivery,
    isTaken: (raw) => hasStatus({ raw }, ORDER_STATUS.delivered),
    changes: () => ({ ...called('已完成'), status: ORDER_STATUS.delivered, cancelFlag: 0 }),
    done: '确认送达成功',
    refused: '操作失败',
    verb: '送达',
  },
};

/** What the merchant reads as the state of the order. No step leaves its meal overdue. */
function called(state: string): Partial<OrderListItem> {
  return { statusStr: state, statusDescription: state, prepareMealOverTime: '0' };
}
