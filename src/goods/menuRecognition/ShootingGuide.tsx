import { StyleSheet, Text, View } from 'react-native';
import { Button } from '../../ui/Button';
import { DimmedLayer } from '../../ui/layers/DimmedLayer';
import { COLORS, INK, RADIUS, SHADE, SPACE, TEXT } from '../../ui/palette';
import { TextLink } from '../../ui/TextLink';

interface ShootingGuideProps {
  onClose: () => void;
  onShoot: () => void;
}

/** How to photograph a menu so that it can be read. */
export function ShootingGuide({ onClose, onShoot }: ShootingGuideProps) {
  return (
    <DimmedLayer name="这样拍，识别更准确" onClose={onClose} style={styles.layer}>
      <View style={styles.card}>
        <View style={styles.head}>
          <Text style={styles.kicker}>拍摄指引</Text>
          <TextLink label="×" accessibilityLabel="关闭" onPress={onClose} />
        </View>
        <Text accessibilityRole="header" style={styles.title}>
          这样拍，识别更准确
        </Text>
        {TIPS.map(([title, text], index) => (
          <View key={title} style={styles.tip}>
            <Text style={styles.number}>{index + 1}</Text>
            <View style={styles.texts}>
              <Text style={styles.tipTitle}>{title}</Text>
              <Text style={styles.text}>{text}</Text>
            </View>
          </View>
        ))}
        <Button label="知道了，去拍照" onPress={onShoot} />
      </View>
    </DimmedLayer>
  );
}

const TIPS = [
  ['保持菜单平整', '正对菜单拍摄，避免倾斜、折痕和强烈反光。'],
  ['确保文字清晰', '让菜名与价格完整入框，一张图最多一页菜单。'],
  ['多页分别拍摄', '可连续选择最多 3 张，系统会自动合并识别。'],
] as const;

const styles = StyleSheet.create({
  layer: { paddingHorizontal: SPACE.xl },
  card: {
    width: '100%',
    maxWidth: 420,
    gap: SPACE.l,
    padding: SPACE.xl,
    borderRadius: RADIUS.card,
    backgroundColor: SHADE.white,
  },
  head: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginVertical: -12,
  },
  kicker: { color: INK.link, fontSize: TEXT.small },
  title: { color: INK.text, fontSize: TEXT.title, fontWeight: '700' },
  tip: { flexDirection: 'row', gap: SPACE.m },
  number: {
    width: 24,
    height: 24,
    borderRadius: 12,
    backgroundColor: COLORS.primary,
    color: SHADE.white,
    lineHeight: 24,
    textAlign: 'center',
  },
  texts: { flex: 1, gap: 2 },
  tipTitle: { color: INK.text, fontSize: TEXT.body, fontWeight: '600' },
  text: { color: INK.secondary, fontSize: TEXT.small, lineHeight: 19 },
});
