import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { PaymentDetailRow } from '../../api/payouts/payouts';
import { RowList } from '../../ui/lists/RowList';
import { CARD, INK, SPACE, TEXT } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import { createPayouts } from './payouts';

/** 守苑人打款明细: what the platform has paid for the deliveries. */
export function PayoutsPage({ onBack }: { onBack: () => void }) {
  const [payouts] = useState(createPayouts);
  useEffect(() => void payouts.loadFromTop(), [payouts]);
  return (
    <TabPage title="打款明细" onBack={onBack}>
      <RowList
        name="打款明细"
        rows={payouts}
        renderRow={(payout) => <PayoutCard {...payout} />}
        empty={{
          loadingLabel: '打款明细加载中',
          title: '暂无查询账单',
          subtitle: '暂无打款明细记录，可调整筛选或下拉刷新',
          accessibilityLabel: '暂无打款明细账单。暂无打款明细记录，可调整筛选或下拉刷新',
        }}
        contentStyle={styles.list}
      />
    </TabPage>
  );
}

function PayoutCard({
  scheduleBillCode = '',
  actualPayDate = '',
  billAmount = '0',
}: PaymentDetailRow) {
  return (
    <View
      accessible
      accessibilityLabel={`账单 ${scheduleBillCode}，打款日期 ${actualPayDate}，金额 加人民币 ${billAmount}`}
      style={styles.card}
    >
      <Text style={styles.code}>账单编号：{scheduleBillCode}</Text>
      <View style={styles.row}>
        <Text style={styles.day}>打款日期：{actualPayDate}</Text>
        <Text style={styles.amount}>+¥{billAmount}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  list: { padding: SPACE.m, gap: SPACE.m },
  card: { ...CARD, padding: SPACE.l, gap: SPACE.s },
  code: { color: INK.text, fontSize: TEXT.body },
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'baseline',
    justifyContent: 'space-between',
    columnGap: SPACE.m,
  },
  day: { color: INK.secondary, fontSize: TEXT.small },
  amount: { color: INK.text, fontSize: TEXT.title, fontWeight: '700' },
});
