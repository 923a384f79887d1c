import { useState } from 'react';
import {
  ActivityIndicator,
  FlatList,
  Image,
  Pressable,
  StyleSheet,
  Text,
  useWindowDimensions,
  View,
} from 'react-native';
import { useStore } from 'zustand';
import { Button } from '../../ui/Button';
import { DimmedLayer } from '../../ui/layers/DimmedLayer';
import { COLORS, INK, RADIUS, SHADE, SPACE, TEXT } from '../../ui/palette';
import { openQrPictures, type QrPictures } from './qrPictures';
import type { QrPicture } from './tableCodes';

interface ScanQrPreviewModalProps {
  pictures: readonly QrPicture[];
  /** Goes along with a picture that has no label. */
  shareTitle: string;
  onClose: () => void;
}

/** Codes to look at, one at a time, to save and to share. Open while it is drawn. */
export function ScanQrPreviewModal({ pictures, shareTitle, onClose }: ScanQrPreviewModalProps) {
  const [work] = useState(() => openQrPictures(pictures, shareTitle));
  const { saving, isSharing } = useStore(work.store);
  const [position, setPosition] = useState(0);
  const side = Math.min(useWindowDimensions().width - 48, 320);
  const isOne = pictures.length === 1;
  const place = isOne ? '' : `${position + 1}/${pictures.length}`;
  const hint = [pictures[position]?.label, place].filter(Boolean).join(' · ');

  return (
    <DimmedLayer name="二维码预览" onClose={onClose}>
      <View accessibilityViewIsModal style={styles.card}>
        <Text accessibilityRole="header" style={styles.title}>
          二维码预览
        </Text>
        {!!hint && (
          <Text accessibilityLiveRegion="polite" style={styles.hint}>
            {hint}
          </Text>
        )}
        <FlatList
          accessibilityLabel={isOne ? undefined : '左右滑动切换桌号二维码'}
          data={pictures}
          horizontal
          pagingEnabled
          showsHorizontalScrollIndicator={false}
          // A range may hold thousands of tables.
          initialNumToRender={2}
          maxToRenderPerBatch={2}
          windowSize={3}
          getItemLayout={(_, index) => ({ length: side, offset: side * index, index })}
          keyExtractor={(_, index) => String(index)}
          scrollEventThrottle={16}
          onScroll={({ nativeEvent }) => {
            const reached = Math.round(nativeEvent.contentOffset.x / side);
            setPosition(Math.min(Math.max(reached, 0), pictures.length - 1));
          }}
          renderItem={({ item, index }) => (
            <CodePicture
              work={work}
              url={item.url}
              name={isOne ? '点餐二维码图片' : `点餐二维码第 ${index + 1} 张`}
              side={side}
            />
          )}
          style={[styles.pager, { width: side, height: side }]}
        />
        <View style={styles.buttons}>
          <Button
            look="outlined"
            label={isOne ? '保存到相册' : saving ? `${saving.done}/${saving.all}` : '保存全部'}
            accessibilityLabel={isOne ? '保存到相册' : '保存全部到相册'}
            busy={saving !== undefined}
            disabled={isSharing}
            onPress={work.save}
            style={styles.button}
          />
          <Button
            label={isSharing ? '准备中...' : isOne ? '分享' : '分享当前'}
            accessibilityLabel="分享当前二维码"
            busy={isSharing}
            onPress={() => work.share(position)}
            style={styles.button}
          />
        </View>
        <Button look="text" label="关闭" onPress={onClose} />
      </View>
    </DimmedLayer>
  );
}

interface CodePictureProps {
  work: QrPictures;
  url: string;
  name: string;
  side: number;
}

function CodePicture({ work, url, name, side }: CodePictureProps) {
  const hasFailed = useStore(work.store, ({ failed }) => failed.includes(url));
  const [isLoading, setIsLoading] = useState(true);
  if (hasFailed) {
    return (
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={`${name}加载失败，重新加载`}
        onPress={() => work.setFailed(url, false)}
        style={[styles.picture, { width: side, height: side }]}
      >
        <Text style={styles.hint}>图片加载失败</Text>
        <Text style={styles.retry}>重新加载</Text>
      </Pressable>
    );
  }
  return (
    <View style={[styles.picture, { width: side, height: side }]}>
      <Image
        accessible
        accessibilityLabel={name}
        source={{ uri: url }}
        resizeMode="contain"
        onLoad={() => setIsLoading(false)}
        onError={() => work.setFailed(url, true)}
        style={{ width: side, height: side }}
      />
      {isLoading && (
        <ActivityIndicator size="large" color={COLORS.primary} style={StyleSheet.absoluteFill} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    alignItems: 'center',
    gap: SPACE.s,
    padding: SPACE.m,
    borderRadius: RADIUS.card,
    backgroundColor: SHADE.white,
  },
  title: { color: INK.text, fontSize: TEXT.title, fontWeight: '700' },
  hint: { color: INK.secondary, fontSize: TEXT.body, textAlign: 'center' },
  pager: { flexGrow: 0 },
  picture: { alignItems: 'center', justifyContent: 'center', gap: SPACE.s },
  retry: { color: INK.link, fontSize: TEXT.body },
  buttons: { alignSelf: 'stretch', flexDirection: 'row', gap: SPACE.s },
  button: { flex: 1 },
});
