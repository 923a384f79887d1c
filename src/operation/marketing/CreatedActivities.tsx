/*
 * Shows the shop's promotions by status, as pages of a horizontal pager under a row of segments.
 * The model's `status` decides which page is current: a tap sets it and the pager scrolls after
 * it, while a swipe moves the pager first and sets the status when a page is reached. `usePager`
 * keeps these two directions from setting each other off, by noting in refs which page is shown
 * and which one it is scrolling to.
 */
import { useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions } from 'react-native';
import { useStore } from 'zustand';
import { activityStatusText, type ShopActivityItem } from '../../api/promotions/shopPromotions';
import { PromotionCard } from '../../promotions/kit/PromotionCard';
import {
  type ShopActivityStatus,
  shopActivityPromotionTypeLabelForList,
} from '../../promotions/kit/promotionTypes';
import { RowList } from '../../ui/lists/RowList';
import { SPACE } from '../../ui/palette';
import { SegmentRow } from '../../ui/SegmentRow';
import { SteadyView } from '../../ui/SteadyView';
import { type MyActivities, STATUSES } from './myActivities';

interface CreatedActivitiesProps {
  activities: MyActivities;
  onOpen: (activity: ShopActivityItem) => void;
}

/** The promotions that there are, in three lists side by side: one taps or swipes between them. */
export function CreatedActivities({ activities, onOpen }: CreatedActivitiesProps) {
  const status = useStore(activities.store, (state) => state.status);
  const { width } = useWindowDimensions();
  // Pages are counted by their place in `STATUSES`. An index outside it falls back to the present
  // status, so nothing changes.
  const pager = usePager(STATUSES.indexOf(status), width, (index) =>
    activities.selectStatus(STATUSES[index] ?? status),
  );

  return (
    <>
      <SegmentRow segments={SEGMENTS} selected={status} onSelect={activities.selectStatus} />
      <ScrollView {...pager} horizontal pagingEnabled showsHorizontalScrollIndicator={false}>
        {STATUSES.map((each) => (
          <SteadyView key={each} aria-hidden={each !== status} style={{ width }}>
            <RowList
              name="我的活动列表"
              rows={activities.lists[each]}
              renderRow={(activity) => (
                <ActivityCard activity={activity} onPress={() => onOpen(activity)} />
              )}
              empty={{
                title: '暂无活动',
                subtitle: EMPTY_TEXTS[each],
                loadingLabel: '我的活动列表加载中',
                loadingStyle: 'card',
              }}
              contentStyle={styles.list}
            />
          </SteadyView>
        ))}
      </ScrollView>
    </>
  );
}

/**
 * Keep these in the order of `STATUSES`. A tap goes by key, but a swipe goes by place, and in
 * another order the marked segment would jump about.
 */
const SEGMENTS = [
  { key: '7', title: '未开始' },
  { key: '8', title: '进行中' },
  { key: '9', title: '已结束' },
] as const;

/**
 * The record type demands a text for each status, so a new status without one does not compile.
 */
const EMPTY_TEXTS: Record<ShopActivityStatus, string> = {
  7: '创建并审核通过后，未开始的活动将显示在这里',
  8: '当前没有进行中的店铺活动',
  9: '已结束的活动记录会保留在此',
};

/** Keeps the pager at the selected page, and selects the page that a finger leaves it at. */
function usePager(selected: number, width: number, onSelect: (index: number) => void) {
  const ref = useRef<ScrollView>(null);
  // Kept from the first render, so that `contentOffset` stays the same object later and does not
  // compete with `scrollTo`.
  const [start] = useState({ x: selected * width, y: 0 });
  const shown = useRef<number | undefined>(undefined);
  /** The page to which the pager is scrolling by itself. Pages that it passes are not selected. */
  const goal = useRef<number | undefined>(undefined);

  useEffect(() => {
    // After a swipe `onScroll` has already noted the page here, so the new status does not make
    // the pager scroll once more.
    if (shown.current === selected) return;
    // A browser ignores `contentOffset`, so the first page is scrolled to, too.
    const isFirst = shown.current === undefined;
    shown.current = selected;
    goal.current = selected;
    ref.current?.scrollTo({ x: selected * width, animated: !isFirst });
  }, [selected, width]);

  return {
    ref,
    contentOffset: start,
    scrollEventThrottle: 16,
    // A finger takes over from the pager's own scrolling, so the page it was heading for no longer
    // holds and another one can be selected.
    onTouchStart: () => {
      goal.current = undefined;
    },
    // Take a width of 400 and a tap that leads from page 0 to page 2. At offset 400 the place is
    // 1, but the goal is 2, so page 1 is passed over. At 800 the goal is reached and cleared.
    onScroll({ nativeEvent }: { nativeEvent: { contentOffset: { x: number } } }) {
      const place = nativeEvent.contentOffset.x / width;
      const index = Math.round(place);
      // A place counts as a page within a hundredth of the width. At 400 wide, offset 398 gives
      // 0.995 and counts as page 1, while 300 gives 0.75 and is ignored.
      if (Math.abs(place - index) > 0.01) return;
      if (goal.current !== undefined && goal.current !== index) return;
      goal.current = undefined;
      // This has to come before `onSelect`, whose change of status runs the effect above.
      shown.current = index;
      if (index !== selected) onSelect(index);
    },
  };
}

interface ActivityCardProps {
  activity: ShopActivityItem;
  onPress: () => void;
}

function ActivityCard({ activity, onPress }: ActivityCardProps) {
  const { promotion_name, promotion_type, promotion_begin_time, promotion_end_time } = activity;
  const status = activityStatusText(activity) || '-';
  const hasTime = promotion_begin_time || promotion_end_time;
  // Parts that are empty drop out before joining. With a begin time alone the period ends in '?',
  // and with neither time it is left out.
  const spoken = [
    promotion_name || '活动',
    status,
    shopActivityPromotionTypeLabelForList(promotion_type),
    hasTime && `${promotion_begin_time || '?'} 至 ${promotion_end_time || '?'}`,
  ];
  return (
    <PromotionCard
      promotion={activity}
      title={promotion_name || '-'}
      status={status}
      accessibilityLabel={spoken.filter(Boolean).join('，')}
      onPress={onPress}
    />
  );
}

const styles = StyleSheet.create({
  list: { padding: SPACE.m, gap: SPACE.m },
});
