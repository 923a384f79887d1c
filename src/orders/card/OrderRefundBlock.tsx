import { Pressable, StyleSheet, Text, View } from 'react-native';
import { safeAsyncHandler } from '../../ui/handlers';
import { INK, RADIUS, SHADE, SPACE, TEXT, TOUCH } from '../../ui/palette';
import type { OrderItem } from '../orderItem';
import { refundStatusColorForLabel, resolveRefundStatusLabel } from '../orderRefund';
import { CardButton } from './CardButton';
import { OrderFact, type OrderLine } from './OrderLines';
import { orderListItemCardStyles as cardStyles } from './orderListItemCardStyles';

interface OrderRefundBlockProps {
  item: OrderItem;
  onCallPhone: (item: OrderItem) => void;
  onShowRefundProgress: (item: OrderItem) => unknown;
}

/** What a customer asked back, what was given back, and the way to the steps in between. */
export function OrderRefundBlock({
  item,
  onCallPhone,
  onShowRefundProgress,
}: OrderRefundBlockProps) {
  const label = resolveRefundStatusLabel(item, { isRefundOrderListTab: true });
  const lines = refundLines(item);
  const spoken = lines.map(({ name, value }) => `${name} ${value || '无'}`);
  return (
    <>
      <View style={styles.top}>
        <Text accessibilityLabel={`用户 ${item.user || '无'}`} style={styles.user}>
          {item.user}
        </Text>
        {!!item.phone && (
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={`拨打电话 ${item.phone}`}
            accessibilityHint="打开系统拨号"
            onPress={() => onCallPhone(item)}
            style={({ pressed }) => [styles.phone, pressed && cardStyles.pressed]}
          >
            <Text style={styles.phoneText}>电话</Text>
          </Pressable>
        )}
        {label !== '' && (
          <Text
            accessibilityLabel={`退款状态 ${label}`}
            style={[styles.label, { color: refundStatusColorForLabel(label) }]}
          >
            {label}
          </Text>
        )}
      </View>
      <View accessible accessibilityLabel={spoken.join('。')}>
        {lines.map(({ name, value }) => (
          <OrderFact key={name} name={`${name}：`} value={value} />
        ))}
      </View>
      <View style={[cardStyles.buttons, styles.right]}>
        <CardButton
          title="查看退款进度"
          label={`订单 ${item.orderNo} 查看退款进度`}
          hint="打开退款进度时间线"
          kind="print"
          onPress={safeAsyncHandler(() => onShowRefundProgress(item))}
        />
      </View>
    </>
  );
}

function refundLines(item: OrderItem): OrderLine[] {
  const { refundApplyAmount: asked, refundRealGoods: goods, refundRealAmount: amount } = item;
  return [
    { name: '申请商品', value: item.refundApplyGoods || '-' },
    // The list of all orders does not say how much was asked back.
    ...(asked ? [{ name: '申请金额', value: `￥${asked}` }] : []),
    ...(goods ? [{ name: '退款商品', value: goods }] : []),
    ...(amount ? [{ name: '退款金额', value: `￥${amount}` }] : []),
    { name: '订单号', value: item.orderNo },
    { name: '下单时间', value: item.orderCreateTime || item.occurredAt },
    { name: '申请时间', value: item.refundCreateTime || item.occurredAt },
  ];
}

const styles = StyleSheet.create({
  top: { flexDirection: 'row', alignItems: 'center', gap: SPACE.s },
  user: { flexShrink: 1, color: INK.text, fontSize: TEXT.body, fontWeight: '600' },
  phone: {
    minWidth: TOUCH,
    height: TOUCH,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: RADIUS.round,
    backgroundColor: SHADE.ground,
  },
  phoneText: { color: INK.link, fontSize: TEXT.small },
  label: { marginLeft: 'auto', fontSize: TEXT.body, fontWeight: '700' },
  right: { justifyContent: 'flex-end' },
});
