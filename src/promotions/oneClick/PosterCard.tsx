import {
  ActivityIndicator,
  Image,
  Pressable,
  StyleSheet,
  Text,
  useWindowDimensions,
  View,
} from 'react-native';
import { useStore } from 'zustand';
import { showTip } from '../../ui/dialogs';
import { EmptyStateView } from '../../ui/EmptyStateView';
import { LoadRetry } from '../../ui/lists/ListFooter';
import { COLORS, INK, RADIUS, SHADE, SPACE, TEXT } from '../../ui/palette';
import { SectionCard } from '../../ui/SectionCard';
import { wording } from '../../util/wording';
import type { OneClickPromotion } from './oneClickPromotion';

export function usePosterWidth(): number {
  const { width } = useWindowDimensions();
  return Math.min(316, Math.max(240, Math.round(width - 72)));
}

/** The poster as the service has drawn it. */
export function PosterCard({ promotion }: { promotion: OneClickPromotion }) {
  const width = usePosterWidth();
  return (
    <SectionCard title="海报预览">
      <View style={[styles.box, { width }]}>
        <Poster promotion={promotion} />
      </View>
    </SectionCard>
  );
}

function Poster({ promotion }: { promotion: OneClickPromotion }) {
  const { posterUrl, isDrawing, posterFailure, isLoadingTargets } = useStore(promotion.store);
  if (posterUrl) {
    return (
      <Pressable
        accessibilityRole="image"
        accessibilityLabel={`推广海报预览${wording(' · 服务端生成图', '')}`}
        delayLongPress={420}
        onLongPress={() => showTip('', '可长按截取屏幕或使用系统相册保存整张海报')}
      >
        <Image
          source={{ uri: posterUrl }}
          onError={() => promotion.losePoster(posterUrl)}
          resizeMode="contain"
          style={styles.poster}
        />
        {isDrawing && (
          <View accessible accessibilityLabel="海报生成中" style={styles.overlay}>
            <ActivityIndicator size="large" color={COLORS.primary} />
          </View>
        )}
      </Pressable>
    );
  }
  if (isDrawing || isLoadingTargets) {
    return (
      <View accessible accessibilityLabel="海报生成中" style={styles.drawing}>
        <ActivityIndicator size="large" color={COLORS.primary} />
        <Text style={styles.hint}>海报生成中...</Text>
      </View>
    );
  }
  if (posterFailure) {
    return (
      <View style={styles.drawing}>
        <LoadRetry failure={posterFailure} onRetry={promotion.askAgain} />
      </View>
    );
  }
  return (
    <EmptyStateView
      title="暂无数据"
      subtitle="暂无预览海报，请先选择推广对象与模板。"
      accessibilityLabel="海报预览暂无数据"
      style={styles.empty}
    />
  );
}

const styles = StyleSheet.create({
  box: {
    alignSelf: 'center',
    borderRadius: RADIUS.card,
    backgroundColor: SHADE.ground,
    overflow: 'hidden',
  },
  poster: { width: '100%', aspectRatio: 512 / 909 },
  overlay: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(255, 255, 255, 0.6)',
  },
  drawing: { aspectRatio: 512 / 909, alignItems: 'center', justifyContent: 'center', gap: SPACE.m },
  hint: { color: INK.secondary, fontSize: TEXT.small },
  empty: { padding: SPACE.l },
});
