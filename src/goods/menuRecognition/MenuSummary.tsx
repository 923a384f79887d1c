import { ActivityIndicator, Image, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import type { MenuRecognitionDetail } from '../../api/goods/menuRecognition';
import { CARD, COLORS, INK, RADIUS, SHADE, SPACE, TEXT } from '../../ui/palette';
import { TextLink } from '../../ui/TextLink';
import { wording } from '../../util/wording';
import { jobStatusText } from './jobStatusText';
import type { MenuReader } from './menuReader';
import { isAtWork } from './readMenu';
import { countDishes } from './recognisedDish';

interface MenuSummaryProps {
  reader: MenuReader;
  job: MenuRecognitionDetail;
  onShootAgain: () => void;
}

/** How far a menu is read, and what will become of its dishes. */
export function MenuSummary({ reader, job, onShootAgain }: MenuSummaryProps) {
  const { stock, trouble } = useStore(reader.store);
  const { total, matched, pending } = countDishes(job);
  return (
    <>
      <View style={styles.card}>
        <Image source={{ uri: job.imageUrls?.[0] }} style={styles.photo} />
        <View accessibilityLiveRegion="polite" style={styles.main}>
          {job.status === 2 ? (
            <>
              <Text style={styles.title}>
                <Text style={styles.done}>✓</Text> 识别完成 · 共 {`${total}\u00a0项`}
              </Text>
              <Text style={styles.facts}>
                {`${matched}\u00a0项图片已匹配 · `}
                <Text style={styles.pending}>{pending}</Text>
                {'\u00a0项待手动补图'}
              </Text>
            </>
          ) : (
            <>
              <Text style={styles.title}>
                {job.status === 3 ? '识别未成功' : trouble || '识别处理中，请稍候…'}
              </Text>
              <Text style={styles.facts}>
                {job.errorMsg?.trim() || `状态 ${jobStatusText(job.status)} · 共 ${total} 项`}
              </Text>
            </>
          )}
        </View>
        {trouble ? (
          <TextLink label="重试" accessibilityLabel="重试识别" onPress={reader.follow} />
        ) : isAtWork(job) ? (
          <ActivityIndicator color={COLORS.primary} />
        ) : (
          <TextLink label="更换原图" onPress={onShootAgain} />
        )}
      </View>
      <View style={styles.hint}>
        <Text style={styles.mark}>i</Text>
        <Text style={styles.hintText}>
          批量上架时 <Text style={styles.strong}>库存默认 {stock}</Text>，上架状态默认{' '}
          <Text style={styles.strong}>在售</Text>；{STOCK_HINT}
        </Text>
      </View>
    </>
  );
}

const STOCK_HINT = wording(
  '「批量改库存」会同步已勾选草稿行的库存并更新此处默认值，入库后也可在商品管理细调',
  '可用「批量改库存」一起修改，上架后也可在「商品管理」中调整',
);

const styles = StyleSheet.create({
  card: { ...CARD, flexDirection: 'row', alignItems: 'center', gap: SPACE.m, padding: SPACE.m },
  photo: { width: 56, height: 56, borderRadius: RADIUS.small, backgroundColor: SHADE.line },
  main: { flex: 1, gap: SPACE.xs },
  title: { color: INK.text, fontSize: TEXT.body, fontWeight: '700' },
  done: { color: SHADE.done },
  facts: { color: INK.secondary, fontSize: TEXT.small },
  pending: { color: SHADE.waiting, fontWeight: '700' },
  hint: { flexDirection: 'row', gap: SPACE.s, paddingHorizontal: SPACE.s },
  mark: {
    width: 16,
    height: 16,
    borderRadius: 8,
    backgroundColor: COLORS.primary,
    color: SHADE.white,
    fontSize: TEXT.tiny,
    lineHeight: 16,
    textAlign: 'center',
  },
  hintText: { flex: 1, color: INK.secondary, fontSize: TEXT.tiny, lineHeight: 17 },
  strong: { fontWeight: '700' },
});
