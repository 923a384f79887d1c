import { useEffect, useState } from 'react';
import { Image, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import type { ShopSwitchEntry } from '../../api/shop/shopProfile';
import type { Rows } from '../../records/rows';
import { enterShop, useEnteredShop } from '../../shop/enterShop';
import { BalancedText } from '../../ui/BalancedText';
import { Button } from '../../ui/Button';
import { imageSourceMap } from '../../ui/images';
import { BottomSheet } from '../../ui/layers/BottomSheet';
import { RowList } from '../../ui/lists/RowList';
import { CARD, COLORS, INK, RADIUS, SHADE, SPACE, TEXT } from '../../ui/palette';
import { createLatest } from '../../util/latest';

interface ShopSwitchSheetProps {
  shops: Rows<ShopSwitchEntry>;
  onClose: () => void;
}

/** The shops of the account, from which another one is entered. Who closes the sheet before stays in theirs. */
export function ShopSwitchSheet({ shops, onClose }: ShopSwitchSheetProps) {
  const entering = useEnteredShop();
  const height = useWindowDimensions().height * 0.7;
  const [visit] = useState(createLatest);
  useEffect(() => visit.drop, [visit]);
  useEffect(() => void shops.loadFromTop(), [shops]);

  return (
    <BottomSheet title="我的店铺" onClose={onClose} style={{ height }}>
      <RowList
        name="店铺列表"
        rows={shops}
        renderRow={(shop) => (
          <ShopRow shop={shop} entering={entering} onEnter={() => enterShop(shop, visit.watch())} />
        )}
        empty={{ title: '暂无店铺', subtitle: '下拉可重新加载' }}
        contentStyle={styles.rows}
      />
    </BottomSheet>
  );
}

interface ShopRowProps {
  shop: ShopSwitchEntry;
  /** The shop that is being entered. */
  entering?: string;
  onEnter: () => void;
}

function ShopRow({ shop, entering, onEnter }: ShopRowProps) {
  const { id, shop_name, pic, is_open, is_selected, wait_deal_num } = shop;
  const isHere = is_selected === '1';
  const state = is_open === 1 ? '营业中' : '打烊中';
  const spoken = `${state}，待处理事项 ${wait_deal_num}`;
  return (
    <View
      accessible={isHere}
      accessibilityLabel={isHere ? `${shop_name}，当前店铺，${spoken}` : undefined}
      style={[styles.card, isHere && styles.here]}
    >
      <Image source={pic ? { uri: pic } : imageSourceMap.shop_info_icon} style={styles.picture} />
      <View style={styles.texts}>
        <BalancedText style={styles.name}>{shop_name}</BalancedText>
        <View style={styles.line}>
          <Text style={[styles.small, is_open === 1 && styles.open]}>{state}</Text>
          <Text style={styles.small}>
            待处理事项：<Text style={!isHere && styles.waiting}>{wait_deal_num}</Text>
          </Text>
        </View>
      </View>
      {isHere ? (
        <Text style={styles.tag}>当前店铺</Text>
      ) : (
        <Button
          size="small"
          label="进入店铺"
          accessibilityLabel={`进入店铺，${shop_name}，${spoken}`}
          accessibilityHint="点按两次进入"
          busy={entering === id}
          disabled={entering !== undefined}
          onPress={onEnter}
        >
          <Image
            source={imageSourceMap.qiv_goto_icon}
            tintColor={SHADE.white}
            style={styles.icon}
          />
        </Button>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  rows: { gap: SPACE.m, padding: SPACE.l },
  card: {
    ...CARD,
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.m,
    padding: SPACE.m,
    borderWidth: 1,
    borderColor: SHADE.line,
  },
  here: { borderColor: COLORS.primary },
  picture: { width: 50, height: 50, borderRadius: RADIUS.small },
  texts: { flex: 1, gap: SPACE.s },
  name: { color: INK.text, fontSize: TEXT.body, fontWeight: '600' },
  line: { flexDirection: 'row', flexWrap: 'wrap', columnGap: SPACE.m },
  small: { color: INK.secondary, fontSize: TEXT.small },
  open: { color: INK.text, fontWeight: '600' },
  waiting: { color: INK.link, fontWeight: '600' },
  icon: { width: 14, height: 14 },
  tag: { color: INK.link, fontSize: TEXT.small, fontWeight: '600' },
});
