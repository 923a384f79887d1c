import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { type ShopActivityItem, shopPromotionDraftList } from '../../api/promotions/shopPromotions';
import { createRows } from '../../records/rows';
import { RowList } from '../../ui/lists/RowList';
import { SPACE } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import { PromotionCard, promotionLines } from './PromotionCard';
import type { DraftType } from './savedPromotion';

interface ShopPromotionDraftListLayerProps {
  promotionType: DraftType;
  onRequestClose: () => void;
  onPick: (promotionId: string) => void;
}

/** The promotions of a kind that were saved and not published yet. */
export function ShopPromotionDraftListLayer({
  promotionType,
  onRequestClose,
  onPick,
}: ShopPromotionDraftListLayerProps) {
  const [drafts] = useState(() => createDrafts(promotionType));
  useEffect(() => {
    void drafts.reload();
    return drafts.clear;
  }, [drafts]);

  return (
    <TabPage title="草稿列表" onBack={onRequestClose}>
      <RowList
        name="草稿列表"
        rows={drafts}
        renderRow={(draft) => <DraftCard draft={draft} onPick={onPick} />}
        empty={NO_DRAFTS}
        contentStyle={styles.list}
      />
    </TabPage>
  );
}

function createDrafts(promotion_type: string) {
  return createRows({
    fetch: ({ pageNo, pageSize }) =>
      shopPromotionDraftList({ page: pageNo, page_size: pageSize, promotion_type }),
    toRow: (draft) => draft,
    keyOf: draftKey,
  });
}

function draftKey({ list_record_id, promotion_name, created_at }: ShopActivityItem): string {
  return list_record_id || `${promotion_name} ${created_at}`;
}

interface DraftCardProps {
  draft: ShopActivityItem;
  onPick: (promotionId: string) => void;
}

function DraftCard({ draft, onPick }: DraftCardProps) {
  const { promotion_id, list_record_id, promotion_name, show_status, status } = draft;
  const promotionId = promotion_id || list_record_id;
  const title = promotion_name || '未命名活动';
  const state = (show_status ?? status ?? '').trim();
  const lines = promotionLines(draft).map((line) => line.join(''));
  return (
    <PromotionCard
      promotion={draft}
      title={title}
      status={state}
      statusColor={stateColor(state)}
      accessibilityLabel={`打开草稿 ${[title, ...lines].join('，')}`}
      disabled={!promotionId}
      onPress={() => onPick(promotionId)}
    />
  );
}

function stateColor(state: string): string {
  if (/已开始|进行中/.test(state)) return '#94C162';
  if (state.includes('未开始')) return '#F5A623';
  return state.includes('已结束') ? '#999999' : '#787878';
}

const NO_DRAFTS = {
  loadingLabel: '草稿列表加载中',
  title: '暂无草稿',
  subtitle: '保存过的活动草稿会出现在这里',
};

const styles = StyleSheet.create({
  list: { padding: SPACE.m, gap: SPACE.m },
});
