import { useEffect, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useToday } from '../ui/calendar/useToday';
import { RowList } from '../ui/lists/RowList';
import { COLORS, INK, SHADE, TEXT } from '../ui/palette';
import { TabPage } from '../ui/TabPage';
import { addDays, toCompactDay } from '../util/days';
import { AdvanceOrderCard } from './card/AdvanceOrderCard';
import { type OrderItem, orderKey } from './orderItem';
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
  const deliveryDate = toCompactDay(addDays(useToday(), daysAhead));

  useEffect(() => tab.lists.join(search), [tab, search]);
  useEffect(() => {
    if (!open) return;
    const load = () => void search.search({ isBookOnly: 1, deliveryDate });
    load();
    return tab.store.subscribe(({ reloads }, before) => {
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
  const { bottom } = useSafeAreaInsets();
  return (
    <TabPage title="预订单" onBack={onClose}>
      <DeliveryDayRow daysAhead={daysAhead} onSelect={onSelectDay} />
      <RowList
        // Another day begins at its top.
        key={daysAhead}
        name="预订单"
        rows={{ ...search, loadMore: undefined }}
        keyOf={orderKey}
        renderRow={(item) => (
          <AdvanceOrderCard item={item} actions={tab.actions} onShowDetail={onShowDetail} />
        )}
        empty={NOTHING_BOOKED}
        style={{ paddingBottom: bottom }}
      />
    </TabPage>
  );
}

const NOTHING_BOOKED = {
  loadingLabel: '预订单加载中',
  title: '暂无预订单',
  subtitle: '当前暂无用户预约单，有新预约时将显示在此',
};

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

const styles = StyleSheet.create({
  days: { height: 50, flexDirection: 'row', backgroundColor: SHADE.white },
  caption: {
    width: 50,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: SHADE.ground,
  },
  captionText: { color: INK.secondary, fontSize: TEXT.small, lineHeight: 18 },
  day: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  dayText: { color: INK.idle, fontSize: TEXT.body },
  selectedDay: { color: COLORS.primary, fontWeight: '700' },
});
