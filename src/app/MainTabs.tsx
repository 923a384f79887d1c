import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { safeAsyncHandler } from '../ui/handlers';
import { type ImageKey, imageSourceMap } from '../ui/images';
import { layer } from '../ui/layers/layerOrder';
import { COLORS, SHADE, TEXT } from '../ui/palette';
import type { MainTabKey } from './shellModel';
import { TAB_BAR_CENTER_ICON_SIZE, tabBarBottomGap, tabBarTotalHeight } from './tabBarSizes';

interface Tab {
  key: MainTabKey;
  title: string;
  picture: ImageKey;
  selectedPicture: ImageKey;
}

const LEFT_TABS: Tab[] = [
  {
    key: 'order',
    title: '订单列表',
    picture: 'tab_icon_order_default',
    selectedPicture: 'tab_icon_order',
  },
  {
    key: 'pending',
    title: '待处理',
    picture: 'tab_icon_operation_nor',
    selectedPicture: 'tab_icon_operation_sel',
  },
];

const RIGHT_TABS: Tab[] = [
  {
    key: 'operation',
    title: '店铺运营',
    picture: 'tab_icon_shop_nor',
    selectedPicture: 'tab_icon_shop_sel',
  },
  {
    key: 'mine',
    title: '我的',
    picture: 'tab_icon_mine_default',
    selectedPicture: 'tab_icon_mine',
  },
];

interface MainTabsProps {
  currentTab: MainTabKey;
  onChange: (key: MainTabKey) => void;
}

/** The bar at the foot of the shell, with the button that tells customers their meal is ready. */
export function MainTabs({ currentTab, onChange }: MainTabsProps) {
  const { bottom } = useSafeAreaInsets();
  const textTab = (tab: Tab) => (
    <TextTab
      key={tab.key}
      tab={tab}
      selected={tab.key === currentTab}
      onPress={safeAsyncHandler(() => onChange(tab.key))}
    />
  );
  return (
    <View
      accessibilityRole="tablist"
      style={[
        styles.bar,
        { height: tabBarTotalHeight(bottom), paddingBottom: tabBarBottomGap(bottom) },
      ]}
    >
      {LEFT_TABS.map(textTab)}
      <Pressable
        accessibilityRole="tab"
        accessibilityLabel="出餐"
        accessibilityHint="输入订单短号并通知用户取餐"
        accessibilityState={{ selected: currentTab === 'notification' }}
        onPress={safeAsyncHandler(() => onChange('notification'))}
        style={styles.tab}
      >
        <Image source={imageSourceMap.qiv_delivery_icon} style={styles.centerPicture} />
        <Text aria-hidden allowFontScaling={false} style={[styles.centerWord, WORD_ON_DISC]}>
          出餐
        </Text>
      </Pressable>
      {RIGHT_TABS.map(textTab)}
    </View>
  );
}

interface TextTabProps {
  tab: Tab;
  selected: boolean;
  onPress: () => void;
}

function TextTab({ tab, selected, onPress }: TextTabProps) {
  const { title, picture, selectedPicture } = tab;
  return (
    <Pressable
      accessibilityRole="tab"
      accessibilityLabel={title}
      accessibilityState={{ selected }}
      onPress={onPress}
      style={styles.tab}
    >
      <Image source={imageSourceMap[selected ? selectedPicture : picture]} style={styles.picture} />
      <Text style={[styles.title, selected && styles.selected]}>{title}</Text>
    </Pressable>
  );
}

/** Belongs to the picture: it fits into the disc, however large the merchant's text is. */
const WORD_ON_DISC = { fontSize: TEXT.small };

const styles = StyleSheet.create({
  bar: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    ...layer('tabBar'),
    flexDirection: 'row',
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: '#E3E3E3',
    backgroundColor: SHADE.white,
  },
  tab: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  picture: { width: 25, height: 25 },
  centerPicture: { width: TAB_BAR_CENTER_ICON_SIZE, height: TAB_BAR_CENTER_ICON_SIZE },
  // On the lower half of the disc, under the bell.
  centerWord: {
    position: 'absolute',
    top: 29,
    fontWeight: '700',
    color: SHADE.white,
  },
  title: { marginTop: 2, fontSize: TEXT.tiny, fontWeight: '600', color: '#808080' },
  selected: { color: COLORS.primary },
});
