import { StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { useActing } from '../../records/underWay';
import { Button } from '../../ui/Button';
import { SPACE } from '../../ui/palette';
import { AgreementTick } from './AgreementTick';
import { isDraftSaved, type SavedPromotion } from './savedPromotion';

interface SavedPromotionFooterProps {
  saved: SavedPromotion;
  isAgreed: boolean;
  onAgree: (isAgreed: boolean) => void;
  onSaveDraft: () => unknown;
  onPublish: () => unknown;
  /** Stands on the button while a new promotion is published. */
  publishingText: string;
}

/** What a form with drafts is there for. A promotion that is changed is published at once. */
export function SavedPromotionFooter({
  saved,
  isAgreed,
  onAgree,
  onSaveDraft,
  onPublish,
  publishingText,
}: SavedPromotionFooterProps) {
  const isChange = useStore(saved.store, ({ handOff }) => handOff?.mode === 'edit');
  const acting = useActing(useStore(saved.store, saved.on));
  const isSavingDraft = isDraftSaved(acting);
  const isPublishing = !!acting && !isSavingDraft;
  const publish = { busy: isPublishing, disabled: !!acting, onPress: onPublish };
  return (
    <>
      <AgreementTick isAgreed={isAgreed} onChange={onAgree} />
      {isChange ? (
        <Button label={isPublishing ? '保存中…' : '保存'} {...publish} />
      ) : (
        <View style={styles.buttons}>
          <Button
            label="保存"
            look="outlined"
            busy={isSavingDraft}
            disabled={!!acting}
            onPress={onSaveDraft}
            style={styles.button}
          />
          <Button
            label={isPublishing ? publishingText : '确认创建'}
            {...publish}
            style={styles.button}
          />
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', gap: SPACE.m },
  button: { flex: 1 },
});
