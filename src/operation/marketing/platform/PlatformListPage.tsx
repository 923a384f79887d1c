import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { useStore } from 'zustand';
import type {
  PlatformPromotionList,
  PromotionItem,
} from '../../../api/promotions/platformPromotions';
import { useActing } from '../../../records/underWay';
import { Button } from '../../../ui/Button';
import { RowList } from '../../../ui/lists/RowList';
import { useReturn } from '../../../ui/Place';
import { SHADE, SPACE } from '../../../ui/palette';
import { SegmentRow } from '../../../ui/SegmentRow';
import { TabPage } from '../../../ui/TabPage';
import type { PanelPageProps } from '../../operationPanel';
import { PlatformPromotionCard } from './PlatformPromotionCard';
import { joining, type PlatformActivities, type PlatformPage } from './platformActivities';

/** The promotions that the shop may join, and those that it has joined. */
export function PlatformListPage({
  model: activities,
  panel: way,
}: PanelPageProps<PlatformActivities, PlatformPage>) {
  const list = useStore(activities.store, (state) => state.list);
  useEffect(() => void activities.rows.reload(), [activities]);
  useReturn(activities.rows.reload);

  return (
    <TabPage title="促销列表" onBack={way.back}>
      <SegmentRow segments={LISTS} selected={list} onSelect={activities.selectList} />
      <RowList
        name="促销列表"
        rows={activities.rows}
        renderRow={(promotion) => (
          <PromotionRow
            promotion={promotion}
            mayLeave={list === '2' && promotion.can_cancel}
            onLeave={() => activities.leave(promotion)}
            onOpen={() => {
              activities.open(promotion);
              way.open({ name: 'detail' });
            }}
          />
        )}
        empty={EMPTY[list]}
        contentStyle={styles.list}
      />
    </TabPage>
  );
}

interface PromotionRowProps {
  promotion: PromotionItem;
  mayLeave: boolean;
  onLeave: () => void;
  onOpen: () => void;
}

function PromotionRow({ promotion, mayLeave, onLeave, onOpen }: PromotionRowProps) {
  const isBusy = useActing(joining(promotion)) !== undefined;
  const name = promotion.promotion_name || '-';
  return (
    <PlatformPromotionCard
      promotion={promotion}
      buttons={
        <>
          {mayLeave && (
            <Button
              label="取消参加"
              accessibilityLabel={`取消参加活动 ${name}`}
              look="outlined"
              size="small"
              color={SHADE.wrong}
              busy={isBusy}
              onPress={onLeave}
            />
          )}
          <Button
            label="查看详情"
            accessibilityLabel={`查看详情 ${name}`}
            look="outlined"
            size="small"
            onPress={onOpen}
          />
        </>
      }
    />
  );
}

const LISTS = [
  { key: '1', title: '可参加活动', accessibilityHint: '查看可报名的平台促销' },
  { key: '2', title: '已参加活动', accessibilityHint: '查看已报名的平台促销' },
] as const;

const NOTHING = {
  title: '该分类下暂无活动',
  loadingLabel: '促销列表加载中',
  loadingStyle: 'card',
} as const;

const EMPTY = {
  1: {
    ...NOTHING,
    subtitle: '暂无可报名的平台活动，请留意后续通知',
    accessibilityLabel: '可参加活动，该分类下暂无活动。暂无可报名的平台活动，请留意后续通知',
  },
  2: {
    ...NOTHING,
    subtitle: '当前列表为空，报名成功后将显示在这里',
    accessibilityLabel: '已参加活动，该分类下暂无活动。当前列表为空，报名成功后将显示在这里',
  },
} satisfies Record<PlatformPromotionList, object>;

const styles = StyleSheet.create({
  list: { padding: SPACE.m, gap: SPACE.m },
});
