import { Pressable, Text, View } from 'react-native';
import { safeAsyncHandler } from '../ui/handlers';
import { CardButton } from './CardButton';
import { OrderHead } from './OrderHead';
import { type OrderLine, OrderLines } from './OrderLines';
import { OrderTotal } from './OrderTotal';
import type { OrderActions } from './orderActions';
import { isTakeoutGroveKeeperConfirmDeliveryOrder, type OrderItem, PICK_UP } from './orderItem';
import { orderListItemCardStyles as styles, TAG_COLORS } from './orderListItemCardStyles';
import { PhoneRow } from './PhoneRow';

interface AdvanceOrderCardProps {
  item: OrderItem;
  isGroveKeeper: boolean;
  actions: Pick<OrderActions, 'onCallPhone' | 'onPrintTicket' | 'onConfirmDelivery'>;
  onShowDetail: (item: OrderItem) => void;
}

/** A booked order. */
export function AdvanceOrderCard({
  item,
  isGroveKeeper,
  actions,
  onShowDetail,
}: AdvanceOrderCardProps) {
  const isDineIn = item.tag.includes('堂食');
  const labelOf = (action: string) => `订单 ${item.orderNo} ${action}`;
  return (
    <View style={styles.card}>
      <OrderHead item={item} tagColor={tagColorOf(item)} />
      <OrderTotal item={item} />
      <PhoneRow phone={item.phone} onCall={actions.onCallPhone} />
      <OrderLines
        lines={isDineIn ? dineInLines(item) : takeoutLines(item)}
        timeout={item.timeout}
      />
      <View style={styles.buttons}>
        {isGroveKeeper && !isDineIn && isTakeoutGroveKeeperConfirmDeliveryOrder(item) && (
          <CardButton
            title="确认送达"
            label={labelOf('确认送达')}
            hint="守苑人确认订单已送达用户"
            kind="step"
            onPress={safeAsyncHandler(() => actions.onConfirmDelivery(item))}
          />
        )}
        <CardButton
          title="打印小票"
          label={labelOf('打印小票')}
          hint="打印本单小票"
          kind="print"
          onPress={safeAsyncHandler(() => actions.onPrintTicket(item.id))}
        />
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={labelOf('商品详情')}
          accessibilityHint="查看商品明细列表"
          onPress={() => onShowDetail(item)}
          style={({ pressed }) => [styles.detail, pressed && styles.pressed]}
        >
          <Text style={styles.detailText}>{'商品详情 >'}</Text>
        </Pressable>
      </View>
    </View>
  );
}

function tagColorOf({ raw }: OrderItem): string {
  if (raw.is_pick_up === PICK_UP.dineIn) return TAG_COLORS.dineIn;
  return raw.is_pick_up === PICK_UP.self ? '#2B7CFF' : TAG_COLORS.delivery;
}

function dineInLines({ user, arrival, markCode }: OrderItem): OrderLine[] {
  const isNow = !arrival || arrival === '0';
  return [
    { name: '用户', value: user },
    { name: '就餐', value: isNow ? '立即就餐' : arrival },
    ...(markCode ? [{ name: '堂食取餐码', value: markCode }] : []),
  ];
}

function takeoutLines({ user, arrival, address }: OrderItem): OrderLine[] {
  return [
    { name: '用户', value: user },
    { name: '送达', value: arrival || '即时送达' },
    ...(address ? [{ name: '地址', value: address }] : []),
  ];
}
