import { useEffect, useRef } from 'react';
import { FlatList, Pressable, StyleSheet, Text, useWindowDimensions } from 'react-native';
import { useStore } from 'zustand';
import type { StoreApi } from 'zustand/vanilla';
import type { GoodsTagGroup } from '../../api/goods/goods';
import { COLORS, INK, SHADE, SPACE, TEXT } from '../../ui/palette';
import { chosenIndex } from './menuView';

interface CategoryRailProps {
  /** Holds which category is chosen. */
  desk: {
    view: Pick<StoreApi<{ tagCode?: string }>, 'getState' | 'getInitialState' | 'subscribe'>;
    chooseCategory: (tagCode?: string) => void;
  };
  categories: readonly GoodsTagGroup[];
  /** Stays marked until the one that was chosen is drawn. */
  shownCode?: string;
}

/** The categories beside the dishes, the chosen one marked. */
export function CategoryRail({ desk, categories, shownCode }: CategoryRailProps) {
  const { width } = useWindowDimensions();
  const list = useRef<FlatList>(null);
  const sight = useRef({ top: 0, height: 0 });
  const index = useStore(desk.view, ({ tagCode }) => chosenIndex(categories, tagCode, shownCode));

  // A search may choose a category that is out of sight.
  useEffect(() => {
    const { top, height } = sight.current;
    const place = index * HEIGHT;
    if (height > 0 && (place < top || place + HEIGHT > top + height)) {
      list.current?.scrollToOffset({ offset: place - height / 2 });
    }
  }, [index]);

  return (
    <FlatList
      ref={list}
      accessibilityRole="tablist"
      keyboardShouldPersistTaps="handled"
      data={categories}
      keyExtractor={({ tagCode, tagName }) => `${tagCode} ${tagName}`}
      renderItem={({ item }) => (
        <Entry desk={desk} categories={categories} shownCode={shownCode} category={item} />
      )}
      onLayout={({ nativeEvent }) => {
        sight.current.height = nativeEvent.layout.height;
      }}
      onScroll={({ nativeEvent }) => {
        sight.current.top = nativeEvent.contentOffset.y;
      }}
      scrollEventThrottle={100}
      getItemLayout={(_, at) => ({ length: HEIGHT, offset: HEIGHT * at, index: at })}
      // Only what is seen, and a little beyond.
      windowSize={5}
      style={[styles.rail, { width: Math.min(128, Math.max(96, Math.round(width * 0.26))) }]}
    />
  );
}

/** Looks by itself whether it is the chosen one: a press draws two entries anew, not all. */
function Entry({
  desk,
  categories,
  shownCode,
  category,
}: CategoryRailProps & { category: GoodsTagGroup }) {
  const isChosen = useStore(
    desk.view,
    ({ tagCode }) => categories[chosenIndex(categories, tagCode, shownCode)] === category,
  );
  const { tagCode, tagName } = category;
  const name = tagName?.trim() || '未命名';
  return (
    <Pressable
      accessibilityRole="tab"
      accessibilityLabel={`商品分类 ${name}`}
      accessibilityState={{ selected: isChosen }}
      onPress={() => desk.chooseCategory(tagCode)}
      style={[styles.entry, isChosen && styles.chosen]}
    >
      <Text style={[styles.name, isChosen && styles.chosenName]}>{name}</Text>
    </Pressable>
  );
}

const HEIGHT = 52;

const styles = StyleSheet.create({
  rail: { flexGrow: 0, backgroundColor: SHADE.ground },
  entry: {
    height: HEIGHT,
    justifyContent: 'center',
    paddingHorizontal: SPACE.s,
    borderLeftWidth: 3,
    borderLeftColor: 'transparent',
  },
  chosen: { borderLeftColor: COLORS.primary, backgroundColor: SHADE.white },
  name: { fontSize: TEXT.small, lineHeight: 18, color: INK.secondary },
  chosenName: { color: INK.link, fontWeight: '700' },
});
