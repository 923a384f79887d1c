import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useStore } from 'zustand';
import { useActing } from '../../records/underWay';
import { RowList } from '../../ui/lists/RowList';
import { useReturn } from '../../ui/Place';
import { SPACE } from '../../ui/palette';
import { SegmentRow } from '../../ui/SegmentRow';
import { TabPage } from '../../ui/TabPage';
import type { PanelPageProps } from '../operationPanel';
import { ReplyDialog } from './ReplyDialog';
import { ReviewCard } from './ReviewCard';
import { ReviewFilters } from './ReviewFilters';
import type { Review } from './review';
import { REPLYING, type Reviews } from './reviews';

export function ReviewsPage({ model, panel }: PanelPageProps<Reviews>) {
  const type = useStore(model.store, (state) => state.type);
  const { data: counts } = useStore(model.counts.store);
  const replying = useActing(REPLYING);
  const [answered, setAnswered] = useState<Review>();

  useEffect(() => void model.load(), [model]);
  useReturn(() => void model.load());

  return (
    <TabPage title="评价列表" onBack={panel.back}>
      <SegmentRow
        segments={[
          { key: '1', title: `未回复差评${counts ? `(${counts.noReplyBad || 0})` : ''}` },
          { key: '2', title: `未回复${counts ? `(${counts.noReplyNum || 0})` : ''}` },
          { key: '3', title: '全部' },
        ]}
        selected={type}
        onSelect={model.selectType}
      />
      {type === '3' && <ReviewFilters model={model} />}
      <RowList
        name="用户评价列表"
        rows={model.rows}
        renderRow={(review) => (
          <ReviewCard
            review={review}
            isReplying={replying === review.id}
            isBlocked={replying !== undefined}
            onReply={setAnswered}
          />
        )}
        empty={NO_REVIEWS}
        contentStyle={styles.list}
      />
      {answered && (
        <ReplyDialog model={model} review={answered} onClose={() => setAnswered(undefined)} />
      )}
    </TabPage>
  );
}

const NO_REVIEWS = {
  loadingLabel: '用户评价列表加载中',
  title: '暂无评价',
  subtitle: '当前筛选条件下暂无评价，可调整筛选项或下拉刷新',
  accessibilityLabel: '暂无用户评价。当前筛选条件下暂无评价，可调整筛选项或下拉刷新',
};

const styles = StyleSheet.create({
  list: { padding: SPACE.m, gap: SPACE.m },
});
