import { useEffect, useState } from 'react';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import type { GoodsListItem, GoodsSku } from '../api/goods/goods';
import { createLoad } from '../records/load';
import { Button } from '../ui/Button';
import { showTip } from '../ui/dialogs';
import { imageSourceMap } from '../ui/images';
import { PlainList, useRowDialog } from '../ui/lists/PlainList';
import { CARD, COLORS, INK, SPACE, TEXT, TOUCH } from '../ui/palette';
import { TabPage } from '../ui/TabPage';
import { money } from '../util/numbers';
import { textOf } from '../util/text';
import { GoodsPicture } from './GoodsPicture';
import type { GoodsDesk, GoodsWay } from './goodsDesk';
import { goodsSaleStateOf, SALE_STATE_MARKS } from './goodsState';
import { NameDialog } from './NameDialog';
import { SalesAndStock } from './SalesAndStock';
import { SkuButtons } from './SkuButtons';
import { useNewestGoods } from './useGoodsDesk';

interface SpecManagePageProps {
  desk: GoodsDesk;
  way: GoodsWay;
  gdCode: string;
  /** As in `StockDialog`. */
  unlimitedStock: number;
}

/** A dish with several sizes, each with its own stock and state. */
export function SpecManagePage({ desk, way, gdCode, unlimitedStock }: SpecManagePageProps) {
  const [reading] = useState(() => createLoad(read));
  const { data, isLoading, failure } = useStore(reading.store);
  const goods = useNewestGoods(desk, data ?? { gdCode, skuList: [] });
  useEffect(() => void reading.load(), [reading]);

  async function read() {
    const answer = await desk.readGoods(gdCode);
    if (answer.success && answer.data.skuList.length < 2 && way.isHere()) {
      // Who saw others here has deleted them, and needs no word.
      if (!reading.store.getState().data) showTip('', '当前商品仅单一规格');
      way.back();
    }
    return answer;
  }

  return (
    <TabPage title="规格管理" onBack={way.back} onUncovered={reading.load}>
      <PlainList
        name="规格列表"
        rows={goods.skuList}
        keyOf={skuKey}
        isLoading={isLoading && !data}
        failure={failure}
        onPull={reading.load}
        renderRow={(sku) => (
          <SpecCard desk={desk} way={way} goods={goods} sku={sku} unlimitedStock={unlimitedStock} />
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

function skuKey({ skuCode, specification }: GoodsSku): string {
  return `${skuCode} ${specification}`;
}

interface SpecCardProps extends Omit<SpecManagePageProps, 'gdCode'> {
  goods: GoodsListItem;
  sku: GoodsSku;
}

function SpecCard({ desk, way, goods, sku, unlimitedStock }: SpecCardProps) {
  const { isCampusCateringGoods, goodsManagerSource } = useStore(desk.account).roles;
  const openDialog = useRowDialog();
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
          reload={() => gdCode && desk.readGoods(gdCode)}
        />
        <View style={styles.main}>
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={`${specification} 编辑商品名称`}
            onPress={() =>
              openDialog(<NameDialog desk={desk} goods={goods} onClose={() => openDialog()} />)
            }
            style={styles.nameRow}
          >
            <Text style={styles.name}>{gdName}</Text>
            <Image source={imageSourceMap.icon_edit_black} style={styles.pencil} />
          </Pressable>
          <Text style={styles.specification}>{specification}</Text>
          <SalesAndStock goods={goods} sku={sku}>
            <Text style={{ color }}>{word}</Text> ·{' '}
          </SalesAndStock>
          <Text style={styles.price}>¥ {money(sku.salePrice ?? sku.settlePrice)}</Text>
        </View>
      </View>
      <SkuButtons
        desk={desk}
        goods={goods}
        sku={sku}
        label={specification}
        isManager={goodsManagerSource !== '1'}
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
  price: { marginTop: SPACE.xs, color: COLORS.primary, fontSize: TEXT.title, fontWeight: '700' },
  button: { flexGrow: 1 },
});
