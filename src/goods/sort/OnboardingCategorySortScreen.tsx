import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { isNamedCategory } from '../../api/goods/goodsCatalogue';
import { BarButton } from '../../ui/BarButton';
import { INK, SPACE, TEXT } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import type { GoodsDesk } from '../goodsDesk';
import { menuKey } from '../menu';
import { SortList } from './SortList';

export interface SortPageProps {
  desk: GoodsDesk;
  onBack: () => void;
}

/** Puts the categories into the order that customers see. */
export function OnboardingCategorySortScreen({ desk, onBack }: SortPageProps) {
  const { items, loading, failure } = useStore(desk.menu.store);
  return (
    <TabPage
      title="商品分类"
      onBack={onBack}
      rightButton={<BarButton label="完成" onPress={onBack} />}
    >
      <SortList
        rows={items.filter(isNamedCategory)}
        keyOf={menuKey}
        nameOf={({ tagName = '' }) => tagName}
        renderRow={({ tagName }, { handle }) => (
          <View style={styles.row}>
            <Text style={styles.name}>{tagName}</Text>
            {handle}
          </View>
        )}
        onMove={desk.categories.move}
        isLoading={loading !== undefined}
        onRefresh={desk.menu.loadFromTop}
        empty={{ title: '暂无分类', subtitle: '', failure }}
      />
    </TabPage>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 56, flexDirection: 'row', alignItems: 'center', paddingLeft: SPACE.l },
  name: { flex: 1, paddingVertical: SPACE.s, fontSize: TEXT.body, color: INK.text },
});
