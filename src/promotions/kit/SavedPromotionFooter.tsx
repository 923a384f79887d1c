import { StyleSheet, View } from 'react-native';
import { type StoreApi, useStore } from 'zustand';
import { useActing } from '../../records/underWay';
import { Button } from '../../ui/Button';
import { SPACE } from '../../ui/palette';
import { AgreementTick } from './AgreementTick';
import { isDraftSaved, type SavedPromotion } from './savedPromotion';

/** To the terms under which a shop promotes itself. */
interface Agreement {
  isAgreed: boolean;
}

interface SavedPromotionFooterProps {
  form: {
    saved: SavedPromotion;
    store: Pick<StoreApi<Agreement>, 'getState' | 'getInitialState' | 'subscribe'>;
    change: (change: Agreement) => void;
    saveDraft: () => unknown;
    /** Asks before the promotion is published. */
    confirm: () => unknown;
  };
  /** Stands on the button while a new promotion is published. */
  publishingText: string;
}

/** What a form with drafts is there for. A promotion that is changed is published at once. */
export function SavedPromotionFooter({ form, publishingText }: SavedPromotionFooterProps) {
  const { saved } = form;
  const isAgreed = useStore(form.store, (state) => state.isAgreed);
  const isChange = useStore(saved.store, ({ handOff }) => handOff?.mode === 'edit');
  const acting = useActing(useStore(saved.store, saved.on));
  const isSavingDraft = isDraftSaved(acting);
  const isPublishing = !!acting && !isSavingDraft;
  const publish = { busy: isPublishing, disabled: !!acting, onPress: form.confirm };
  return (
    <>
      <AgreementTick isAgreed={isAgreed} onChange={(agreed) => form.change({ isAgreed: agreed })} />
      {isChange ? (
        <Button label={isPublishing ? '保存中…' : '保存'} {...publish} />
      ) : (
        <View style={styles.buttons}>
          <Button
            label="保存"
            look="outlined"
            busy={isSavingDraft}
            disabled={!!acting}
            onPress={form.saveDraft}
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
