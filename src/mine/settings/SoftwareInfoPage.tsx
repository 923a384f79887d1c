import { Image, Pressable, ScrollView, StyleSheet, Text } from 'react-native';
import { getRuntimeAppShortVersion } from '../../net/envelope';
import { settings } from '../../settings';
import { showTip } from '../../ui/dialogs';
import { imageSourceMap } from '../../ui/images';
import { INK, SHADE, SPACE, TEXT, TOUCH } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import { openUrlSafe } from '../../ui/webPages/webPages';

/** The app's name, its version, and the number under which the state knows it. */
export function SoftwareInfoPage({ onBack }: { onBack: () => void }) {
  const { number, queryPage } = settings.appRecord;
  return (
    <TabPage title="软件信息" onBack={onBack}>
      <ScrollView contentContainerStyle={styles.content} style={styles.page}>
        <Image source={imageSourceMap.app_software_info_logo} style={styles.logo} />
        <Text accessibilityRole="header" style={styles.name}>
          禾嘉乐店宜通
        </Text>
        <Pressable
          accessibilityRole="link"
          accessibilityLabel={`查看工信部 App 备案信息，${[...number].join(' ')}`}
          accessibilityHint="点按两次打开备案查询页面"
          onPress={() => openUrlSafe(queryPage, () => showTip('提示', '无法打开链接'))}
          style={styles.lines}
        >
          <Text style={styles.line}>版本号：{getRuntimeAppShortVersion()}</Text>
          <Text style={styles.line}>App备案：{number}</Text>
        </Pressable>
      </ScrollView>
    </TabPage>
  );
}

const styles = StyleSheet.create({
  page: { backgroundColor: SHADE.white },
  content: { alignItems: 'center', gap: SPACE.m, paddingVertical: SPACE.xxl * 2 },
  logo: { width: 72, height: 72 },
  name: { color: INK.text, fontSize: TEXT.title, fontWeight: '700' },
  lines: { minHeight: TOUCH, alignItems: 'center', gap: SPACE.s, padding: SPACE.s },
  line: { color: INK.secondary, fontSize: TEXT.body },
});
