import { useEffect, useRef } from 'react';
import { Image, Pressable, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { adClick, type OperationAd } from '../../api/advertisements/advertisements';
import { showTip } from '../../ui/dialogs';
import { safeAsyncHandler } from '../../ui/handlers';
import { usePlace } from '../../ui/Place';
import { RADIUS, SHADE } from '../../ui/palette';
import { openUrlSafeWithTitle } from '../../ui/webPages/webPages';
import { quietly } from '../../util/quietly';
import { textOf } from '../../util/text';
import { parseOperationAdDataJson } from './operationAdData';

const TURN_EVERY_MS = 3000;

/** Banners that turn by themselves, and by a swipe. */
export function AdCarousel({ banners }: { banners: readonly OperationAd[] }) {
  const width = useWindowDimensions().width - 60;
  const size = { width, height: (width * 25) / 78 };
  const { isShown } = usePlace();
  const pager = useRef<ScrollView>(null);
  /** The banner in sight. A ref, because a turn needs no redraw. */
  const position = useRef(0);

  useEffect(() => {
    position.current = 0;
    pager.current?.scrollTo({ x: 0, animated: false });
    if (banners.length < 2 || !isShown) return undefined;
    const clock = setInterval(() => {
      position.current = (position.current + 1) % banners.length;
      pager.current?.scrollTo({ x: position.current * width });
    }, TURN_EVERY_MS);
    return () => clearInterval(clock);
  }, [banners, width, isShown]);

  return (
    <ScrollView
      ref={pager}
      horizontal
      pagingEnabled
      showsHorizontalScrollIndicator={false}
      scrollEventThrottle={100}
      onScroll={({ nativeEvent }) => {
        position.current = Math.round(nativeEvent.contentOffset.x / width);
      }}
      style={[styles.pager, size]}
    >
      {banners.map((banner, index) => (
        <Pressable
          // biome-ignore lint/suspicious/noArrayIndexKey: A banner may come twice, and without an id.
          key={index}
          accessibilityRole="button"
          accessibilityLabel={banner.title || '运营广告'}
          onPress={safeAsyncHandler(() => openBanner(banner))}
          style={size}
        >
          {banner.imageUrl ? (
            <Image source={{ uri: textOf(banner.imageUrl) }} resizeMode="cover" style={size} />
          ) : (
            <View style={[size, styles.blank]} />
          )}
        </Pressable>
      ))}
    </ScrollView>
  );
}

function openBanner({ adId, data }: OperationAd): void {
  const id = adId?.trim();
  if (id) quietly(() => adClick(id));
  const { url, title } = parseOperationAdDataJson(data);
  if (url) openUrlSafeWithTitle(url, title, () => showTip('', '无法打开链接'));
}

const styles = StyleSheet.create({
  pager: { flexGrow: 0, alignSelf: 'center', borderRadius: RADIUS.card },
  blank: { backgroundColor: SHADE.line },
});
