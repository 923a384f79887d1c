import { useEffect, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import {
  androidApiLevel,
  holdsPermission,
  NOTIFICATION_API_LEVEL,
} from '../../platform/permissions';
import { createLoad } from '../../records/load';
import { RowCard, ValueRow } from '../../ui/lists/ValueRow';
import { useReturn } from '../../ui/Place';
import { INK, SPACE, TEXT } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';

/** Whether this phone may tell of orders. Its own settings decide about that. */
export function VoicePage({ onBack }: { onBack: () => void }) {
  const [notices] = useState(() => createLoad(readNotices));
  const state = useStore(notices.store, ({ data }) => data) ?? '';
  useEffect(() => void notices.load(), [notices]);
  useReturn(() => void notices.load());
  return (
    <TabPage title="语音提示" onBack={onBack}>
      <View
        accessible
        accessibilityLabel={`接收订单消息通知，${state}`}
        accessibilityHint="具体开关请在手机的「设置-通知-禾嘉乐店宜通」中修改"
        style={styles.content}
      >
        <RowCard>
          <ValueRow title="接收订单消息通知" value={state} />
        </RowCard>
        <Text style={styles.note}>{NOTE}</Text>
      </View>
    </TabPage>
  );
}

/** Only a newer phone says what its settings allow. */
async function readNotices() {
  if (androidApiLevel() < NOTIFICATION_API_LEVEL) return known('以手机设置为准');
  return known((await holdsPermission('notifications')) ? '已开启' : '未开启');
}

const known = (data: string) => ({ success: true as const, data });

const NOTE =
  '如果要开启或者关闭禾嘉乐接收消息通知，请在手机的"设置"-"通知"中，找到"禾嘉乐店宜通"进行更改';

const styles = StyleSheet.create({
  content: { gap: SPACE.m, padding: SPACE.m },
  note: { color: INK.secondary, fontSize: TEXT.small, lineHeight: 20 },
});
