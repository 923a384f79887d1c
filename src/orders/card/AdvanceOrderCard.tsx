import { View } from 'react-native';
import { COLORS } from '../../ui/palette';
import { orderActions } from '../orderActions';
import type { OrderItem } from '../orderItem';
import { orderModeOf, PICK_UP } from '../orderKind';
import { OrderButtons } from './OrderButtons';
import { OrderHead } from './OrderHead';
import { OrderLines } from './OrderLines';
import { OrderTotal } from './OrderTotal';
import { dineInFacts, takeoutFacts } from './orderFacts';
import { orderListItemCardStyles as styles, TAG_COLORS } from './orderListItemCardStyles';
import { PhoneRow } from './PhoneRow';

interface AdvanceOrderCardProps {
  item: OrderItem;
  onShowDetail: (item: OrderItem) => void;
}

/** A booked order. */
export function AdvanceOrderCard({ item, onShowDetail }: AdvanceOrderCardProps) {
  const mode = orderModeOf(item);
  return (
    <View style={styles.card}>
      <OrderHead item={item} tagColor={tagColorOf(item)} />
      <OrderTotal item={item} />
      <PhoneRow phone={item.phone} onCall={() => orderActions.onCallPhone(item)} />
      <OrderLines
        lines={
          mode === 'dinein'
            ? dineInFacts(item)
            : takeoutFacts({ ...item, arrival: item.arrival || '即时送达' })
        }
        order={item}
      />
      <OrderButtons
        item={item}
        mode={mode}
        takeoutSeg="全部"
        fromQuery={false}
        onPrintTicket={orderActions.onPrintTicket}
        onConfirmDelivery={orderActions.onConfirmDelivery}
        onShowDetail={onShowDetail}
      />
    </View>
  );
}

function tagColorOf({ raw }: OrderItem): string {
  if (raw.is_pick_up === PICK_UP.dineIn) return TAG_COLORS.dineIn;
  return raw.is_pick_up === PICK_UP.self ? COLORS.primary : TAG_COLORS.delivery;
}
