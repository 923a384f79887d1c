import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { PageHeader } from '../../ui/PageHeader';
import { SHADE } from '../../ui/palette';
import { SegmentRow } from '../../ui/SegmentRow';
import type { GoodsDesk } from '../goodsDesk';
import { BatchBar } from './BatchBar';
import { HubFootBar } from './HubFootBar';
import { HUB_STATUS_TABS } from './hubData';
import { MenuBarButtons } from './MenuBarButtons';
import { MenuColumns } from './MenuColumns';
import { SearchField } from './SearchField';

interface GoodsHubProps {
  desk: GoodsDesk;
  onBack: () => void;
  backLabel: string;
}

/** The menu with everything that one does to it. Campus caterers arrange theirs elsewhere. */
export function OnboardingGoodsHubScreen({ desk, onBack, backLabel }: GoodsHubProps) {
  const [isSearching, setIsSearching] = useState(false);
  const isCampusCatering = useStore(desk.account, ({ roles }) => roles.isCampusCateringGoods);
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
            onSearch={() => setIsSearching(!isSearching)}
          />
        }
      />
      {!isCampusCatering && <StatusTabs desk={desk} />}
      {isSearching && <MenuSearch desk={desk} />}
      <MenuColumns desk={desk} />
      {isBatch && <BatchBar desk={desk} />}
      {!isCampusCatering && <HubFootBar desk={desk} />}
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

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: SHADE.page },
  search: { padding: 8, backgroundColor: SHADE.white },
});
