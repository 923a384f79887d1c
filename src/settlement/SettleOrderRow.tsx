import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { imageSourceMap } from '../ui/images';
import { LinkRow } from '../ui/lists/LinkRow';
import { INK, SHADE, SPACE, TEXT, TOUCH } from '../ui/palette';
import { halved } from '../util/text';
import type { SettleOrder } from './daySettlement';
import { rowAmount } from './ShopSettlementOrderDetailBody';
import { orderMoney } from './settleMoney';

interface SettleOrderRowProps {
  order: SettleOrder;
  onPress: (order: SettleOrder) => void;
}

/** An order of the day: its number, its kind, and what it brought. */
export function SettleOrderRow({ order, onPress }: SettleOrderRowProps) {
  const { order_id, mark_code, order_type_name, order_type } = order;
  return (
    <LinkRow onPress={() => onPress(order)}>
      <Text accessibilityLabel={order_id} style={styles.number}>
        {order_id ? halved(order_id) : mark_code?.trim() || '-'}
      </Text>
      <Text style={styles.kind}>
        {order_type_name ?? (order_type === 1 ? '退款订单' : '普通订单')}
      </Text>
      <Text style={styles.amount}>{orderMoney(rowAmount(order))}</Text>
    </LinkRow>
  );
}

interface OrderColumnsProps {
  /** Where the merchant may choose which orders are listed. */
  onChooseType?: () => void;
}

/** Names the columns of the orders below. */
export function OrderColumns({ onChooseType }: OrderColumnsProps) {
  return (
    <View style={styles.head}>
      <Text style={[styles.number, styles.headText]}>订单号</Text>
      {onChooseType ? (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="选择订单类型"
          onPress={onChooseType}
          style={styles.type}
        >
          <Text style={styles.headText}>订单类型</Text>
          <Image source={imageSourceMap.balance_info_down} style={styles.arrow} />
        </Pressable>
      ) : (
        <Text style={[styles.kind, styles.headText]}>订单类型</Text>
      )}
      <Text style={[styles.amount, styles.headText]}>结算金额</Text>
      <View style={styles.arrow} />
    </View>
  );
}

const styles = StyleSheet.create({
  head: {
    minHeight: 48,
    marginTop: SPACE.m,
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.s,
    paddingHorizontal: SPACE.l,
    borderBottomWidth: 1,
    borderBottomColor: SHADE.line,
    backgroundColor: SHADE.white,
  },
  number: {
    flex: 1,
    fontSize: TEXT.small,
    color: INK.text,
    fontVariant: ['tabular-nums'],
  },
  kind: { width: 68, textAlign: 'center', fontSize: TEXT.small, color: INK.secondary },
  type: {
    width: 68,
    minHeight: TOUCH,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
  },
  amount: {
    width: 92,
    textAlign: 'right',
    fontSize: TEXT.body,
    fontWeight: '600',
    color: INK.text,
    fontVariant: ['tabular-nums'],
  },
  arrow: { width: 12, height: 12 },
  headText: { fontSize: TEXT.small, fontWeight: '400', color: INK.secondary },
});
