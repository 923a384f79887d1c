import { StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { useActing } from '../../records/underWay';
import { Button } from '../../ui/Button';
import { PageFooter } from '../../ui/PageFooter';
import { INK, SPACE } from '../../ui/palette';
import type { PromotionEditHandOff } from '../kit/storedPromotion';
import {
  ABANDON,
  type ActivityDetail,
  type ActivityKind,
  activityKindOf,
  activityStatusOf,
} from './activityDetail';

interface ActivityFooterProps {
  activity: ActivityDetail;
  promotionId: string;
  /** Of the kinds that can be changed and copied. */
  editors: Partial<Record<ActivityKind, (handOff: PromotionEditHandOff) => void>>;
}

/** What can be done with a promotion: ended before its time, and by kind changed or copied. */
export function ActivityFooter({ activity, promotionId, editors }: ActivityFooterProps) {
  const { data, isLoading, failure } = useStore(activity.store);
  const detail = data ?? activity.row;
  const acting = useActing(activity.on);
  const isAbandoning = acting === ABANDON;
  const status = activityStatusOf(detail);
  const kind = activityKindOf(detail);
  const openEditor = editors[kind];
  const hasEnded = status === '9';
  // What a button does must not change while a finger is on its way to it.
  const isUnsure = !status && (isLoading || !(data || failure));
  if (isUnsure || kind === 'generic' || (hasEnded && !openEditor)) return null;

  const mode = status === '7' ? 'edit' : 'copy';
  return (
    <PageFooter>
      <View style={styles.buttons}>
        {!hasEnded && (
          <Button
            label={isAbandoning ? '处理中…' : '废除活动'}
            look="outlined"
            color={INK.secondary}
            busy={isAbandoning}
            disabled={acting !== undefined}
            onPress={activity.confirmAbandon}
            style={styles.button}
          />
        )}
        {openEditor && (
          <Button
            label={mode === 'edit' ? '编辑活动' : '复制活动'}
            onPress={() => openEditor({ mode, promotionId, shown: data })}
            style={styles.button}
          />
        )}
      </View>
    </PageFooter>
  );
}

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', gap: SPACE.m },
  button: { flex: 1 },
});
