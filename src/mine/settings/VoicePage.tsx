import { StyleSheet, Text, View } from 'react-native';
import { RowCard, ValueRow } from '../../ui/lists/ValueRow';
import { INK, SPACE, TEXT } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';

/** Where the phone's own settings decide about sounds and notices. */
export function VoicePage({ onBack }: { onBack: () => void }) {
  return (
    <TabPage title="语音提示" onBack={onBack}>
      <View
        accessible
        accessibilityLabel="接收订单消息通知，已开启"
        accessibilityHint="具体开关请在 iPhone 的「设置-通知-禾嘉乐店宜通」中修改"
        style={styles.content}
      >
        <RowCard>
          <ValueRow title="接收订单消息通知" value="已开启" />
        </RowCard>
        <Text style={styles.note}>{NOTE}</Text>
      </View>
    </TabPage>
  );
}

const NOTE =
  '如果要开启或者关闭禾嘉乐接收消息通知，请在iPhone的"设置"-"通知"中，找到"禾嘉乐店宜通"进行更改';

const styles = StyleSheet.create({
  content: { gap: SPACE.m, padding: SPACE.l },
  note: { color: INK.secondary, fontSize: TEXT.small, lineHeight: 20 },
});
