import { useEffect, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStore } from 'zustand';
import { useAndroidHardwareBack } from '../ui/androidHardwareBack';
import { EmptyStateView } from '../ui/EmptyStateView';
import { imageSourceMap } from '../ui/images';
import { COLORS, SHADE, TEXT } from '../ui/palette';
import { SteadyView } from '../ui/SteadyView';
import { SubPageView } from '../ui/SubPageView';
import { useToday } from '../ui/useToday';
import { addDays, toYmd } from '../util/days';
import { AdvanceOrderCard } from './AdvanceOrderCard';
import { LoadFailure } from './LoadFailure';
import { OrderCardList } from './OrderCardList';
import type { OrderItem } from './orderItem';
import { createOrderSearch, type OrderSearch } from './orderSearch';
import type { OrderTab } from './orderTab';

interface AdvanceOrdersScreenProps {
  tab: OrderTab;
  /** The screen stays mounted while closed, so that the chosen day is kept. */
  open: boolean;
  onClose: () => void;
  onShowDetail: (item: OrderItem) => void;
}

const MOST_SHOWN = 50;

/** The orders that customers booked for today and the next two days. */
export function AdvanceOrdersScreen({ open, ...page }: AdvanceOrdersScreenProps) {
  const { tab } = page;
  const [search] = useState(() => createOrderSearch(MOST_SHOWN));
  const [daysAhead, setDaysAhead] = useState(0);
  const deliveryDate = toYmd(addDays(useToday(), daysAhead));

  useEffect(() => tab.lists.join(search.list), [tab, search]);
  useEffect(() => {
    if (!open) return;
    const load = () => search.search({ isBookOnly: 1, deliveryDate });
    load();
    return tab.state.subscribe(({ reloads }, before) => {
      if (reloads !== before.reloads) load();
    });
  }, [open, deliveryDate, tab, search]);

  if (!open) return null;
  return (
    <AdvanceOrdersPage {...page} search={search} daysAhead={daysAhead} onSelectDay={setDaysAhead} />
  );
}

interface AdvanceOrdersPageProps extends Omit<AdvanceOrdersScreenProps, 'open'> {
  search: OrderSearch;
  daysAhead: number;
  onSelectDay: (daysAhead: number) => void;
}

function AdvanceOrdersPage({
  tab,
  search,
  daysAhead,
  onSelectDay,
  onClose,
  onShowDetail,
}: AdvanceOrdersPageProps) {
  const { items, hasMore, errorTitle, loading, isOutdated } = useStore(search.list);
  const isGroveKeeper = useStore(tab.state, (state) => state.isGroveKeeper);
  const { bottom } = useSafeAreaInsets();
  useAndroidHardwareBack(true, () => {
    onClose();
    return true;
  });
  return (
    <SubPageView title="预订单" onBack={onClose}>
      <DeliveryDayRow daysAhead={daysAhead} onSelect={onSelectDay} />
      {/* Another day begins at its top. */}
      <SteadyView
        key={daysAhead}
        style={[styles.list, { paddingBottom: bottom }, isOutdated && styles.outdated]}
      >
        <OrderCardList
          name="预订单"
          items={items}
          renderCard={(item) => (
            <AdvanceOrderCard
              item={item}
              isGroveKeeper={isGroveKeeper}
              actions={tab.actions}
              onShowDetail={onShowDetail}
            />
          )}
          empty={<NothingBooked loading={loading !== undefined} errorTitle={errorTitle} />}
          hasMore={hasMore}
          loadingMore={false}
          onRefresh={search.refresh}
          onLoadMore={keepToOnePage}
          onRetry={errorTitle ? search.retry : undefined}
        />
      </SteadyView>
    </SubPageView>
  );
}

function keepToOnePage() {}

interface DeliveryDayRowProps {
  daysAhead: number;
  onSelect: (daysAhead: number) => void;
}

function DeliveryDayRow({ daysAhead, onSelect }: DeliveryDayRowProps) {
  return (
    <View style={styles.days}>
      <View accessible={false} style={styles.caption}>
        <Text style={styles.captionText}>送达</Text>
        <Text style={styles.captionText}>时间</Text>
      </View>
      {['今天', '明天', '后天'].map((day, index) => {
        const isSelected = index === daysAhead;
        return (
          <Pressable
            key={day}
            accessibilityRole="button"
            accessibilityLabel={`预订单送达时间 ${day}`}
            accessibilityState={{ selected: isSelected }}
            onPress={() => onSelect(index)}
            style={styles.day}
          >
            <Text style={[styles.dayText, isSelected && styles.selectedDay]}>{day}</Text>
          </Pressable>
        );
      })}
    </View>
  );
}

function NothingBooked({ loading, errorTitle }: { loading: boolean; errorTitle?: string }) {
  if (loading) return <EmptyStateView loading accessibilityLabel="预订单加载中" />;
  if (errorTitle) return <LoadFailure reason={errorTitle} />;
  return (
    <EmptyStateView
      title="暂无预订单"
      subtitle="当前暂无用户预约单，有新预约时将显示在此"
      imageSource={imageSourceMap.empty_order_list}
    />
  );
}

const styles = StyleSheet.create({
  list: { flex: 1 },
  outdated: { opacity: 0.4 },
  days: { height: 50, flexDirection: 'row', backgroundColor: SHADE.card },
  caption: {
    width: 50,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: SHADE.ground,
  },
  captionText: { color: COLORS.textSecondary, fontSize: TEXT.small, lineHeight: 18 },
  day: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  dayText: { color: '#9B9B9B', fontSize: TEXT.body },
  selectedDay: { color: COLORS.primary, fontWeight: '700' },
});
