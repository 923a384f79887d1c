import { useEffect } from 'react';
import { ActivityIndicator, FlatList, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStore } from 'zustand';
import type { OneClickTargetRow } from '../../api/promotions/oneClickPromotion';
import { EmptyStateView } from '../../ui/EmptyStateView';
import { FormScrollView } from '../../ui/forms/FormScrollView';
import { LoadRetry } from '../../ui/lists/ListFooter';
import { useReturn } from '../../ui/Place';
import { CARD, COLORS, INK, SPACE, TEXT } from '../../ui/palette';
import { SegmentRow } from '../../ui/SegmentRow';
import { CopyTextCard } from './CopyTextCard';
import type { OneClickPromotion } from './oneClickPromotion';
import { PosterCard, usePosterWidth } from './PosterCard';
import { ShareCells } from './ShareCells';
import { TargetCard } from './TargetCard';
import { TemplateCards } from './TemplateCards';

/** Choose what to promote, see its poster, and send it round. */
export function OperationOneClickPromotionScreen({ promotion }: { promotion: OneClickPromotion }) {
  const { bottom } = useSafeAreaInsets();
  const isLoadingShop = useStore(promotion.store, (state) => state.isLoadingShop);
  const kind = useStore(promotion.store, (state) => state.kind);
  const areTargetsKnown = useStore(
    promotion.store,
    ({ targets, isLoadingTargets, targetsFailure }) =>
      targets.length > 0 || !(isLoadingTargets || targetsFailure),
  );
  useEffect(() => promotion.start(), [promotion]);
  useReturn(promotion.askAgain);

  if (isLoadingShop) {
    return (
      <View style={styles.loading}>
        <ActivityIndicator size="large" color={COLORS.primary} accessibilityLabel="加载中" />
      </View>
    );
  }
  return (
    <FormScrollView
      contentContainerStyle={[styles.page, { paddingBottom: Math.max(bottom, 12) + 8 }]}
    >
      <View style={styles.kinds}>
        <SegmentRow segments={KINDS} selected={kind} onSelect={promotion.selectKind} />
      </View>
      <Targets promotion={promotion} />
      {areTargetsKnown && <TemplateCards promotion={promotion} />}
      {areTargetsKnown && <PosterCard promotion={promotion} />}
      <CopyTextCard promotion={promotion} />
      <ShareCells promotion={promotion} />
    </FormScrollView>
  );
}

const KINDS = [
  { key: 'shop', title: '店铺', accessibilityLabel: '推广对象 店铺' },
  { key: 'activity', title: '活动', accessibilityLabel: '推广对象 活动' },
  { key: 'goods', title: '商品', accessibilityLabel: '推广对象 商品' },
] as const;

function Targets({ promotion }: { promotion: OneClickPromotion }) {
  const { targets, target, isShopLocked, isLoadingTargets, targetsFailure } = useStore(
    promotion.store,
  );
  const width = Math.min(300, usePosterWidth() + 24);
  if (targets.length === 0 && isLoadingTargets) {
    return (
      <View style={[styles.card, styles.loadingTargets]}>
        <ActivityIndicator color={COLORS.primary} />
        <Text style={styles.hint}>加载推广对象...</Text>
      </View>
    );
  }
  if (targets.length === 0) {
    return (
      <View style={styles.card}>
        {targetsFailure ? (
          <LoadRetry failure={targetsFailure} onRetry={promotion.loadTargets} />
        ) : (
          <EmptyStateView
            title="暂无数据"
            subtitle="切换「店铺 / 活动 / 商品」重试，或稍后再打开本页。"
          />
        )}
      </View>
    );
  }
  const isAlone = targets.length === 1;
  const card = (row: OneClickTargetRow) => (
    <TargetCard
      key={row.id}
      target={row}
      isSelected={row === target}
      isLocked={isShopLocked}
      width={isAlone ? undefined : width}
      onPress={() => promotion.selectTarget(row)}
    />
  );
  return isAlone ? (
    targets.map(card)
  ) : (
    <FlatList
      // Other targets begin at the first again.
      key={targets[0]?.id}
      horizontal
      showsHorizontalScrollIndicator={false}
      data={targets}
      extraData={target}
      keyExtractor={(row) => row.id}
      renderItem={({ item }) => card(item)}
      initialNumToRender={4}
      style={styles.scroller}
      contentContainerStyle={styles.row}
    />
  );
}

const styles = StyleSheet.create({
  loading: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  page: { padding: SPACE.m, gap: SPACE.m },
  kinds: { ...CARD, overflow: 'hidden' },
  card: { ...CARD, padding: SPACE.l },
  loadingTargets: { minHeight: 112, alignItems: 'center', justifyContent: 'center', gap: SPACE.s },
  hint: { color: INK.secondary, fontSize: TEXT.small },
  /** The cards go on to the edges of the screen. */
  scroller: { marginHorizontal: -SPACE.m },
  row: { gap: SPACE.s, paddingHorizontal: SPACE.m, paddingBottom: SPACE.xs },
});
