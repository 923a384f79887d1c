import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import type { SalesDayRow } from '../../api/statistics/businessStatistics';
import type { SettledDay } from '../../settlement/daySettlement';
import { showTip } from '../../ui/dialogs';
import { HelpMark } from '../../ui/HelpMark';
import { imageSourceMap } from '../../ui/images';
import { CARD, COLORS, INK, SHADE, SPACE, TEXT, TOUCH } from '../../ui/palette';
import { dayTitleOf, settlementDayOf } from './salesDay';

const AMOUNTS = [
  { mode: 'turnover', name: '营业额', field: 'cost_amount' },
  { mode: 'refund', name: '退款扣减', field: 'refund_amount' },
  { mode: 'real', name: '实收', field: 'income_amount' },
] as const;

const COUNTS = [
  { name: '总订单量', field: 'orderNum', help: '总订单量为外卖订单与自提订单之和。' },
  { name: '外卖订单', field: 'deliveryOrderNum', help: '' },
  { name: '自提订单', field: 'pickUpOrderNum', help: '' },
  {
    name: '堂食订单',
    field: 'eatInOrderNum',
    help: '堂食订单指用户选择在店内就餐场景下产生的订单数量。',
  },
] as const;

const EXPLANATION = [
  '1.营业额：售出的商品成本价之和-扣点售出的商品成本价：成本价、活动成本价',
  '2.实收：营业额-退款扣减=实收金额',
  '3.总订单量：外卖订单+自提订单=总订单量',
].join('\n\n');

interface DayCardProps {
  day: SalesDayRow;
  today: Date;
  width: number;
  isSummary: boolean;
  /** Only who has several shops can sum them up. */
  onToggleSummary?: () => void;
  onOpenSettlement: (day: SettledDay) => void;
}

/** What a shop took in on one day. A tap on an amount opens that day's settlement. */
export function DayCard(props: DayCardProps) {
  const { day, today, width, isSummary, onToggleSummary, onOpenSettlement } = props;
  const title = dayTitleOf(day.date, today);
  const parts = [title.day, title.label].filter(Boolean);
  return (
    <View style={[styles.card, { width }]}>
      <View style={styles.head}>
        <Text accessibilityLabel={parts.join('，')} style={styles.date}>
          {parts.join('-')}
        </Text>
        <HelpMark label="数据说明" text={EXPLANATION} />
        {onToggleSummary && (
          <Pressable
            accessibilityRole="checkbox"
            accessibilityLabel="所有店铺汇总"
            accessibilityState={{ checked: isSummary }}
            onPress={onToggleSummary}
            style={styles.toggle}
          >
            <Image
              source={imageSourceMap[isSummary ? 'qiv_selected_h_icon' : 'qiv_select_icon']}
              style={styles.check}
            />
            <Text style={styles.toggleText}>所有店铺汇总</Text>
          </Pressable>
        )}
      </View>
      <View style={styles.row}>
        {AMOUNTS.map(({ mode, name, field }) => (
          <Pressable
            key={mode}
            accessibilityRole="button"
            accessibilityLabel={`${name} ${day[field]} 元`}
            accessibilityHint="查看当日结算"
            onPress={() => onOpenSettlement({ mode, date: settlementDayOf(day, today) })}
            style={({ pressed }) => [styles.figure, pressed && styles.pressed]}
          >
            <Text adjustsFontSizeToFit numberOfLines={1} style={styles.amount}>
              {day[field]}
            </Text>
            <Text style={styles.name}>{`${name}（元）`}</Text>
          </Pressable>
        ))}
      </View>
      <View style={styles.line} />
      <View style={styles.row}>
        {COUNTS.map(({ name, field, help }) => (
          <Pressable
            key={field}
            accessibilityRole={help ? 'button' : 'text'}
            accessibilityLabel={`${name} ${day[field]}`}
            disabled={!help}
            onPress={() => showTip('', help)}
            style={({ pressed }) => [styles.figure, pressed && styles.pressed]}
          >
            <Text style={styles.count}>{day[field]}</Text>
            <View style={styles.named}>
              <Text style={styles.name}>{name}</Text>
              {!!help && <Image source={imageSourceMap.icon_big_question} style={styles.help} />}
            </View>
          </Pressable>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { ...CARD, minHeight: 185, paddingHorizontal: SPACE.s, paddingBottom: SPACE.s },
  head: {
    minHeight: TOUCH,
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.xs,
    paddingLeft: SPACE.s,
  },
  date: { fontSize: TEXT.body, fontWeight: '700', color: INK.text },
  toggle: {
    marginLeft: 'auto',
    minHeight: TOUCH,
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.xs,
    paddingRight: SPACE.s,
  },
  check: { width: 16, height: 16 },
  toggleText: { fontSize: TEXT.small, color: INK.secondary },
  row: { flexDirection: 'row' },
  figure: { flex: 1, minHeight: 66, alignItems: 'center', justifyContent: 'center', gap: 2 },
  pressed: { opacity: 0.6 },
  amount: { fontSize: TEXT.title, fontWeight: '700', color: COLORS.primary },
  count: { fontSize: TEXT.title, fontWeight: '600', color: INK.text },
  named: { flexDirection: 'row', alignItems: 'center', gap: 2 },
  name: { fontSize: TEXT.tiny, color: INK.secondary },
  help: { width: 12, height: 12 },
  line: {
    height: StyleSheet.hairlineWidth,
    marginHorizontal: SPACE.s,
    backgroundColor: SHADE.line,
  },
});
