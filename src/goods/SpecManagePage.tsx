import { useEffect, useState } from 'react';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import type { GoodsListItem } from '../api/goods/goods';
import { Button } from '../ui/Button';
import { imageSourceMap } from '../ui/images';
import { RowList } from '../ui/lists/RowList';
import { CARD, COLORS, INK, SPACE, TEXT, TOUCH } from '../ui/palette';
import { TabPage } from '../ui/TabPage';
import { money } from '../util/numbers';
import { textOf } from '../util/text';
import { GoodsPicture } from './GoodsPicture';
import type { GoodsDesk, GoodsWay } from './goodsDesk';
import {
  changedGoods,
  type GoodsChange,
  goodsSaleStateOf,
  SALE_STATE_MARKS,
  salesAndStock,
} from './goodsState';
import { NameDialog } from './NameDialog';
import { SkuButtons } from './SkuButtons';
import { createSpecRows, rowsOf, type SpecRow, specKey } from './specManage';

interface SpecManagePageProps {
  desk: GoodsDesk;
  way: GoodsWay;
  gdCode: string;
  /** As in `StockDialog`. */
  unlimitedStock: number;
}

/** A dish with several sizes, each with its own stock and state. */
export function SpecManagePage({ desk, way, gdCode, unlimitedStock }: SpecManagePageProps) {
  const [specs] = useState(() => createSpecRows(desk, way, gdCode));
  useEffect(() => void specs.reload(), [specs]);

  /** Shows it at once, and then whatever the service makes of it. */
  const changed = async ({ goods, sku }: SpecRow, change: GoodsChange = {}) => {
    const withChange = (dish: GoodsListItem) => changedGoods(dish, sku.skuCode, change);
    const [row = { goods }] = specs.store.getState().items;
    for (const each of rowsOf(withChange(row.goods))) specs.change(specKey(each), () => each);
    desk.menu.changeGoods([gdCode], withChange);
    await specs.reload();
    const { items, failed } = specs.store.getState();
    return failed ? undefined : items[0]?.goods;
  };

  return (
    <TabPage title="规格管理" onBack={way.back} onUncovered={specs.reload}>
      <RowList
        name="规格列表"
        rows={specs}
        renderRow={(row) => (
          <SpecCard
            desk={desk}
            way={way}
            unlimitedStock={unlimitedStock}
            {...row}
            onChanged={(change) => changed(row, change)}
          />
        )}
        empty={{
          title: '暂无规格数据',
          subtitle: '下拉可刷新商品信息',
          loadingLabel: '规格列表加载中',
        }}
        contentStyle={styles.list}
      />
    </TabPage>
  );
}

interface SpecCardProps extends SpecRow, Omit<SpecManagePageProps, 'gdCode'> {
  onChanged: (change?: GoodsChange) => Promise<GoodsListItem | undefined>;
}

function SpecCard({ desk, way, goods, sku, unlimitedStock, onChanged }: SpecCardProps) {
  const { isCampusCateringGoods, goodsManagerSource } = useStore(desk.account).roles;
  const [isNameOpen, setIsNameOpen] = useState(false);
  const { gdCode, gdName } = goods;
  const specification = textOf(sku.specification).trim() || '默认';
  const state = goodsSaleStateOf(sku);
  const { word, color } = SALE_STATE_MARKS[state];
  return (
    <View style={styles.card}>
      <View style={styles.top}>
        <GoodsPicture
          goods={goods}
          sku={sku}
          caption="换图"
          accessibilityLabel={`${specification} 换图`}
          isOffShelf={state === 'isOffSale'}
          reload={() => onChanged()}
        />
        <View style={styles.main}>
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={`${specification} 编辑商品名称`}
            onPress={() => setIsNameOpen(true)}
            style={styles.nameRow}
          >
            <Text style={styles.name}>{gdName}</Text>
            <Image source={imageSourceMap.icon_edit_black} style={styles.pencil} />
          </Pressable>
          <Text style={styles.specification}>{specification}</Text>
          <Text style={styles.sales}>
            <Text style={{ color }}>{word}</Text> · {salesAndStock(goods, sku)}
          </Text>
          <Text style={styles.price}>¥ {money(sku.salePrice ?? sku.settlePrice)}</Text>
        </View>
      </View>
      <SkuButtons
        desk={desk}
        gdCode={gdCode}
        sku={sku}
        label={specification}
        isManager={goodsManagerSource !== '1'}
        onChanged={onChanged}
        unlimitedStock={unlimitedStock}
      >
        {!isCampusCateringGoods && gdCode && (
          <Button
            size="small"
            look="outlined"
            label="编辑"
            accessibilityLabel={`${specification} 编辑`}
            onPress={() => way.open({ name: 'goodsEdit', gdCode })}
            style={styles.button}
          />
        )}
      </SkuButtons>
      {isNameOpen && (
        <NameDialog goods={goods} onClose={() => setIsNameOpen(false)} onChanged={onChanged} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  list: { paddingHorizontal: SPACE.m },
  card: { ...CARD, marginTop: SPACE.m, padding: SPACE.m },
  top: { flexDirection: 'row', gap: SPACE.m, marginBottom: SPACE.xs },
  main: { flex: 1 },
  nameRow: { minHeight: TOUCH, flexDirection: 'row', alignItems: 'center', gap: SPACE.s },
  name: { flexShrink: 1, color: INK.text, fontSize: TEXT.body, fontWeight: '600' },
  pencil: { width: 16, height: 16 },
  specification: { color: INK.secondary, fontSize: TEXT.body },
  sales: { marginTop: SPACE.xs, color: INK.secondary, fontSize: TEXT.small },
  price: { marginTop: SPACE.xs, color: COLORS.primary, fontSize: TEXT.title, fontWeight: '700' },
  button: { flexGrow: 1 },
});
