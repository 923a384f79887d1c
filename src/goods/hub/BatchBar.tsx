import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { useActing } from '../../records/underWay';
import { Button } from '../../ui/Button';
import { INK, SHADE, SPACE, TEXT, TOUCH } from '../../ui/palette';
import { ShopFlowRadioIcon } from '../../ui/shopFlowIcons';
import type { GoodsDesk } from '../goodsDesk';
import { areAllChosen, BATCH } from './goodsBatch';
import { shownGoods } from './menuView';

/** What happens to the dishes that are ticked. */
export function BatchBar({ desk }: { desk: GoodsDesk }) {
  const { batch } = desk;
  const { codes } = useStore(batch.store);
  const goods = shownGoods(useStore(desk.menu.store).items, useStore(desk.view));
  const areAll = areAllChosen(goods, codes);
  const acting = useActing(BATCH);

  const launch = (label: string, display: 0 | 1) => (
    <Button
      size="small"
      look={display ? 'filled' : 'outlined'}
      label={label}
      accessibilityLabel={`批量${label}`}
      busy={acting === display}
      disabled={acting !== undefined && acting !== display}
      onPress={() => batch.launch(display)}
    />
  );

  return (
    <View style={styles.bar}>
      {launch('上架', 1)}
      {launch('下架', 0)}
      <Text style={styles.count}>已选 {codes.size}</Text>
      <Pressable
        accessibilityRole="checkbox"
        accessibilityLabel={areAll ? '取消全选' : '全选'}
        accessibilityState={{ checked: areAll }}
        onPress={() => batch.toggleAll(goods)}
        style={styles.all}
      >
        <Text style={styles.allText}>{areAll ? '取消全选' : '全选'}</Text>
        <ShopFlowRadioIcon selected={areAll} size={22} />
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.s,
    paddingHorizontal: SPACE.m,
    backgroundColor: SHADE.white,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: SHADE.line,
  },
  count: { flex: 1, fontSize: TEXT.small, color: INK.secondary },
  all: { minHeight: TOUCH, flexDirection: 'row', alignItems: 'center', gap: SPACE.s },
  allText: { fontSize: TEXT.body, color: INK.text },
});
