import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { filledText, listOf, text } from '../api/read';
import type { SdOrderItem, SettlementOrderDetail } from '../api/settlement/settledOrders';
import { HelpMark } from '../ui/HelpMark';
import { CARD, INK, SPACE, TEXT } from '../ui/palette';
import { SettlementOrderFeeGroup } from './SettlementOrderFeeGroup';
import { orderMoney } from './settleMoney';
import { feeColor, settlementFeeNodes } from './settlementFeeNode';

interface ShopSettlementOrderDetailBodyProps {
  /** Missing when there is nothing to know but the order's row. */
  detail?: SettlementOrderDetail;
  order: SdOrderItem;
}

/** What an order brought the shop, and how that came about. */
export function ShopSettlementOrderDetailBody({
  detail = {},
  order,
}: ShopSettlementOrderDetailBodyProps) {
  const { bottom } = useSafeAreaInsets();
  const title = filledText('title')(detail) ?? '结算金额';
  const help = text('isShowDesc')(detail) === '1' ? filledText('desc')(detail) : undefined;
  return (
    <ScrollView contentContainerStyle={[styles.page, { paddingBottom: bottom + 24 }]}>
      <View style={styles.summary}>
        <View style={styles.title}>
          <Text style={styles.titleText}>{title}</Text>
          {help && <HelpMark label={`${title}说明`} text={help} />}
        </View>
        <Text style={[styles.amount, { color: feeColor(text('settleAmountColor')(detail)) }]}>
          {writtenAmount(detail) ?? `¥${orderMoney(amountOf(detail) ?? rowAmount(order))}`}
        </Text>
      </View>
      {settlementFeeNodes(feesOf(detail)).map((group, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: The lines of a settled order never move.
        <SettlementOrderFeeGroup key={index} group={group} />
      ))}
    </ScrollView>
  );
}

/** The service's own words for the amount are shown as they are. */
const writtenAmount = filledText('settleAmountStr', 'settlementAmountStr');
const amountOf = filledText('settlementAmount', 'settle_amount');
const feesOf = listOf((fee) => fee, 'orderSettleFees');

/** What an order brought, as its row in the list says. */
export function rowAmount({ settle_amount, real_pay }: SdOrderItem): string | undefined {
  return settle_amount?.trim() || real_pay;
}

const styles = StyleSheet.create({
  page: { padding: SPACE.m, gap: SPACE.m },
  summary: { ...CARD, alignItems: 'center', gap: SPACE.s, padding: SPACE.xl },
  title: { flexDirection: 'row', alignItems: 'center', gap: SPACE.xs },
  titleText: { fontSize: TEXT.body, color: INK.secondary },
  amount: { fontSize: 30, fontWeight: '700', fontVariant: ['tabular-nums'], textAlign: 'center' },
});
