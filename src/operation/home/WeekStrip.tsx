import { useEffect, useRef } from 'react';
import { ScrollView, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useStore } from 'zustand';
import { useToday } from '../../ui/calendar/useToday';
import { EmptyStateView } from '../../ui/EmptyStateView';
import { LoadRetry } from '../../ui/lists/ListFooter';
import { CARD, INK, SPACE, TEXT } from '../../ui/palette';
import { operationAccount } from '../operationAccount';
import type { OperationTab } from '../operationTab';
import { DayCard } from './DayCard';

const GAP = 5;

/** The cards of the last seven days. It opens on today's, and goes back there when one returns. */
export function WeekStrip({ tab }: { tab: OperationTab }) {
  const home = useStore(tab.home.store);
  const hasShops = useStore(operationAccount, ({ isJump }) => isJump === '1');
  const returns = useStore(tab.store, (state) => state.returns);
  const today = useToday();
  const window = useWindowDimensions().width;
  const strip = useRef<ScrollView>(null);
  const width = window - 50;
  const { days, daysFailure, isSummary, areDaysSummary } = home;
  const toToday = Math.max(0, (days.length - 1) * (width + GAP));

  // biome-ignore lint/correctness/useExhaustiveDependencies: It goes back at every return and choice.
  useEffect(() => {
    const frame = requestAnimationFrame(() =>
      strip.current?.scrollTo({ x: toToday, animated: false }),
    );
    return () => cancelAnimationFrame(frame);
  }, [toToday, isSummary, returns]);

  function instead() {
    if (home.isLoadingDays) return <EmptyStateView loading accessibilityLabel="营业数据加载中" />;
    if (daysFailure) return <LoadRetry failure={daysFailure} onRetry={tab.reload} />;
    return <Text style={styles.nothing}>暂无营业数据</Text>;
  }

  if (days.length === 0) {
    return <View style={[styles.empty, { width }]}>{instead()}</View>;
  }
  return (
    <ScrollView
      ref={strip}
      horizontal
      snapToInterval={width + GAP}
      decelerationRate="fast"
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={[styles.cards, { paddingHorizontal: (window - width) / 2 }]}
      style={[styles.strip, isSummary !== areDaysSummary && styles.outdated]}
    >
      {days.map((day, index) => (
        <DayCard
          // biome-ignore lint/suspicious/noArrayIndexKey: A day may come without its date.
          key={index}
          day={day}
          today={today}
          width={width}
          isSummary={isSummary}
          onToggleSummary={hasShops ? tab.home.toggleSummary : undefined}
          onOpenSettlement={(settled) =>
            tab.openDaySettlement({ ...settled, isOneOfMany: areDaysSummary })
          }
        />
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  strip: { flexGrow: 0 },
  cards: { gap: GAP, paddingVertical: SPACE.xs },
  /** The figures are still those of the earlier choice. */
  outdated: { opacity: 0.4 },
  empty: {
    ...CARD,
    height: 185,
    marginVertical: SPACE.xs,
    alignSelf: 'center',
    justifyContent: 'center',
  },
  nothing: { fontSize: TEXT.small, color: INK.secondary, textAlign: 'center' },
});
