import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { PromotionActConfig } from '../../api/promotions/promotionActConfig';
import { copyStringSafe } from '../../platform/clipboard';
import { showTip } from '../../ui/dialogs';
import { INK, SPACE, TEXT } from '../../ui/palette';
import { SectionCard } from '../../ui/SectionCard';
import { TextLink } from '../../ui/TextLink';
import { ActivityDetailLine } from '../kit/ActivityDetailLine';
import { FormHint } from '../kit/FormHint';
import type { ShopActivityDetail } from '../kit/mergeShopActivityDetailPayload';
import { PromotionConfigIntro } from '../kit/PromotionConfigIntro';
import { awaitPromotionConfig } from '../kit/promotionConfig';
import { ACTIVITY_ID, activitySummary } from './activitySummary';

/** A promotion of a kind that this app does not know: what the service says of it, field by field. */
export function ActivitySummaryBlock({ detail }: { detail: ShopActivityDetail }) {
  const [config, setConfig] = useState<PromotionActConfig>();
  useEffect(() => awaitPromotionConfig(setConfig), []);
  const help = config?.valid_time_help?.trim();
  return (
    <>
      <PromotionConfigIntro actConfig={config} />
      {help && <FormHint>{help}</FormHint>}
      <SectionCard title="概要">
        {activitySummary(detail).map(({ label, value }) =>
          label === ACTIVITY_ID ? (
            <View key={label} style={styles.id}>
              <Text style={styles.label}>{label}：</Text>
              <TextLink
                label={value}
                accessibilityLabel="复制活动ID"
                onPress={() => copyId(value)}
              />
            </View>
          ) : (
            <ActivityDetailLine key={label} muted={`${label}：`} val={value} />
          ),
        )}
      </SectionCard>
    </>
  );
}

async function copyId(id: string): Promise<void> {
  showTip('', (await copyStringSafe(id)) ? '已复制活动ID' : '复制失败');
}

const styles = StyleSheet.create({
  id: { flexDirection: 'row', alignItems: 'center', gap: SPACE.xs },
  label: { color: INK.secondary, fontSize: TEXT.small },
});
