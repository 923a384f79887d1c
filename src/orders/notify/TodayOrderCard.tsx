import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';
import { safeAsyncHandler } from '../../ui/handlers';
import { CARD, COLORS, INK, SHADE, SPACE, TEXT } from '../../ui/palette';
import type { TodayOrderItem } from './todayOrders';

interface TodayOrderCardProps {
  item: TodayOrderItem;
  /** This customer is being called just now. */
  isCalling: boolean;
  /** Some customer is: one at a time. */
  isBlocked: boolean;
  onNotify: (item: TodayOrderItem) => unknown;
}

export function TodayOrderCard({ item, isCalling, isBlocked, onNotify }: TodayOrderCardProps) {
  const { orderId, orderShortNum, amount, isNotified } = item;
  const kind = item.orderType === '1' ? '自提' : '堂食';
  const notifyTime = item.notifyTime === '-' ? '未通知' : item.notifyTime;
  const isDisabled = isNotified || isBlocked;
  return (
    <View style={styles.card}>
      <View
        accessible
        accessibilityLabel={`今日订单 短号 ${orderShortNum}，${kind}，订单号 ${orderId}，金额 ${amount}，通知时间 ${notifyTime}`}
      >
        <Text style={styles.number}>{`#${orderShortNum}【${kind}】`}</Text>
        <Text style={[styles.line, styles.orderId]}>订单号码：{orderId}</Text>
        <Text style={styles.line}>订单金额：{amount}</Text>
      </View>
      <View style={styles.foot}>
        {/* The phone has said it with the facts above. */}
        <Text importantForAccessibility="no" style={[styles.line, styles.time]}>
          通知时间: {notifyTime}
        </Text>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={`订单 ${orderId} ${isNotified ? '已通知取餐' : '通知用户取餐'}`}
          accessibilityHint={isDisabled ? undefined : '向用户发送取餐短信通知'}
          aria-busy={isCalling}
          disabled={isDisabled}
          onPress={safeAsyncHandler(() => onNotify(item))}
          style={({ pressed }) => [
            styles.button,
            isNotified && styles.notified,
            (pressed || (isBlocked && !isCalling && !isNotified)) && styles.faint,
          ]}
        >
          {isCalling ? (
            <ActivityIndicator size="small" color={SHADE.white} />
          ) : (
            <Text style={[styles.buttonText, isNotified && styles.notifiedText]}>
              {isNotified ? '已通知' : '通知取餐'}
            </Text>
          )}
        </Pressable>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    ...CARD,
    minHeight: 180,
    marginHorizontal: 10,
    marginTop: 10,
    padding: SPACE.l,
    borderRadius: 8,
  },
  number: { marginLeft: -2, color: INK.text, fontSize: 24, fontWeight: '600' },
  line: { color: INK.text, fontSize: TEXT.title, lineHeight: 26 },
  orderId: { marginTop: 15 },
  foot: { minHeight: 58, flexDirection: 'row', alignItems: 'flex-end', gap: SPACE.s },
  time: { flex: 1 },
  button: {
    width: 100,
    height: 50,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 4,
    backgroundColor: COLORS.primary,
  },
  notified: { backgroundColor: '#E9E9E9' },
  faint: { opacity: 0.6 },
  buttonText: { color: '#FEFEFE', fontSize: TEXT.title },
  notifiedText: { color: INK.idle },
});
