import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import type { SettleDayBalance } from '../api/settlement/settlementBalance';
import { showOptions } from '../ui/actionSheet';
import { EmptyStateView } from '../ui/EmptyStateView';
import { HelpMark } from '../ui/HelpMark';
import { CARD, COLORS, INK, SHADE, SPACE, TEXT } from '../ui/palette';
import { BalancePanel, BreakdownGrid, ON_BALANCE, StatusBadge } from './BalancePanel';
import type { DaySettlement, SettleBalanceMode, SettleOrderType } from './daySettlement';
import { OrderColumns } from './SettleOrderRow';
import { formatSettleMoney2, formatStatisticAmount } from './settleMoney';

interface DayBalanceProps {
  day: DaySettlement;
  mode: SettleBalanceMode;
  isSaasShop: boolean;
}

/** What the day came to, above its orders. */
export function DayBalance({ day, mode, isSaasShop }: DayBalanceProps) {
  const { data: balance, failure } = useStore(day.balance.store);
  const isIncome = mode === 'real';
  return (
    <>
      {isIncome && balance && <IncomeCard balance={balance} isSaasShop={isSaasShop} />}
      {isIncome && !balance && !failure && (
        <EmptyStateView loading loadingStyle="card" accessibilityLabel="结算汇总加载中" />
      )}
      {!isIncome && <SumsCard balance={balance} sums={SUMS[mode]} hasFailed={!!failure} />}
      <OrderColumns onChooseType={isIncome ? () => chooseType(day) : undefined} />
    </>
  );
}

const ORDER_TYPES: [label: string, type: SettleOrderType][] = [
  ['普通订单', 0],
  ['退款订单', 1],
  ['全部', 2],
];

function chooseType(day: DaySettlement): void {
  showOptions(
    '订单类型',
    ORDER_TYPES.map(([label, type]) => ({ label, onPress: () => day.showType(type) })),
  );
}

interface IncomeCardProps {
  balance: SettleDayBalance;
  isSaasShop: boolean;
}

/** The income, what it is made up of, and the orders behind it. A chain's income stands in its lines. */
function IncomeCard({ balance, isSaasShop }: IncomeCardProps) {
  const { settleList = [], statusDes, incomeAmount, businessAmount, refundAmount } = balance;
  const hasLines = settleList.length > 0;
  return (
    <View style={styles.card}>
      <BalancePanel>
        {!(isSaasShop && hasLines) && (
          <View>
            <View style={styles.line}>
              <Text style={styles.incomeLabel}>实收金额(元)</Text>
              <StatusBadge text={statusDes} />
              <View style={styles.spacer} />
              <HelpMark title="帮助说明" label="实收金额说明" text={HELP} tintColor={SHADE.white} />
            </View>
            <Text style={styles.income}>{formatSettleMoney2(incomeAmount)}</Text>
          </View>
        )}
        {hasLines && <BreakdownGrid lines={settleList} hasTips blank="--" />}
      </BalancePanel>
      <View style={styles.counts}>
        <CountRow label="有效订单数" count={balance.openOrderNum} amount={incomeAmount} />
        <CountRow label="总订单数" count={balance.totalOrderNum} amount={businessAmount} />
        <CountRow label="退款订单" count={balance.refundOrderNum} amount={refundAmount} />
        <CountRow label="退款笔数" count={balance.refundCount} amount={refundAmount} />
      </View>
    </View>
  );
}

const HELP = [
  '1.有效订单数：总订单数减去退款订单。',
  '2.实收金额：所有有效订单产生的商家结算金额。',
  '3.用户收到餐品后，如因商家全责而全额退款，配送费由商家承担，因此实收金额可能为负数。',
  '4.部分情况下一个订单可能有多笔退款，因此退款笔数可能大于退款订单数。',
].join('\n');

interface CountRowProps {
  label: string;
  count?: number;
  amount?: string;
}

function CountRow({ label, count = 0, amount }: CountRowProps) {
  return (
    <View style={styles.line}>
      <Text style={styles.countLabel}>{label}</Text>
      <Text style={styles.count}>共{count}笔</Text>
      <Text style={styles.countAmount}>{formatStatisticAmount(amount)}</Text>
    </View>
  );
}

/** The two figures that the sheet of all sales, or of the refunds, begins with. */
interface Sums {
  countLabel: string;
  count: (balance: SettleDayBalance) => number | undefined;
  amountLabel: string;
  amount: (balance: SettleDayBalance) => string | undefined;
}

const SUMS: Record<Exclude<SettleBalanceMode, 'real'>, Sums> = {
  turnover: {
    countLabel: '总订单数',
    count: ({ totalOrderNum }) => totalOrderNum,
    amountLabel: '营业额',
    amount: ({ businessAmount }) => businessAmount,
  },
  refund: {
    countLabel: '退款笔数',
    count: ({ refundCount, refundOrderNum }) => refundCount ?? refundOrderNum,
    amountLabel: '退款总金额',
    amount: ({ refundAmount }) => refundAmount,
  },
};

interface SumsCardProps {
  balance?: SettleDayBalance;
  sums: Sums;
  hasFailed: boolean;
}

function SumsCard({ balance, sums, hasFailed }: SumsCardProps) {
  if (!balance) {
    return hasFailed ? null : (
      <View style={[styles.card, styles.sums]}>
        <ActivityIndicator accessibilityLabel="结算汇总加载中" color={COLORS.primary} />
      </View>
    );
  }
  return (
    <View style={[styles.card, styles.sums]}>
      <Sum label={sums.countLabel} value={String(sums.count(balance) ?? 0)} />
      <Sum label={sums.amountLabel} value={formatSettleMoney2(sums.amount(balance))} />
    </View>
  );
}

function Sum({ label, value }: { label: string; value: string }) {
  return (
    <View style={styles.sum}>
      <Text style={styles.countLabel}>{label}</Text>
      <Text style={styles.sumValue}>{value}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { ...CARD, marginHorizontal: SPACE.m, overflow: 'hidden' },
  line: { flexDirection: 'row', alignItems: 'center', gap: SPACE.s },
  spacer: { flex: 1 },
  incomeLabel: { ...ON_BALANCE, fontSize: TEXT.small },
  income: {
    ...ON_BALANCE,
    marginTop: SPACE.xs,
    fontSize: 30,
    fontWeight: '700',
    fontVariant: ['tabular-nums'],
  },
  counts: { padding: SPACE.l, gap: SPACE.m },
  countLabel: { fontSize: TEXT.small, color: INK.secondary },
  count: {
    flex: 1,
    fontSize: TEXT.small,
    color: INK.secondary,
    fontVariant: ['tabular-nums'],
  },
  countAmount: {
    fontSize: TEXT.body,
    fontWeight: '600',
    color: INK.text,
    fontVariant: ['tabular-nums'],
  },
  sums: { minHeight: 84, flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
  sum: { flex: 1, alignItems: 'center', gap: SPACE.xs },
  sumValue: {
    fontSize: TEXT.figure,
    fontWeight: '700',
    color: INK.text,
    fontVariant: ['tabular-nums'],
  },
});
