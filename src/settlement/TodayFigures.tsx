import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import type { Load } from '../records/load';
import { useToday } from '../ui/calendar/useToday';
import { imageSourceMap } from '../ui/images';
import { CARD, COLORS, INK, SHADE, SPACE, TEXT } from '../ui/palette';
import { toDashDay } from '../util/days';
import type { SettleBalanceMode, SettledDay } from './daySettlement';
import type { FiguresLook } from './figuresLook';
import type { SettlementOverview } from './settlementOverview';

interface TodayFiguresProps {
  overview: Load<SettlementOverview>;
  look: FiguresLook;
  onOpenDay: (day: SettledDay) => void;
}

/** What today has brought so far. Every figure leads to the orders behind it. */
export function TodayFigures({ overview, look, onOpenDay }: TodayFiguresProps) {
  const { today } = useStore(overview.store).data ?? {};
  const day = toDashDay(useToday());
  // Figures of yesterday are none of today's, and what is not known is not nought.
  const known = today?.day === day ? today.figures : undefined;
  const income = known ? look.income(known.todayIncome) : '--';
  const open = (mode: SettleBalanceMode) => onOpenDay({ mode, date: toDashDay(new Date()) });

  return (
    <View style={styles.card}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={`今日预计收入 ${income}`}
        onPress={() => open('real')}
        style={({ pressed }) => [styles.today, pressed && styles.pressed]}
      >
        <View style={styles.words}>
          <Text style={styles.title}>今日预计收入</Text>
          <Text style={styles.note}>{look.today(day)}</Text>
          {look.todayHint && <Text style={styles.note}>{look.todayHint}</Text>}
        </View>
        <Text style={styles.income}>{income}</Text>
        <Image source={imageSourceMap.cell_right_arrow_next} style={styles.arrow} />
      </Pressable>
      <View style={styles.halves}>
        <Half
          name="订单销量"
          count={known ? (known.orderNum ?? '0') : '--'}
          amount={known ? look.sales(known.orderAmount) : '--'}
          onPress={() => open('turnover')}
        />
        <View style={styles.between} />
        <Half
          name="订单退款"
          count={known ? (known.refundNum ?? '0') : '--'}
          amount={known ? look.sales(known.refundAmount) : '--'}
          onPress={() => open('refund')}
        />
      </View>
      {look.salesHint && <Text style={[styles.note, styles.hint]}>{look.salesHint}</Text>}
    </View>
  );
}

interface HalfProps {
  name: string;
  count: string;
  amount: string;
  onPress: () => void;
}

function Half({ name, count, amount, onPress }: HalfProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${name} ${count} 单，金额 ${amount}`}
      onPress={onPress}
      style={({ pressed }) => [styles.half, pressed && styles.pressed]}
    >
      <Text style={styles.note}>{`${name}（${count}单）`}</Text>
      <Text style={styles.amount}>{amount}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: { ...CARD, overflow: 'hidden' },
  pressed: { backgroundColor: SHADE.ground },
  today: { flexDirection: 'row', alignItems: 'center', gap: SPACE.s, padding: SPACE.l },
  words: { flex: 1, gap: 2 },
  title: { fontSize: TEXT.body, fontWeight: '600', color: INK.text },
  note: { fontSize: TEXT.small, color: INK.secondary, fontVariant: ['tabular-nums'] },
  income: {
    fontSize: 26,
    fontWeight: '700',
    color: COLORS.primary,
    fontVariant: ['tabular-nums'],
  },
  arrow: { width: 12, height: 12 },
  halves: { flexDirection: 'row', borderTopWidth: 1, borderTopColor: SHADE.line },
  between: { width: 1, marginVertical: SPACE.m, backgroundColor: SHADE.line },
  half: {
    flex: 1,
    alignItems: 'center',
    // The amounts stand in line, also where one of the names takes two lines.
    justifyContent: 'space-between',
    gap: SPACE.xs,
    paddingVertical: SPACE.l,
  },
  amount: {
    fontSize: TEXT.title,
    fontWeight: '700',
    color: INK.text,
    fontVariant: ['tabular-nums'],
  },
  hint: { paddingBottom: SPACE.m, textAlign: 'center' },
});
