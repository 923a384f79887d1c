import { Pressable, Text, View } from 'react-native';
import { useAccountRoles } from '../../shop/account';
import { safeAsyncHandler } from '../../ui/handlers';
import { type OrderStep, useOrderStep } from '../orderActions';
import type { OrderItem } from '../orderItem';
import type { OrderListMode } from '../orderKind';
import { isOrderRefundTerminal } from '../orderRefund';
import { ORDER_STATUS } from '../orderStatus';
import {
  isDineinTakeStepOrder,
  isOrderTerminalForCancel,
  isTakeoutGroveKeeperConfirmDeliveryOrder,
} from '../orderSteps';
import { useIsPrinting } from '../runOrderPrint';
import { CardButton } from './CardButton';
import { orderListItemCardStyles as styles } from './orderListItemCardStyles';

export interface OrderButtonsProps {
  item: OrderItem;
  mode: OrderListMode;
  /** The segment that the list shows: "退款单" lays orders out as refunds. */
  takeoutSeg: string;
  fromQuery: boolean;
  /** The order stands in a to-do list: its buttons share the width and finish the meal. */
  pendingTodo?: boolean;
  onPrintTicket: (item: OrderItem) => unknown;
  onShowDetail: (item: OrderItem) => unknown;
  /** What a screen gives no handler for is not offered. */
  onCancelOrder?: (item: OrderItem, fromQuery: boolean) => void;
  onDineinAction?: (item: OrderItem, fromQuery: boolean) => unknown;
  onConfirmDelivery?: (item: OrderItem, fromQuery: boolean) => unknown;
  onPendingTakeoutMakeDone?: (item: OrderItem) => unknown;
}

/** What can be done with an order as it stands now. */
export function OrderButtons({
  item,
  mode,
  takeoutSeg,
  fromQuery,
  pendingTodo = false,
  onPrintTicket,
  onShowDetail,
  onCancelOrder,
  onDineinAction,
  onConfirmDelivery,
  onPendingTakeoutMakeDone,
}: OrderButtonsProps) {
  const { isGroveKeeper } = useAccountRoles();
  const step = useOrderStep(item.id);
  const isPrinting = useIsPrinting(item.id);
  /** One step at a time: the others wait until its answer is told. */
  const stateOf = (...steps: OrderStep[]) => {
    const busy = step !== undefined && steps.includes(step);
    return { busy, disabled: step !== undefined && !busy };
  };
  const labelOf = (action: string) => `订单 ${item.orderNo} ${action}`;
  const canConfirmDelivery =
    mode === 'takeout' &&
    !pendingTodo &&
    isGroveKeeper &&
    takeoutSeg !== '退款单' &&
    isTakeoutGroveKeeperConfirmDeliveryOrder(item);

  return (
    <View style={styles.buttons}>
      {canConfirmDelivery && onConfirmDelivery && (
        <CardButton
          title="确认送达"
          label={labelOf('确认送达')}
          hint="守苑人确认订单已送达用户"
          kind="step"
          {...stateOf('deliver')}
          onPress={safeAsyncHandler(() => onConfirmDelivery(item, fromQuery))}
        />
      )}
      <CardButton
        title="打印小票"
        label={labelOf('打印小票')}
        hint="打印本单小票"
        kind="print"
        shared={pendingTodo}
        busy={isPrinting}
        onPress={safeAsyncHandler(() => onPrintTicket(item))}
      />
      {mode === 'dinein' && onDineinAction && hasDineInStep(item) && (
        <CardButton
          {...(isDineinTakeStepOrder(item) ? TAKE_STEP : READY_STEP)}
          label={labelOf(isDineinTakeStepOrder(item) ? '标记取走' : '已出餐通知取餐')}
          kind="step"
          shared={pendingTodo}
          {...stateOf('ready', 'take')}
          onPress={safeAsyncHandler(() => onDineinAction(item, fromQuery))}
        />
      )}
      {mode === 'takeout' && pendingTodo && onPendingTakeoutMakeDone && (
        <CardButton
          title="已出餐 通知取餐"
          label={labelOf('已出餐通知取餐')}
          hint="点按两次更新出餐或取餐状态"
          kind="step"
          shared
          busy={step === 'ready'}
          disabled={!isMealToMake(item) || (step !== undefined && step !== 'ready')}
          onPress={safeAsyncHandler(() => onPendingTakeoutMakeDone(item))}
        />
      )}
      {onCancelOrder && canBeCancelled(item) && (
        <CardButton
          title="取消订单"
          label={labelOf('取消订单')}
          hint="取消本单前请确认"
          kind="cancel"
          shared={pendingTodo}
          {...stateOf('cancel')}
          onPress={() => onCancelOrder(item, fromQuery)}
        />
      )}
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={labelOf('商品详情')}
        accessibilityHint="查看商品明细列表"
        onPress={safeAsyncHandler(() => onShowDetail(item))}
        style={({ pressed }) => [styles.detail, pressed && styles.pressed]}
      >
        <Text style={styles.detailText}>{'商品详情 >'}</Text>
      </Pressable>
    </View>
  );
}

const READY_STEP = { title: '已出餐 通知取餐', hint: '短信通知用户取餐' };
const TAKE_STEP = { title: '标记取走', hint: '标记顾客已取餐' };

function hasDineInStep(item: OrderItem): boolean {
  const { status } = item.raw;
  const isTaken = status === ORDER_STATUS.taken || status === String(ORDER_STATUS.taken);
  return !isTaken && !isOrderRefundTerminal(item);
}

function isMealToMake(item: OrderItem): boolean {
  return !isOrderRefundTerminal(item) && (item.raw.mealStatus ?? 0) === 0;
}

function canBeCancelled(item: OrderItem): boolean {
  return (
    item.raw.cancelFlag !== 0 && !isOrderRefundTerminal(item) && !isOrderTerminalForCancel(item)
  );
}
