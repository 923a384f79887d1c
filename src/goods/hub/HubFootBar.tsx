import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useStore } from 'zustand';
import { Button } from '../../ui/Button';
import { thenHold } from '../../ui/layers/tappedPlace';
import { SHADE, SPACE } from '../../ui/palette';
import type { GoodsDesk } from '../goodsDesk';

/** Under the menu: its categories, a new dish, and several dishes at once. */
export function HubFootBar({ desk }: { desk: GoodsDesk }) {
  const { bottom } = useSafeAreaInsets();
  const canCreate = useStore(desk.account, ({ roles }) => !roles.hideGoodsCreate);
  const isBatch = useStore(desk.batch.store, ({ isOn }) => isOn);

  return (
    <View style={[styles.bar, { paddingBottom: SPACE.xs + bottom }]}>
      <Button
        look="text"
        size="small"
        label="管理分类"
        onPress={() => desk.pages.open({ name: 'categories' })}
        style={styles.slot}
      />
      {canCreate && (
        <Button
          size="small"
          label="+ 新建商品"
          accessibilityLabel="新建商品"
          onPress={() => desk.pages.open({ name: 'goodsAdd' })}
          style={styles.slot}
        />
      )}
      <Button
        look="text"
        size="small"
        label={isBatch ? '完成' : '批量管理'}
        onPress={thenHold(isBatch ? desk.batch.end : desk.batch.begin)}
        style={styles.slot}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    gap: SPACE.s,
    paddingTop: SPACE.xs,
    paddingHorizontal: SPACE.m,
    backgroundColor: SHADE.white,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: SHADE.line,
  },
  slot: { flex: 1 },
});
