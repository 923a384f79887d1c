import { Pressable, StyleSheet, Text, View } from 'react-native';
import type { BenefitPurchaseRecord } from '../../api/packages/benefits';
import { daysText } from '../../settlement/packages/purchases';
import { Button } from '../../ui/Button';
import { CARD, COLORS, INK, SPACE, TEXT } from '../../ui/palette';
import { paidText, statusText } from './offer';

interface PurchaseCardProps {
  purchase: BenefitPurchaseRecord;
  onOpen: () => void;
  onPay: (orderId: string) => void;
}

export function PurchaseCard({ purchase, onOpen, onPay }: PurchaseCardProps) {
  const { order_id = '', benefit_name, status = '', created_at = '' } = purchase;
  const isUnpaid = status === '0';
  // What is paid needs no word.
  const mark = status === '1' ? '' : statusText(purchase);
  return (
    <View style={styles.card}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={spokenPurchase(purchase)}
        accessibilityHint={isUnpaid ? '待支付订单请使用下方「支付」按钮完成付款' : undefined}
        onPress={onOpen}
        style={({ pressed }) => [styles.text, pressed && styles.pressed]}
      >
        <View style={styles.head}>
          <Text style={styles.name}>{benefit_name}</Text>
          {!!mark && <Text style={styles.mark}>{mark}</Text>}
          <Text style={styles.price}>{paidText(purchase)}</Text>
        </View>
        <Text style={styles.line}>{`生效日期：${daysText(purchase)}`}</Text>
        <Text style={styles.line}>{`购买时间：${created_at}`}</Text>
        <Text style={styles.line}>{`订单号：${order_id}`}</Text>
      </Pressable>
      {isUnpaid && !!order_id && (
        <Button
          size="small"
          label="支付"
          accessibilityLabel={`订单 ${order_id} 去支付`}
          onPress={() => onPay(order_id)}
          style={styles.pay}
        />
      )}
    </View>
  );
}

function spokenPurchase(purchase: BenefitPurchaseRecord): string {
  const { benefit_name, price = '--', created_at = '', order_id = '' } = purchase;
  const { start_date = '', end_date = '' } = purchase;
  return [
    benefit_name || '推广套餐订单',
    statusText(purchase) || '未知状态',
    `金额 ${price} 元`,
    `生效 ${start_date} 至 ${end_date}`,
    `购买时间 ${created_at}`,
    `订单号 ${order_id}`,
    '查看详情',
  ].join('，');
}

const styles = StyleSheet.create({
  card: { ...CARD, padding: SPACE.l },
  text: { gap: SPACE.xs },
  pressed: { opacity: 0.6 },
  head: { flexDirection: 'row', alignItems: 'center', gap: SPACE.s, marginBottom: SPACE.xs },
  name: { flexShrink: 1, color: INK.text, fontSize: TEXT.body, fontWeight: '600' },
  mark: { color: INK.secondary, fontSize: TEXT.small },
  price: {
    flexGrow: 1,
    color: COLORS.primary,
    fontSize: TEXT.title,
    fontWeight: '600',
    textAlign: 'right',
  },
  line: { color: INK.secondary, fontSize: TEXT.small, lineHeight: 20 },
  pay: { alignSelf: 'flex-end' },
});
