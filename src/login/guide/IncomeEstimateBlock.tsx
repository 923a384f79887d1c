import { StyleSheet, Text, View } from 'react-native';
import { ONBOARDING } from '../../ui/onboardingKit/onboardingPalette';
import { CARD, SPACE, TEXT } from '../../ui/palette';
import { DailyOrdersSlider } from './DailyOrdersSlider';
import { DetailLine } from './DetailLine';
import type { DailyOrderRange, IncomeEstimate } from './incomeEstimate';
import { fmtZh, fmtZhMoney } from './zhNumbers';

interface IncomeEstimateBlockProps {
  dailyOrders: number;
  income: IncomeEstimate;
  orderRange: DailyOrderRange;
  onChangeOrders: (dailyOrders: number) => void;
  onDragChange: (isDragging: boolean) => void;
}

export function IncomeEstimateBlock(props: IncomeEstimateBlockProps) {
  const { dailyOrders, income, orderRange, onChangeOrders, onDragChange } = props;
  return (
    <View style={styles.cards}>
      <View style={[styles.card, styles.centred]}>
        <Text style={styles.caption}>预估月收入</Text>
        <Text style={styles.income}>¥{fmtZh(income.rv)}</Text>
        <View style={styles.figures}>
          <Figure value={`${dailyOrders} 单`} label="日均订单" />
          <View style={styles.divider} />
          <Figure value={`¥${fmtZhMoney(income.dr)}`} label="日均营业额" />
          <View style={styles.divider} />
          <Figure value={`${fmtZh(income.monthOrders)} 单`} label="月订单量" />
        </View>
      </View>

      <View style={styles.card}>
        <View style={styles.sliderHead}>
          <Text style={styles.title}>预计日均订单</Text>
          <Text style={styles.orders}>{dailyOrders} 单</Text>
        </View>
        <DailyOrdersSlider
          value={dailyOrders}
          min={orderRange.min}
          max={orderRange.max}
          onChange={onChangeOrders}
          onDragChange={onDragChange}
        />
      </View>

      <View style={styles.card}>
        <Text style={styles.title}>费用对比</Text>
        <DetailLine label="月营业额" value={`¥${fmtZh(income.rv)}`} />
        <DetailLine
          label="禾嘉乐平台费用 (1%)"
          value={`¥${fmtZh(income.fe)}`}
          valueColor={ONBOARDING.success}
          negative
        />
        <DetailLine label="某团平台费用 (10%)" value={`¥${fmtZh(income.compFee)}`} negative last />
        <View style={styles.saving}>
          <Text style={styles.savingText}>相比某团综合费率 10%，每月预计多赚</Text>
          <Text style={styles.savingAmount}>¥{fmtZh(income.ce)}</Text>
        </View>
      </View>
    </View>
  );
}

function Figure({ value, label }: { value: string; label: string }) {
  return (
    <View style={styles.figure}>
      <Text numberOfLines={1} adjustsFontSizeToFit style={styles.figureValue}>
        {value}
      </Text>
      <Text style={styles.figureLabel}>{label}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  cards: { gap: SPACE.m },
  card: { ...CARD, padding: SPACE.l, borderRadius: 18 },
  centred: { alignItems: 'center' },
  caption: { fontSize: 14, color: ONBOARDING.textSecondary },
  income: { marginVertical: 6, fontSize: 36, fontWeight: '800', color: ONBOARDING.primary },
  figures: { marginTop: SPACE.s, flexDirection: 'row', alignSelf: 'stretch' },
  figure: { flex: 1, alignItems: 'center', gap: SPACE.xs },
  figureValue: {
    fontSize: TEXT.body,
    fontWeight: '600',
    lineHeight: 20,
    color: ONBOARDING.text,
  },
  figureLabel: { fontSize: 12, color: ONBOARDING.textSecondary },
  divider: { width: StyleSheet.hairlineWidth, backgroundColor: ONBOARDING.border },
  sliderHead: {
    marginBottom: SPACE.s,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  title: { fontSize: 16, fontWeight: '700', color: ONBOARDING.text },
  orders: {
    paddingHorizontal: SPACE.m,
    paddingVertical: SPACE.xs,
    borderRadius: 14,
    fontSize: 14,
    lineHeight: 20,
    fontWeight: '600',
    color: ONBOARDING.primary,
    backgroundColor: '#E8F1FF',
    overflow: 'hidden',
  },
  saving: {
    marginTop: SPACE.s,
    padding: 14,
    alignItems: 'center',
    borderRadius: 14,
    borderWidth: 1,
    borderColor: '#FFD2A6',
    backgroundColor: '#FFF4E8',
  },
  savingText: { fontSize: TEXT.small, color: '#E86B00', textAlign: 'center' },
  savingAmount: { marginTop: 2, fontSize: 28, fontWeight: '800', color: '#FF8D31' },
});
