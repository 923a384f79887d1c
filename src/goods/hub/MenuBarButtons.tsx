import { Image, Pressable, StyleSheet, View } from 'react-native';
import { BarButton } from '../../ui/BarButton';
import { type ImageKey, imageSourceMap } from '../../ui/images';
import { SHADE, TOUCH } from '../../ui/palette';
import type { GoodsDesk } from '../goodsDesk';

interface MenuBarButtonsProps {
  desk: GoodsDesk;
  searchLabel: string;
  onSearch: () => void;
  canSort?: boolean;
}

/** The buttons in the blue bar over the menu: photograph one, search, sort. */
export function MenuBarButtons({
  desk,
  searchLabel,
  onSearch,
  canSort = true,
}: MenuBarButtonsProps) {
  return (
    <View style={styles.row}>
      <BarButton label="拍菜单" onPress={() => desk.pages.open({ name: 'ai' })} />
      <IconButton picture="icon_search" label={searchLabel} onPress={onSearch} />
      {canSort && (
        <IconButton
          picture="icon_sort"
          label="商品排序"
          onPress={() => desk.pages.open({ name: 'goodsSort' })}
        />
      )}
    </View>
  );
}

interface IconButtonProps {
  picture: ImageKey;
  label: string;
  onPress: () => void;
}

function IconButton({ picture, label, onPress }: IconButtonProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={onPress}
      style={styles.button}
    >
      <Image source={imageSourceMap[picture]} tintColor={SHADE.white} style={styles.icon} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  /** On the smallest phones there is just room for them beside the title. */
  row: { flexDirection: 'row', marginRight: -8 },
  button: { width: TOUCH, height: TOUCH, alignItems: 'center', justifyContent: 'center' },
  icon: { width: 20, height: 20 },
});
