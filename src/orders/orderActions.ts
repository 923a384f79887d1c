import { cancelOrder, changeEndMeal, gladeConfirmDelivery, markTake } from '../api/orders';
import type { ActionResult } from '../api/outcome';
import { failure } from '../net/answer';
import {
  emitChangeMealStatus,
  emitLatestTwoDaysRefresh,
  takeShopTicket,
} from '../session/appEvents';
import { showConfirm, showCustomConfirm, showTip } from '../ui/dialogs';
import { openUrlSafe } from '../ui/webPages';
import { digitsOnly } from '../util/text';
import {
  isDineinMakeStepOrder,
  isDineinTakeStepOrder,
  ORDER_STATUS,
  type OrderItem,
} from './orderItem';
import { runOrderPrint } from './runOrderPrint';

/** What a merchant can do with an order, under the names that the order card calls. */
export type OrderActions = ReturnType<typeof createOrderActions>;

/**
 * `onOrderChanged` hears of every order that the service changed, before the app's events go out:
 * the order lists put `update` over it wherever it stands, a to-do list drops it.
 */
export function createOrderActions(
  onOrderChanged: (orderId: string, update: (order: OrderItem) => OrderItem) => void,
) {
  const running = new Set<string>();

  return {
    onCallPhone: callCustomer,
    onPrintTicket: runOrderPrint,
    onCancelOrder,
    onDineinAction,
    onPendingTakeoutMakeDone: confirmMealReady,
    onConfirmDelivery: (order: OrderItem) => run(order, DELIVERED),
  };

  function onCancelOrder(order: OrderItem): void {
    showCustomConfirm(
      '',
      '为了避免用户进一步投诉，请提前与用户沟通协商，达成一致后再取消订单',
      '取消',
      '我已沟通',
      () =>
        showCustomConfirm(
          '',
          '温馨提示：取消订单，订单金额将全额返还用户，是否确定操作',
          '我再想想',
          '确认',
          () => run(order, CANCEL),
        ),
    );
  }

  async function onDineinAction(order: OrderItem): Promise<void> {
    if (isDineinMakeStepOrder(order)) confirmMealReady(order);
    else if (isDineinTakeStepOrder(order)) await run(order, MEAL_TAKEN);
    else showTip('提示', '该订单已完成');
  }

  function confirmMealReady(order: OrderItem): void {
    const isSameShop = takeShopTicket();
    showConfirm('提示', '确定此订单已出餐？', () => run(order, MEAL_READY, isSameShop));
  }

  async function run(order: OrderItem, step: Step, isSameShop = takeShopTicket()): Promise<void> {
    // A second press while the first is under way would only earn the service's refusal.
    if (running.has(order.id)) return;
    running.add(order.id);
    const answer = await step.send(order.id).catch(() => failure(step.unreachable));
    running.delete(order.id);
    if (!isSameShop()) return;
    if (answer.success) {
      onOrderChanged(order.id, step.update);
      step.announce?.(order.id);
    }
    showTip('提示', answer.success ? step.done : answer.message || step.refused);
  }
}

function callCustomer(phone: string): void {
  showConfirm('提示', '确认要拨打电话吗', () => {
    const digits = digitsOnly(phone);
    if (digits) openUrlSafe(`tel:${digits}`, () => showTip('提示', `请手动拨打：${digits}`));
  });
}

interface Step {
  send(orderId: string): Promise<ActionResult>;
  /** The order as the service now has it, until a fresh answer brings it. */
  update(order: OrderItem): OrderItem;
  announce?(orderId: string): void;
  done: string;
  refused: string;
  unreachable: string;
}

const STEP_FAILURES = { refused: '操作失败', unreachable: '网络异常，请重试' };

const CANCEL: Step = {
  send: cancelOrder,
  update: (order) => updated(order, '已取消', { status: ORDER_STATUS.cancelled, cancelFlag: 0 }),
  announce: emitLatestTwoDaysRefresh,
  done: '取消订单成功',
  refused: '取消失败',
  unreachable: '网络异常，取消失败，请重试',
};

const MEAL_READY: Step = {
  send: changeEndMeal,
  update: (order) => updated(order, '待领取', { status: ORDER_STATUS.made }),
  announce(orderId) {
    emitChangeMealStatus(orderId);
    emitLatestTwoDaysRefresh();
  },
  done: '已出餐，已通知取餐',
  ...STEP_FAILURES,
};

const MEAL_TAKEN: Step = {
  send: markTake,
  update: (order) => updated(order, '已取餐', { status: ORDER_STATUS.taken }),
  announce: emitLatestTwoDaysRefresh,
  done: '已标记取走',
  ...STEP_FAILURES,
};

const DELIVERED: Step = {
  send: gladeConfirmDelivery,
  update: (order) =>
    updated(order, '已完成', {
      status: ORDER_STATUS.delivered,
      statusStr: '已完成',
      statusDescription: '已完成',
      cancelFlag: 0,
    }),
  done: '确认送达成功',
  ...STEP_FAILURES,
};

function updated(order: OrderItem, status: string, row: Partial<OrderItem['raw']>): OrderItem {
  return { ...order, status, raw: { ...order.raw, ...row } };
}
