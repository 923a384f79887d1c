import { useEffect, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import type { GoodsListItem } from '../../api/goods/goods';
import { CategoryRail } from '../../goods/hub/CategoryRail';
import { chosenIndex } from '../../goods/hub/menuView';
import { Button } from '../../ui/Button';
import { SearchField } from '../../ui/forms/SearchField';
import { PlainList } from '../../ui/lists/PlainList';
import { PageFooter } from '../../ui/PageFooter';
import { INK, SHADE, SPACE, TEXT } from '../../ui/palette';
import { ShopFlowCheckIcon } from '../../ui/shopFlowIcons';
import { TabPage } from '../../ui/TabPage';
import { money } from '../../util/numbers';
import { normalizeGdKey } from '../kit/goodsCodes';
import { createGoodsPicker, type GoodsPicker, goodsItemMatchesKeyword } from './goodsPicker';
import { buildTimePromoThumbUriCandidates } from './pictureAddresses';
import { TimePromoGoodsRemoteThumb } from './TimePromoGoodsRemoteThumb';
import type { TimePromoFormModel } from './timePromoForm';

interface GoodsPickerPageProps {
  form: TimePromoFormModel;
  onClose: () => void;
}

/** The menu of the shop, to tick dishes on. */
export function GoodsPickerPage({ form, onClose }: GoodsPickerPageProps) {
  const [picker] = useState(() => createGoodsPicker(form.menu, form.store.getState().lines));
  useEffect(() => picker.start(), [picker]);
  const text = useStore(picker.store, (state) => state.text);

  function confirm() {
    form.change({ lines: picker.pickedLines(form.store.getState().lines) });
    onClose();
  }

  return (
    <TabPage title="选择活动商品" onBack={onClose}>
      <View style={styles.search}>
        <SearchField
          autoFocus={false}
          label="搜索商品"
          placeholder="搜索商品"
          value={text}
          onChangeText={picker.type}
        />
      </View>
      <Dishes picker={picker} />
      <PageFooter>
        <Button label="选好了" onPress={confirm} />
      </PageFooter>
    </TabPage>
  );
}

/** Those of the chosen category, or those that the typed text finds. */
function Dishes({ picker }: { picker: GoodsPicker }) {
  const { categories, goods, load, failure } = useStore(picker.menu.store);
  const { tagCode, text, isSearching, failure: searchFailure } = useStore(picker.store);
  const hasText = text.trim() !== '';
  const category = categories[chosenIndex(categories, tagCode)];
  const shown = hasText
    ? goods.filter((dish) => goodsItemMatchesKeyword(dish, text))
    : (category?.goodsList ?? goods);
  const isLoading = hasText ? isSearching : load === 'loading' && categories.length === 0;
  const menuFailure = load === 'failed' && categories.length === 0 ? failure : category?.failure;

  return (
    <View style={styles.columns}>
      {!hasText && categories.length > 0 && <CategoryRail desk={picker} categories={categories} />}
      <PlainList
        key={hasText ? 'search' : category?.tagCode}
        name="商品"
        rows={shown.filter(({ gdCode }) => normalizeGdKey(gdCode))}
        keyOf={(dish) => normalizeGdKey(dish.gdCode)}
        isLoading={isLoading}
        failure={hasText ? searchFailure : menuFailure}
        onPull={picker.reload}
        renderRow={(dish) => <DishRow picker={picker} dish={dish} />}
        empty={{
          loadingLabel: '商品加载中',
          subtitle: '',
          title: hasText ? '未找到相关商品' : category ? '该分类下暂无商品' : NO_MENU,
          failedTitle: '加载商品失败',
        }}
        firstRows={8}
      />
    </View>
  );
}

const NO_MENU = '暂无商品，请确认店铺商品已同步或稍后重试';

function DishRow({ picker, dish }: { picker: GoodsPicker; dish: GoodsListItem }) {
  const isPicked = useStore(picker.store, ({ picked }) =>
    picked.includes(normalizeGdKey(dish.gdCode)),
  );
  const { gdName = '', imageUrl, skuList, salePrice } = dish;
  return (
    <Pressable
      accessibilityRole="checkbox"
      accessibilityLabel={gdName}
      accessibilityState={{ checked: isPicked }}
      onPress={() => picker.toggle(dish)}
      style={({ pressed }) => [styles.dish, pressed && styles.pressed]}
    >
      <TimePromoGoodsRemoteThumb
        size={52}
        uriCandidates={buildTimePromoThumbUriCandidates(imageUrl)}
      />
      <View style={styles.main}>
        <Text style={styles.name}>{gdName}</Text>
        <Text style={styles.price}>售价: ¥{money(skuList[0]?.salePrice ?? salePrice)}</Text>
      </View>
      <ShopFlowCheckIcon selected={isPicked} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  search: { padding: SPACE.m, backgroundColor: SHADE.white },
  columns: { flex: 1, flexDirection: 'row', backgroundColor: SHADE.white },
  dish: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACE.m,
    padding: SPACE.m,
    borderBottomWidth: 1,
    borderBottomColor: SHADE.line,
  },
  pressed: { opacity: 0.7 },
  main: { flex: 1, gap: SPACE.xs },
  name: { color: INK.text, fontSize: TEXT.body },
  price: { color: INK.secondary, fontSize: TEXT.small },
});
