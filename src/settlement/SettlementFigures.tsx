import { type ReactNode, useEffect } from 'react';
import { Image, Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStore } from 'zustand';
import type { Load } from '../records/load';
import { listenToNewDay } from '../ui/calendar/useToday';
import { EmptyStateView } from '../ui/EmptyStateView';
import { imageSourceMap } from '../ui/images';
import { LoadRetry } from '../ui/lists/ListFooter';
import { PullToRefresh } from '../ui/lists/PullToRefresh';
import { usePull } from '../ui/lists/usePull';
import { Noticed } from '../ui/PageFooter';
import { CARD, INK, SHADE, SPACE, TEXT, TOUCH } from '../ui/palette';
import { SectionHead } from '../ui/SectionHead';
import type { SettledDay } from './daySettlement';
import type { FiguresLook } from './figuresLook';
import { SettlementDayRow } from './SettlementDayRow';
import { settleHistoryDateToDash } from './settleDays';
import type { SettlementOverview, SettlementWeekSummary } from './settlementOverview';
import { TodayFigures } from './TodayFigures';

interface SettlementFiguresProps {
  overview: Load<SettlementOverview>;
  look: FiguresLook;
  onOpenDay: (day: SettledDay) => void;
  onOpenHistory: () => void;
  /** Stands below the figures. */
  children?: ReactNode;
}

/** Today's income and sales, and the week before it. Every figure leads to the day behind it. */
export function SettlementFigures({ children, ...figures }: SettlementFiguresProps) {
  const { overview, look, onOpenDay, onOpenHistory } = figures;
  const pull = usePull(overview.load);
  const { bottom } = useSafeAreaInsets();
  const { data, isLoading } = useStore(overview.store);
  const { week, failure } = data ?? {};

  useEffect(() => listenToNewDay(() => void overview.load()), [overview]);

  return (
    <Noticed notice={failure && <LoadRetry failure={failure} onRetry={overview.load} />}>
      <ScrollView
        refreshControl={<PullToRefresh {...pull} />}
        contentContainerStyle={[styles.page, { paddingBottom: bottom + SPACE.l }]}
      >
        <TodayFigures overview={overview} look={look} onOpenDay={onOpenDay} />
        <View style={styles.card}>
          <View style={styles.head}>
            <SectionHead title="历史结算记录">
              <Pressable accessibilityRole="button" onPress={onOpenHistory} style={styles.all}>
                <Text style={styles.allText}>全部历史结算记录</Text>
                <Image source={imageSourceMap.cell_right_arrow2_next} style={styles.arrow} />
              </Pressable>
            </SectionHead>
          </View>
          {week && <Week week={week} look={look} onOpenDay={onOpenDay} />}
          {!week && !failure && (
            <EmptyStateView
              loading={isLoading}
              loadingStyle="card"
              title="暂无历史记录"
              subtitle={look.noWeek}
              accessibilityLabel={
                isLoading ? '历史结算记录加载中' : `暂无历史结算记录。${look.noWeek}`
              }
              imageSource={imageSourceMap.empty_order_list}
            />
          )}
        </View>
        {children}
      </ScrollView>
    </Noticed>
  );
}

type WeekProps = Pick<SettlementFiguresProps, 'look' | 'onOpenDay'> & {
  week: SettlementWeekSummary;
};

function Week({ week, look, onOpenDay }: WeekProps) {
  const { start, end, total, days } = week;
  return (
    <>
      <View style={styles.week}>
        <View style={styles.words}>
          <Text style={styles.range}>{look.range(start, end)}</Text>
          <Text style={styles.note}>最近一周数据</Text>
        </View>
        <Text style={styles.amount}>{look.income(total)}</Text>
      </View>
      {days.map(({ date, todayIncome }, index) => (
        <SettlementDayRow
          key={date ?? index}
          day={look.day(date)}
          label={`结算 ${look.day(date)}，预计收入 ${look.income(todayIncome)}`}
          income={look.income(todayIncome)}
          onPress={() => onOpenDay({ mode: 'real', date: settleHistoryDateToDash(date) })}
        />
      ))}
      {days.length === 0 && (
        <EmptyStateView
          title="暂无历史记录"
          subtitle="该周暂无逐日拆分数据，可下拉刷新重试"
          accessibilityLabel="暂无历史结算记录。该周暂无逐日拆分数据，可下拉刷新重试"
          imageSource={imageSourceMap.empty_order_list}
          style={styles.none}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  page: { padding: SPACE.m, gap: SPACE.m },
  card: { ...CARD, overflow: 'hidden' },
  words: { flex: 1, gap: 2 },
  note: { fontSize: TEXT.small, color: INK.secondary, fontVariant: ['tabular-nums'] },
  arrow: { width: 12, height: 12 },
  amount: {
    fontSize: TEXT.title,
    fontWeight: '700',
    color: INK.text,
    fontVariant: ['tabular-nums'],
  },
  head: { paddingVertical: SPACE.s, paddingLeft: SPACE.l },
  all: {
    minHeight: TOUCH,
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.xs,
    paddingHorizontal: SPACE.l,
  },
  allText: { fontSize: TEXT.small, color: INK.link },
  week: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: SPACE.l,
    // In line with the amounts below, which have an arrow after them.
    paddingRight: SPACE.l + 20,
    paddingVertical: SPACE.m,
    backgroundColor: SHADE.ground,
  },
  none: { paddingVertical: SPACE.xl },
  range: { fontSize: TEXT.body, color: INK.text, fontVariant: ['tabular-nums'] },
});
