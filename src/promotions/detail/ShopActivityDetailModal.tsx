import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { useStore } from 'zustand';
import { EmptyStateView } from '../../ui/EmptyStateView';
import { LoadFailure } from '../../ui/lists/ListFooter';
import { useReturn } from '../../ui/Place';
import { SPACE } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import type { PromotionEditHandOff } from '../kit/storedPromotion';
import { ActivityBlocks } from './ActivityBlocks';
import { ActivityFooter } from './ActivityFooter';
import { ActivityHead } from './ActivityHead';
import { createActivityDetail, type KnownActivity } from './activityDetail';

interface ShopActivityDetailModalProps {
  item: KnownActivity;
  onClose: () => void;
  /** It was ended: the lists are out of date. */
  onAbandoned: () => void;
  /** Open a form on it, to change or to copy it. */
  onOpenGroupEditor: (handOff: PromotionEditHandOff) => void;
  onOpenTimePromoFromDetail: (handOff: PromotionEditHandOff) => void;
}

/** A promotion of the shop: when it counts, what it has brought, and how it is ended. */
export function ShopActivityDetailModal({
  item,
  onClose,
  onAbandoned,
  onOpenGroupEditor,
  onOpenTimePromoFromDetail,
}: ShopActivityDetailModalProps) {
  const [activity] = useState(() => createActivityDetail({ item, onClose, onAbandoned }));
  useEffect(() => activity.start(), [activity]);
  useReturn(activity.load);
  const { data, failure } = useStore(activity.store);

  return (
    <TabPage title="活动详情" onBack={onClose}>
      <ScrollView style={styles.page} contentContainerStyle={styles.content}>
        <ActivityHead detail={data ?? activity.row} />
        {data && <ActivityBlocks detail={data} />}
        {!data && !failure && (
          <EmptyStateView loading loadingStyle="card" accessibilityLabel="活动详情加载中" />
        )}
        <LoadFailure from={{ ...activity, retry: activity.load }} />
      </ScrollView>
      <ActivityFooter
        activity={activity}
        promotionId={item.promotion_id}
        editors={{ group: onOpenGroupEditor, time: onOpenTimePromoFromDetail }}
      />
    </TabPage>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  content: { flexGrow: 1, padding: SPACE.m, paddingBottom: SPACE.xxl, gap: SPACE.m },
});
