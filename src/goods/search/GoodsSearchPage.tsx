import { useDeferredValue, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { SearchField } from '../../ui/forms/SearchField';
import { PlainList } from '../../ui/lists/PlainList';
import { TabPage } from '../../ui/TabPage';
import type { GoodsDesk, GoodsWay } from '../goodsDesk';
import { goodsKey } from '../goodsState';
import { GoodsCard } from '../hub/GoodsCard';
import { createGoodsSearch, foundGoods, type GoodsSearch } from './goodsSearch';

interface GoodsSearchPageProps {
  desk: GoodsDesk;
  way: GoodsWay;
}

/** Finds a dish in the whole menu by a few characters. */
export function GoodsSearchPage({ desk, way }: GoodsSearchPageProps) {
  const [search] = useState(() => createGoodsSearch(desk));
  const text = useStore(search.store, (state) => state.text);
  useEffect(() => search.end, [search]);
  return (
    <TabPage
      onBack={way.back}
      centerElement={
        <SearchField
          label="搜索商品"
          placeholder="搜索商品"
          value={text}
          onChangeText={search.type}
        />
      }
    >
      {text.trim() ? (
        <Found desk={desk} way={way} search={search} />
      ) : (
        <View accessible accessibilityLabel="输入关键词搜索商品" style={styles.blank} />
      )}
    </TabPage>
  );
}

function Found({ desk, way, search }: GoodsSearchPageProps & { search: GoodsSearch }) {
  const { items: menu } = useStore(desk.menu.store);
  const isManager = useStore(desk.account, ({ roles }) => roles.isCampusCateringGoods);
  const { text, fromService, isSearching, failure } = useDeferredValue(useStore(search.store));
  return (
    <PlainList
      name="商品"
      rows={foundGoods(menu, text, fromService)}
      keyOf={goodsKey}
      isLoading={isSearching}
      failure={failure}
      onPull={search.reload}
      renderRow={(goods) => (
        <GoodsCard desk={desk} goods={goods} open={way.open} isManager={isManager} />
      )}
      empty={{
        loadingLabel: '商品搜索中',
        title: '未找到相关商品',
        subtitle: '请尝试更换关键词、缩短词组或检查是否有多余空格',
      }}
      endText="已经全部加载完毕"
    />
  );
}

const styles = StyleSheet.create({
  blank: { flex: 1 },
});
