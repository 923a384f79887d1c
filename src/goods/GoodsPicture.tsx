import { ActivityIndicator, Image, Pressable, StyleSheet, Text, View } from 'react-native';
import type { GoodsListItem, GoodsSku } from '../api/goods/goods';
import { firstPicture } from '../api/goods/goodsImageFields';
import { useActing } from '../records/underWay';
import { imageSourceMap } from '../ui/images';
import { RADIUS, SHADE, TEXT } from '../ui/palette';
import { changeGoodsPicture, pictureOf } from './changeGoodsPicture';

interface GoodsPictureProps {
  goods: GoodsListItem;
  /** The size whose picture a press changes; without one the picture is only shown. */
  sku?: GoodsSku;
  /** Stands over its foot, where a press changes it: "更改图片". */
  caption?: string;
  accessibilityLabel?: string;
  isOffShelf?: boolean;
  reload?: () => unknown;
}

/** The picture of a dish. A press replaces it on the spot. */
export function GoodsPicture({
  goods,
  sku,
  caption,
  accessibilityLabel,
  isOffShelf = false,
  reload = () => {},
}: GoodsPictureProps) {
  const isChanging = useActing(pictureOf(sku?.skuCode)) !== undefined;
  const uri = firstPicture(goods.imageUrl);
  return (
    <Pressable
      accessible={!!sku}
      accessibilityRole={sku && 'button'}
      accessibilityLabel={accessibilityLabel}
      accessibilityState={{ busy: isChanging, disabled: !sku || isChanging }}
      disabled={!sku || isChanging}
      onPress={() => changeGoodsPicture(goods, sku?.skuCode, reload)}
      style={styles.frame}
    >
      <Image source={uri ? { uri } : imageSourceMap.icon_good_default} style={styles.picture} />
      {isOffShelf && (
        <View style={styles.shade}>
          <Text style={styles.badge}>已下架</Text>
        </View>
      )}
      {isChanging ? (
        <View style={styles.shade}>
          <ActivityIndicator color={SHADE.white} />
        </View>
      ) : (
        sku && caption && <Text style={styles.caption}>{caption}</Text>
      )}
    </Pressable>
  );
}

const SIZE = 70;

const styles = StyleSheet.create({
  frame: {
    width: SIZE,
    height: SIZE,
    borderRadius: RADIUS.small,
    backgroundColor: SHADE.ground,
    overflow: 'hidden',
  },
  picture: { width: SIZE, height: SIZE },
  shade: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: SHADE.dimmed,
  },
  badge: { color: SHADE.white, fontSize: TEXT.tiny },
  caption: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    paddingVertical: 2,
    backgroundColor: SHADE.dimmed,
    color: SHADE.white,
    fontSize: TEXT.tiny,
    textAlign: 'center',
  },
});
