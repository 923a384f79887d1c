import { useState } from 'react';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import type { GoodsListItem } from '../../api/goods/goods';
import { isNamedCategory } from '../../api/goods/goodsCatalogue';
import { shopGoodBatchLaunch } from '../../api/goods/goodsEdit';
import { act } from '../../ui/act';
import { BalancedText } from '../../ui/BalancedText';
import { showTip } from '../../ui/dialogs';
import { imageSourceMap } from '../../ui/images';
import { COLORS, INK, SPACE, TEXT, TOUCH } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import { GoodsPicture } from '../GoodsPicture';
import { settlePriceOf, shortAmount } from '../goodsState';
import { CategoryRail } from '../hub/CategoryRail';
import { GoodsSkuTable } from '../hub/GoodsSkuTable';
import { chosenIndex } from '../hub/menuView';
import { menuKey } from '../menu';
import { SalesAndStock } from '../SalesAndStock';
import type { SortPageProps } from './OnboardingCategorySortScreen';
import { inOrder, moveRow } from './placeAfterDrag';
import { buildGoodsReorderRequest } from './reorderRequest';
import { SortList, type SortTools } from './SortList';

/** Puts the dishes of each category into the order that customers see. */
export function OnboardingGoodsSortScreen({ desk, onBack }: SortPageProps) {
  const { items, loading, failure } = useStore(desk.menu.store);
  const categories = items.filter(isNamedCategory);
  // The menu below stays at its own category.
  const [view] = useState(() => createStore<{ tagCode?: string }>(() => ({})));
  const index = useStore(view, ({ tagCode }) => chosenIndex(categories, tagCode));
  const category = categories[index];
  return (
    <TabPage title="商品排序" onBack={onBack}>
      <View style={styles.columns}>
        <CategoryRail
          desk={{ view, chooseCategory: (tagCode) => view.setState({ tagCode }) }}
          categories={categories}
        />
        <SortList
          key={category?.tagCode}
          rows={category?.goodsList ?? []}
          keyOf={keyOf}
          nameOf={nameOf}
          renderRow={(goods, tools) => <Card goods={goods} {...tools} />}
          onMove={move}
          isLoading={loading !== undefined}
          onRefresh={desk.menu.loadFromTop}
          empty={{ title: '该分类暂无商品', subtitle: '', failure }}
        />
      </View>
    </TabPage>
  );

  async function move(rows: readonly GoodsListItem[], from: number, to: number): Promise<boolean> {
    const codes = rows.map(({ gdCode }) => gdCode);
    const request = buildGoodsReorderRequest(codes, from, to);
    if (!request) return false;
    return act({
      on: 'order of dishes',
      send: () => shopGoodBatchLaunch([request]),
      refused: '排序失败',
      onDone() {
        // A dish may have been changed while the move was on its way.
        desk.menu.change(menuKey(category ?? {}), (row) => ({
          ...row,
          goodsList: inOrder(row.goodsList, moveRow(rows.map(keyOf), from, to), keyOf),
        }));
        // Somebody else may sort them, too.
        desk.menu.lookAgain();
      },
      onRefused: desk.menu.reload,
    });
  }
}

const keyOf = ({ gdCode, gdName = '' }: GoodsListItem) => gdCode ?? gdName;
const nameOf = ({ gdName }: GoodsListItem) => gdName || '未命名商品';

function Card({ goods, handle, isFirst, toTop }: SortTools & { goods: GoodsListItem }) {
  const [first] = goods.skuList;
  const hasSizes = goods.skuList.length > 1;
  return (
    <View style={styles.card}>
      <View style={styles.main}>
        <View style={styles.top}>
          <GoodsPicture goods={goods} isOffShelf={first?.display === 0} />
          <View style={styles.facts}>
            <BalancedText style={styles.name}>{nameOf(goods)}</BalancedText>
            {!hasSizes && (
              <>
                <SalesAndStock goods={goods} sku={first} />
                <Text style={styles.price}>
                  ￥{shortAmount(first?.salePrice ?? settlePriceOf(first) ?? goods.salePrice)}
                </Text>
              </>
            )}
          </View>
        </View>
        {hasSizes && <GoodsSkuTable goods={goods} isManager={false} isShort />}
      </View>
      <View style={styles.tools}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={`置顶 ${nameOf(goods)}`}
          disabled={!toTop}
          onPress={isFirst ? () => showTip('', '当前位置无需置顶') : toTop}
          style={styles.toTop}
        >
          <Image
            source={imageSourceMap.icon_sort_top}
            style={[styles.icon, (isFirst || !toTop) && styles.idle]}
          />
        </Pressable>
        {handle}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  columns: { flex: 1, flexDirection: 'row' },
  card: { flexDirection: 'row', paddingLeft: SPACE.s },
  main: { flex: 1, paddingVertical: SPACE.s },
  top: { flexDirection: 'row', gap: SPACE.s },
  facts: { flex: 1, gap: 2 },
  /** Reaches into what is free beside the arrow. */
  name: { marginRight: -SPACE.s, fontSize: TEXT.body, fontWeight: '600', color: INK.text },
  price: { fontSize: TEXT.body, fontWeight: '700', color: COLORS.primary },
  tools: { justifyContent: 'space-between' },
  toTop: { width: TOUCH, height: TOUCH, alignItems: 'center', justifyContent: 'center' },
  icon: { width: 20, height: 20 },
  idle: { opacity: 0.35 },
});
