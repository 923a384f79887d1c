import { type ReactNode, useEffect, useState } from 'react';
import { ActivityIndicator, Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import type { ShopPictureItem } from '../../api/goods/goodsPictures';
import { BalancedText } from '../../ui/BalancedText';
import { Button } from '../../ui/Button';
import { COLORS, INK, RADIUS, SHADE, SPACE, TEXT } from '../../ui/palette';
import { TextLink } from '../../ui/TextLink';
import { createPictureSuggestions, type PictureSuggestionsState } from './pictureSuggestions';

interface GoodsCreatePictureRecommendProps {
  goodsName: string;
  selectedUrl: string;
  onSelect: (url: string) => void;
  /** Draws the field of the name around the button that looks for pictures. */
  nameRow: (button: ReactNode) => ReactNode;
}

/** The name of a new dish, and below it pictures that suit it: nobody has to take a photo. */
export function GoodsCreatePictureRecommend({
  goodsName,
  selectedUrl,
  onSelect,
  nameRow,
}: GoodsCreatePictureRecommendProps) {
  const [suggestions] = useState(createPictureSuggestions);
  const state = useStore(suggestions.store);
  const { isLoading, images } = state;
  useEffect(() => suggestions.nameChanged(goodsName), [suggestions, goodsName]);
  useEffect(() => suggestions.stop, [suggestions]);
  const searchNow = () => suggestions.searchNow(goodsName);

  return (
    <>
      {nameRow(
        <Button
          label={isLoading ? '…' : '推荐'}
          accessibilityLabel="推荐商品图片"
          size="small"
          disabled={isLoading || !goodsName.trim()}
          onPress={searchNow}
        />,
      )}
      <View style={styles.section}>
        <View style={styles.head}>
          <Text style={styles.title}>系统推荐图片</Text>
          <TextLink
            label="✨ 智能匹配"
            accessibilityLabel="智能匹配系统商品图"
            disabled={isLoading}
            onPress={searchNow}
          />
        </View>
        <View style={styles.tiles}>
          {PLACES.map((place) => {
            const picture = images[place];
            if (!picture) return <View key={place} style={[styles.tile, styles.empty]} />;
            return (
              <Tile
                key={place}
                picture={picture}
                isChosen={picture.url === selectedUrl}
                onPress={() => onSelect(picture.url)}
              />
            );
          })}
        </View>
        <Hint {...state} />
      </View>
    </>
  );
}

/** The pictures come while one types on: their places are kept, so that no field moves away. */
const PLACES = [0, 1, 2, 3];

function Hint({ isLoading, images, queriedName, matchCount }: PictureSuggestionsState) {
  if (isLoading && images.length === 0) {
    return (
      <View style={styles.loading}>
        <ActivityIndicator color={COLORS.primary} />
        <Text style={styles.text}>正在匹配系统商品图…</Text>
      </View>
    );
  }
  return (
    <BalancedText style={[styles.text, styles.hint]}>
      {queriedName === undefined
        ? '输入商品名称后点击「推荐」或「智能匹配」'
        : images.length > 0
          ? `根据“${queriedName}”匹配到 ${matchCount} 张系统商品图`
          : `根据“${queriedName}”未匹配到系统商品图，可继续本地上传`}
    </BalancedText>
  );
}

interface TileProps {
  picture: ShopPictureItem;
  isChosen: boolean;
  onPress: () => void;
}

function Tile({ picture: { url, label }, isChosen, onPress }: TileProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label ? `选择推荐图 ${label}` : '选择推荐商品图'}
      accessibilityState={{ selected: isChosen }}
      onPress={onPress}
      style={[styles.tile, isChosen && styles.chosen]}
    >
      <Image source={{ uri: url }} style={styles.picture} />
      {!!label && (
        <Text numberOfLines={1} style={styles.label}>
          {label}
        </Text>
      )}
      {isChosen && <Text style={styles.check}>✓</Text>}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  section: { paddingBottom: SPACE.m, borderBottomWidth: 1, borderBottomColor: SHADE.line },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  title: { color: INK.text, fontSize: TEXT.small, fontWeight: '600' },
  text: { color: INK.secondary, fontSize: TEXT.small },
  /** Two lines, whatever it says. */
  hint: { minHeight: 36, lineHeight: 18 },
  loading: { minHeight: 36, flexDirection: 'row', alignItems: 'center', gap: SPACE.s },
  tiles: { flexDirection: 'row', gap: SPACE.s, marginBottom: SPACE.s },
  tile: {
    flex: 1,
    aspectRatio: 1,
    borderRadius: RADIUS.small,
    borderWidth: 2,
    borderColor: 'transparent',
    overflow: 'hidden',
  },
  empty: { backgroundColor: SHADE.ground },
  chosen: { borderColor: COLORS.primary },
  picture: { width: '100%', height: '100%' },
  label: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    padding: SPACE.xs,
    backgroundColor: SHADE.dimmed,
    color: SHADE.white,
    fontSize: TEXT.tiny,
    textAlign: 'center',
  },
  check: {
    position: 'absolute',
    top: SPACE.xs,
    right: SPACE.xs,
    width: 22,
    height: 22,
    borderRadius: 11,
    backgroundColor: COLORS.primary,
    color: SHADE.white,
    lineHeight: 22,
    textAlign: 'center',
  },
});
