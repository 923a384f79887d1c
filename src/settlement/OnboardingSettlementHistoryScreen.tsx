import { useEffect, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import type { SdHistoryItem } from '../api/settlement/settleFigures';
import { RowList } from '../ui/lists/RowList';
import { useReturn } from '../ui/Place';
import { CARD, INK, SHADE, SPACE, TEXT } from '../ui/palette';
import { SectionHead } from '../ui/SectionHead';
import { TabPage } from '../ui/TabPage';
import { createMonthSettlement, type MonthSettlement } from './monthSettlement';
import { SettleMonthRow } from './SettleMonthRow';
import { settleHistoryDateToDash, yyyyMmDdToMonthDay } from './settleDays';
import {
  aggregateRows,
  pickSettledPendingFromList,
  type SettleAmountCount,
} from './settledPending';
import { formatYuanGroupedFromString } from './settleMoney';

interface OnboardingSettlementHistoryScreenProps {
  sysCode?: string;
  onBack: () => void;
  /** Gets a day as 2024-05-01. */
  onOpenDay: (date: string) => void;
}

/** A month's settlement: how much of it is paid out, what it is made up of, and day by day. */
export function OnboardingSettlementHistoryScreen({
  sysCode,
  onBack,
  onOpenDay,
}: OnboardingSettlementHistoryScreenProps) {
  const [month] = useState(() => createMonthSettlement({ isLatestFirst: true }));
  useEffect(() => void month.open(sysCode), [month, sysCode]);
  useReturn(month.days.reload);

  return (
    <TabPage title="历史结算记录" onBack={onBack}>
      <SettleMonthRow month={month} write={(year, name) => `${year}.${name}`} hint="选择月份 ›" />
      <RowList
        name="历史结算记录"
        rows={month.days}
        renderRow={(day) => (
          <DayRow day={day} onPress={() => onOpenDay(settleHistoryDateToDash(day.date))} />
        )}
        header={<MonthFigures month={month} />}
        empty={{ title: '暂无记录', subtitle: '该月暂无数据，可切换月份或下拉刷新' }}
      />
    </TabPage>
  );
}

const yuan = (amount: unknown) => `¥ ${formatYuanGroupedFromString(amount)}`;

function MonthFigures({ month }: { month: MonthSettlement }) {
  const { totalAmount, settleList } = useStore(month.store);
  const { items, loading, failed } = useStore(month.days.store);
  const isUnknown = items.length === 0 && !totalAmount && (loading || failed);
  const total = isUnknown ? '--' : yuan(totalAmount);
  const split = pickSettledPendingFromList(settleList);
  const settledCount = Number(split?.settled.n ?? 0) + Number(split?.pending.n ?? 0);
  const { vo, ro, to, rd } = aggregateRows(items);

  return (
    <>
      <View style={styles.card}>
        <View style={styles.line}>
          <Text style={styles.label}>本月结算金额 (元)</Text>
          {!isUnknown && <Text style={styles.badge}>共 {settledCount || items.length} 笔</Text>}
        </View>
        <Text style={styles.total}>{total}</Text>
        <View style={[styles.line, styles.divided, styles.shares]}>
          <Share name="已结算" share={split?.settled} />
          <Share name="待结算" share={split?.pending} />
        </View>
      </View>
      {!isUnknown && (
        <View style={styles.card}>
          <SectionHead title="结算明细" />
          <Detail label="有效订单数" value={`${vo} 单`} />
          <Detail label="退款单数" value={`${ro} 单`} />
          <Detail label="营业额" value={yuan(to)} />
          <Detail label="退款扣减" value={rd > 0 ? `-${yuan(rd)}` : yuan(0)} />
          <View style={styles.divided}>
            <Detail label="收入金额" value={total} />
          </View>
        </View>
      )}
      <View style={styles.listHead}>
        <SectionHead title="每日结算">
          <Text style={styles.label}>按日期降序</Text>
        </SectionHead>
      </View>
    </>
  );
}

function Share({ name, share }: { name: string; share?: SettleAmountCount }) {
  return (
    <View style={styles.share}>
      <Text style={styles.label}>{name}</Text>
      <Text style={styles.shareValue}>
        {share ? `${yuan(share.amt)} · ${share.n} 笔` : '¥ -- · — 笔'}
      </Text>
    </View>
  );
}

function Detail({ label, value }: { label: string; value: string }) {
  return (
    <View style={styles.line}>
      <Text style={styles.label}>{label}</Text>
      <Text style={styles.value}>{value}</Text>
    </View>
  );
}

function DayRow({ day, onPress }: { day: SdHistoryItem; onPress: () => void }) {
  const { date, orderNum = '0', refundNum = '0', todayIncome, statusDes, billStatus } = day;
  const status = statusDes?.trim() || (billStatus === 1 || billStatus === 2 ? '已结算' : '待结算');
  return (
    <Pressable
      accessibilityRole="button"
      onPress={onPress}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <View style={styles.share}>
        <Text style={styles.value}>{yyyyMmDdToMonthDay(date)}</Text>
        <Text style={styles.label}>{`${orderNum} 单 · 退 ${refundNum}`}</Text>
      </View>
      <View style={styles.income}>
        <Text style={styles.value}>{yuan(todayIncome)}</Text>
        <Text style={[styles.label, status.includes('已结算') && styles.settled]}>{status}</Text>
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: {
    ...CARD,
    marginHorizontal: SPACE.m,
    marginBottom: SPACE.m,
    padding: SPACE.l,
    gap: SPACE.m,
  },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  divided: { paddingTop: SPACE.m, borderTopWidth: 1, borderTopColor: SHADE.line },
  listHead: { paddingHorizontal: SPACE.m, paddingVertical: SPACE.s },
  label: { fontSize: TEXT.small, color: INK.secondary, fontVariant: ['tabular-nums'] },
  badge: { fontSize: TEXT.small, color: INK.link, fontVariant: ['tabular-nums'] },
  total: { fontSize: 30, fontWeight: '700', color: INK.text, fontVariant: ['tabular-nums'] },
  value: {
    fontSize: TEXT.body,
    fontWeight: '600',
    color: INK.text,
    fontVariant: ['tabular-nums'],
  },
  shares: { alignItems: 'flex-start', gap: SPACE.m },
  share: { flex: 1, gap: 2 },
  shareValue: { fontSize: TEXT.small, color: INK.text, fontVariant: ['tabular-nums'] },
  row: {
    minHeight: 64,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: SPACE.l,
    borderBottomWidth: 1,
    borderBottomColor: SHADE.line,
    backgroundColor: SHADE.white,
  },
  pressed: { backgroundColor: SHADE.ground },
  income: { alignItems: 'flex-end', gap: 2 },
  settled: { color: SHADE.done },
});
