import { Pressable, StyleSheet, Text, View } from 'react-native';
import { BalancedText } from '../../ui/BalancedText';
import { safeAsyncHandler } from '../../ui/handlers';
import { CARD, COLORS, INK, RADIUS, SHADE, SPACE, TEXT } from '../../ui/palette';
import { unbroken } from '../../util/text';
import { PhoneRow } from '../card/PhoneRow';
import { requestTimeText } from '../orderTimes';
import { callPhone } from './callPhone';
import type { RefundRequestItem } from './refundRequest';

interface RefundCardItemProps {
  item: RefundRequestItem;
  onPress: (item: RefundRequestItem) => unknown;
}

/** A refund request in the list: who wants what back, and why. */
export function RefundCardItem({ item, onPress }: RefundCardItemProps) {
  const time = requestTimeText(item.createTime);
  return (
    <View style={styles.card}>
      <View
        accessible
        accessibilityLabel={`退款申请人 ${item.userName || '无'}，申请时间 ${time}`}
        style={styles.top}
      >
        <Text style={styles.user}>{item.userName}</Text>
        <Text style={styles.time}>{time}</Text>
      </View>
      <PhoneRow phone={item.linkTel} onCall={callPhone} caption="" picture="Order_list_phone" />
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={spokenRequest(item)}
        accessibilityHint="进入退款详情与审核操作"
        onPress={safeAsyncHandler(() => onPress(item))}
        style={({ pressed }) => pressed && styles.pressed}
      >
        <Text style={styles.reason}>{item.refundReason}</Text>
        <Text style={styles.content}>退款原因：{item.refundContent}</Text>
        <View style={styles.rule} />
        <BalancedText style={styles.goods}>
          申请退款商品：{unbroken(item.refundGoodsDetail)}
        </BalancedText>
        <Text style={styles.goods}>
          退款总金额：<Text style={styles.amount}>￥{item.refundAmount}</Text>
        </Text>
        <View style={styles.foot}>
          <View style={styles.order}>
            <Text style={styles.fact}>下单时间：{item.orderCreateTime}</Text>
            <Text style={styles.fact}>订单号：{item.orderId}</Text>
            {item.orderShortNum !== '' && (
              <Text style={styles.fact}>订单编号：{item.orderShortNum}</Text>
            )}
          </View>
          <View style={styles.action}>
            <Text style={styles.actionText}>去处理</Text>
          </View>
        </View>
      </Pressable>
    </View>
  );
}

function spokenRequest(item: RefundRequestItem): string {
  return [
    `退款单详情，订单 ${item.orderId}`,
    item.refundReason || '无退款原因摘要',
    `退款说明 ${item.refundContent || '无'}`,
    `申请退款商品 ${item.refundGoodsDetail || '无'}`,
    `退款总金额 ${item.refundAmount} 元`,
    `下单时间 ${item.orderCreateTime || '无'}`,
  ].join('。');
}

const styles = StyleSheet.create({
  card: { ...CARD, marginHorizontal: SPACE.m, marginTop: SPACE.m, padding: SPACE.m },
  top: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  user: { flexShrink: 1, color: '#638BBB', fontSize: TEXT.body, fontWeight: '700' },
  time: { color: INK.secondary, fontSize: 12 },
  pressed: { opacity: 0.6 },
  reason: { marginTop: SPACE.xs, color: INK.text, fontSize: 14, fontWeight: '500' },
  content: { marginTop: SPACE.xs, color: INK.secondary, fontSize: TEXT.small, lineHeight: 19 },
  rule: { height: 1, marginVertical: SPACE.s, backgroundColor: SHADE.line },
  goods: { color: INK.text, fontSize: TEXT.body, lineHeight: 23 },
  amount: { color: COLORS.primary, fontSize: TEXT.title, fontWeight: '700' },
  /** With large letters the button stands below the numbers: they stay whole. */
  foot: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'flex-end',
    gap: SPACE.s,
    marginTop: SPACE.xs,
  },
  order: { flexGrow: 1 },
  fact: { color: INK.secondary, fontSize: TEXT.small, lineHeight: 20 },
  action: {
    height: 32,
    marginLeft: 'auto',
    justifyContent: 'center',
    paddingHorizontal: SPACE.l,
    borderRadius: RADIUS.small,
    backgroundColor: COLORS.primary,
  },
  actionText: { color: SHADE.white, fontSize: TEXT.body, fontWeight: '600' },
});
