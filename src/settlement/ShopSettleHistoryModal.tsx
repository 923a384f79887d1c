import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { RowList } from '../ui/lists/RowList';
import { useReturn } from '../ui/Place';
import { CARD, SPACE, TEXT } from '../ui/palette';
import { TabPage } from '../ui/TabPage';
import { BalancePanel, BreakdownGrid, ON_BALANCE } from './BalancePanel';
import { createMonthSettlement, type MonthSettlement } from './monthSettlement';
import { SettleMonthRow } from './SettleMonthRow';
import { SettlementDayRow } from './SettlementDayRow';
import {
  monthRangeYyyyMmddFromAnchor,
  settleHistoryDateToDash,
  yyyyMmDdToDotDisplay,
} from './settleDays';
import { formatSettleMoney2 } from './settleMoney';

interface ShopSettleHistoryModalProps {
  /** A closed sheet keeps its figures, and begins with the current month again. */
  visible: boolean;
  onClose: () => void;
  sysCode?: string;
  /** Gets a day as 2024-05-01. */
  onSelectDay: (date: string) => void;
}

/** The settlement of a month, day by day. */
export function ShopSettleHistoryModal({ visible, ...page }: ShopSettleHistoryModalProps) {
  const [month] = useState(createMonthSettlement);
  return visible ? <MonthPage {...page} month={month} /> : null;
}

interface MonthPageProps extends Omit<ShopSettleHistoryModalProps, 'visible'> {
  month: MonthSettlement;
}

function MonthPage({ month, onClose, sysCode, onSelectDay }: MonthPageProps) {
  useEffect(() => void month.open(sysCode), [month, sysCode]);
  useReturn(month.days.reload);

  return (
    <TabPage title="历史结算记录" onBack={onClose}>
      <SettleMonthRow month={month} />
      <RowList
        name="历史结算记录"
        rows={month.days}
        renderRow={({ date, todayIncome }) => (
          <SettlementDayRow
            day={yyyyMmDdToDotDisplay(date)}
            label={`结算 ${yyyyMmDdToDotDisplay(date)}`}
            income={formatSettleMoney2(todayIncome)}
            onPress={() => {
              onSelectDay(settleHistoryDateToDash(date));
              onClose();
            }}
          />
        )}
        header={<MonthIncome month={month} />}
        empty={{
          title: '暂无记录',
          subtitle: '该月暂无历史结算记录，可切换月份或下拉刷新',
        }}
      />
    </TabPage>
  );
}

/** What the month has brought so far. */
function MonthIncome({ month }: { month: MonthSettlement }) {
  const { month: shown, totalAmount, settleList } = useStore(month.store);
  const { items, loading, failed } = useStore(month.days.store);
  const range = monthRangeYyyyMmddFromAnchor(shown);
  const isUnknown = items.length === 0 && !totalAmount && (loading || failed);
  return (
    <View style={styles.card}>
      <BalancePanel>
        <View style={styles.income}>
          <Text style={styles.label}>总收入(元）</Text>
          <Text style={styles.total}>{isUnknown ? '--' : formatSettleMoney2(totalAmount)}</Text>
          <Text style={styles.label}>
            {yyyyMmDdToDotDisplay(range.start_date)}-{yyyyMmDdToDotDisplay(range.end_date)}
          </Text>
        </View>
        {settleList.length > 0 && <BreakdownGrid lines={settleList} />}
      </BalancePanel>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { ...CARD, marginHorizontal: SPACE.m, marginBottom: SPACE.m, overflow: 'hidden' },
  income: { gap: SPACE.xs },
  label: { ...ON_BALANCE, fontSize: TEXT.small, fontVariant: ['tabular-nums'] },
  total: { ...ON_BALANCE, fontSize: 30, fontWeight: '700', fontVariant: ['tabular-nums'] },
});
