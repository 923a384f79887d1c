import { View } from 'react-native';
import { COLORS } from '../../ui/palette';
import type { OrderActions } from '../orderActions';
import type { OrderItem } from '../orderItem';
import { orderModeOf, PICK_UP } from '../orderKind';
import { OrderButtons } from './OrderButtons';
import { OrderHead } from './OrderHead';
import { type OrderLine, OrderLines } from './OrderLines';
import { OrderTotal } from './OrderTotal';
import { orderListItemCardStyles as styles, TAG_COLORS } from './orderListItemCardStyles';
import { PhoneRow } from './PhoneRow';

interface AdvanceOrderCardProps {
  item: OrderItem;
  actions: Pick<OrderActions, 'onCallPhone' | 'onPrintTicket' | 'onConfirmDelivery'>;
  onShowDetail: (item: OrderItem) => void;
}

/** A booked order. */
export function AdvanceOrderCard({ item, actions, onShowDetail }: AdvanceOrderCardProps) {
  const mode = orderModeOf(item);
  return (
    <View style={styles.card}>
      <OrderHead item={item} tagColor={tagColorOf(item)} />
      <OrderTotal item={item} />
      <PhoneRow phone={item.phone} onCall={() => actions.onCallPhone(item)} />
      <OrderLines lines={mode === 'dinein' ? dineInLines(item) : takeoutLines(item)} order={item} />
      <OrderButtons
        item={item}
        mode={mode}
        takeoutSeg="全部"
        fromQuery={false}
        onPrintTicket={actions.onPrintTicket}
        onConfirmDelivery={actions.onConfirmDelivery}
        onShowDetail={onShowDetail}
      />
    </View>
  );
}

function tagColorOf({ raw }: OrderItem): string {
  if (raw.is_pick_up === PICK_UP.dineIn) return TAG_COLORS.dineIn;
  return raw.is_pick_up === PICK_UP.self ? COLORS.primary : TAG_COLORS.delivery;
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
