import { useEffect } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStore } from 'zustand';
import { RowList } from '../ui/lists/RowList';
import { COLORS, INK, SHADE, TEXT } from '../ui/palette';
import { TabPage } from '../ui/TabPage';
import type { AdvanceOrders } from './advanceOrders';
import { AdvanceOrderCard } from './card/AdvanceOrderCard';
import type { OrderItem } from './orderItem';
import { useOrderNews } from './useOrderNews';

interface AdvanceOrdersPageProps {
  booked: AdvanceOrders;
  onShowDetail: (item: OrderItem) => void;
  onBack: () => void;
}

/** The orders that customers booked for today and the next two days. */
export function AdvanceOrdersPage({ booked, onShowDetail, onBack }: AdvanceOrdersPageProps) {
  const { daysAhead } = useStore(booked.store);
  const { bottom } = useSafeAreaInsets();
  useEffect(() => booked.start(), [booked]);
  useOrderNews(booked.rows.reload);
  return (
    <TabPage title="预订单" onBack={onBack}>
      <DeliveryDayRow daysAhead={daysAhead} onSelect={booked.selectDay} />
      <RowList
        // Another day begins at its top.
        key={daysAhead}
        name="预订单"
        rows={booked.rows}
        renderRow={(item) => <AdvanceOrderCard item={item} onShowDetail={onShowDetail} />}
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
  dayText: { color: INK.idle, fontSize: TEXT.body, fontWeight: '600' },
  selectedDay: { color: COLORS.primary, fontWeight: '700' },
});
