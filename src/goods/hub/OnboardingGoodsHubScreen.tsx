import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { Button } from '../../ui/Button';
import { SearchField } from '../../ui/forms/SearchField';
import { thenHold } from '../../ui/layers/tappedPlace';
import { PageHeader } from '../../ui/PageHeader';
import { INK, SHADE, SPACE, TEXT } from '../../ui/palette';
import { SegmentRow } from '../../ui/SegmentRow';
import { TextLink } from '../../ui/TextLink';
import type { GoodsDesk } from '../goodsDesk';
import { BatchBar } from './BatchBar';
import { HubFootBar } from './HubFootBar';
import { HUB_STATUS_TABS } from './hubData';
import { MenuBarButtons } from './MenuBarButtons';
import { MenuColumns } from './MenuColumns';

interface GoodsHubProps {
  desk: GoodsDesk;
  onBack: () => void;
  backLabel: string;
}

/** The menu with everything that one does to it. Campus caterers arrange theirs elsewhere. */
export function OnboardingGoodsHubScreen({ desk, onBack, backLabel }: GoodsHubProps) {
  const [isSearching, setIsSearching] = useState(false);
  const { isCampusCateringGoods, hideGoodsCreate } = useStore(desk.account).roles;
  const isBatch = useStore(desk.batch.store, ({ isOn }) => isOn);

  return (
    <View style={styles.page}>
      <PageHeader
        title="商品管理"
        onBack={onBack}
        backLabel={backLabel}
        rightButton={
          <MenuBarButtons
            desk={desk}
            searchLabel={isSearching ? '收起搜索' : '搜索'}
            onSearch={thenHold(() => setIsSearching(!isSearching))}
          />
        }
      />
      {!isCampusCateringGoods && <StatusTabs desk={desk} />}
      {isSearching ? <MenuSearch desk={desk} /> : <FoldedSearch desk={desk} />}
      <MenuColumns
        desk={desk}
        empty={{
          title: hideGoodsCreate ? '分类下暂无商品' : '当前筛选下暂无商品',
          subtitle: hideGoodsCreate ? '此商户类型暂不支持添加商品' : '',
          action: (
            <Button
              look="text"
              size="small"
              label="管理店内分类 ›"
              onPress={() => desk.pages.open({ name: 'categories' })}
            />
          ),
        }}
      />
      {isBatch && <BatchBar desk={desk} />}
      {!isCampusCateringGoods && <HubFootBar desk={desk} />}
    </View>
  );
}

function StatusTabs({ desk }: { desk: GoodsDesk }) {
  const statusTab = useStore(desk.view, (view) => view.statusTab);
  return (
    <SegmentRow segments={HUB_STATUS_TABS} selected={statusTab} onSelect={desk.chooseStatus} />
  );
}

function MenuSearch({ desk }: { desk: GoodsDesk }) {
  const searchText = useStore(desk.view, (view) => view.searchText);
  return (
    <View style={styles.search}>
      <SearchField
        label="搜索商品"
        placeholder="搜商品名、规格、拼音"
        value={searchText}
        onChangeText={desk.search}
      />
    </View>
  );
}

/** A search that was folded away still decides what is shown. */
function FoldedSearch({ desk }: { desk: GoodsDesk }) {
  const text = useStore(desk.view, ({ searchText }) => searchText.trim());
  if (!text) return null;
  return (
    <View style={[styles.search, styles.folded]}>
      <Text style={styles.filter}>仅显示含「{text}」的商品</Text>
      <TextLink label="清除" accessibilityLabel="清除搜索" onPress={() => desk.search('')} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: SHADE.page },
  search: { padding: 8, backgroundColor: SHADE.white },
  folded: { flexDirection: 'row', alignItems: 'center', paddingVertical: 0, paddingRight: SPACE.l },
  filter: { flex: 1, paddingLeft: SPACE.s, color: INK.secondary, fontSize: TEXT.small },
});
