import { type ReactNode, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { BarButton } from '../../ui/BarButton';
import { EmptyStateView } from '../../ui/EmptyStateView';
import { LoadRetry } from '../../ui/lists/ListFooter';
import { TabPage } from '../../ui/TabPage';
import { PromotionFormBody } from './PromotionFormBody';
import { ShopPromotionDraftListLayer } from './ShopPromotionDraftListLayer';
import type { DraftType, SavedPromotion } from './savedPromotion';

interface SavedPromotionPageProps {
  saved: SavedPromotion;
  draftType: DraftType;
  onClose: () => void;
  /** The sections with the fields. */
  children: ReactNode;
  /** The agreement and the buttons. */
  footer: ReactNode;
}

/** The frame of a form that has drafts, and that changes and copies promotions. */
export function SavedPromotionPage({
  saved,
  draftType,
  onClose,
  children,
  footer,
}: SavedPromotionPageProps) {
  const { handOff, load, failure, goOn, areDraftsOpen } = useStore(saved.store);
  const on = useStore(saved.store, saved.on);
  useEffect(() => saved.start(), [saved]);
  // Only a new time-limited promotion may give way to a draft.
  const offersDrafts = draftType === '12' || !handOff;

  return (
    <>
      <TabPage
        title={handOff?.mode === 'edit' ? '编辑活动' : '创建活动'}
        onBack={() => saved.back(onClose)}
        rightButton={offersDrafts && <BarButton label="草稿" onPress={saved.openDrafts} />}
      >
        {load === 'failed' && (
          <View style={styles.retry}>
            <LoadRetry failure={failure} onRetry={saved.openInitial} onGoOn={goOn} />
          </View>
        )}
        {load && load !== 'failed' && (
          <EmptyStateView loading accessibilityLabel="活动数据加载中" />
        )}
        {!load && (
          <PromotionFormBody on={on} footer={footer}>
            {children}
          </PromotionFormBody>
        )}
      </TabPage>
      {areDraftsOpen && (
        <ShopPromotionDraftListLayer
          promotionType={draftType}
          onRequestClose={saved.closeDrafts}
          onPick={(promotionId) => void saved.pickDraft(promotionId)}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  retry: { flex: 1, justifyContent: 'center' },
});
