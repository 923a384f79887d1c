import { useEffect } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';
import { BarButton } from '../../ui/BarButton';
import { INK, SPACE, TEXT } from '../../ui/palette';
import { TabPage } from '../../ui/TabPage';
import { managedKey } from '../categories/categories';
import type { GoodsDesk } from '../goodsDesk';
import { SortList } from './SortList';

export interface SortPageProps {
  desk: GoodsDesk;
  onBack: () => void;
}

/** Puts the categories into the order that customers see. */
export function OnboardingCategorySortScreen({ desk, onBack }: SortPageProps) {
  const { rows, move } = desk.categories;
  const { items, loading, errorTitle } = useStore(rows.store);
  useEffect(() => void rows.reload(), [rows]);
  return (
    <TabPage
      title="商品分类"
      onBack={onBack}
      rightButton={<BarButton label="完成" onPress={onBack} />}
    >
      <SortList
        rows={items}
        keyOf={managedKey}
        nameOf={({ tagName = '' }) => tagName}
        renderRow={({ tagName }, { handle }) => (
          <View style={styles.row}>
            <Text style={styles.name}>{tagName}</Text>
            {handle}
          </View>
        )}
        onMove={move}
        isLoading={loading !== undefined}
        onRefresh={rows.refresh}
        empty={{ title: '暂无分类', subtitle: '', errorTitle }}
      />
    </TabPage>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 56, flexDirection: 'row', alignItems: 'center', paddingLeft: SPACE.l },
  name: { flex: 1, paddingVertical: SPACE.s, fontSize: TEXT.body, color: INK.text },
});
