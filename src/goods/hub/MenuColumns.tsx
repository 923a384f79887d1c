import { useDeferredValue } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { account } from '../../shop/account';
import { EmptyStateView } from '../../ui/EmptyStateView';
import { FailedView } from '../../ui/FailedView';
import type { EmptyListTexts } from '../../ui/lists/EmptyList';
import { failedRows, fixedRows } from '../../ui/lists/fixedRows';
import { RowList } from '../../ui/lists/RowList';
import type { GoodsDesk } from '../goodsDesk';
import { goodsKey } from '../goodsState';
import { CategoryRail } from './CategoryRail';
import { GoodsCard } from './GoodsCard';
import { chosenIndex, menuEntries } from './menuView';

interface MenuColumnsProps {
  desk: GoodsDesk;
  /** Stands where no dish is left to show. */
  empty: EmptyListTexts;
}

/** The menu: its categories on the left, the dishes of the chosen one on the right. */
export function MenuColumns({ desk, empty }: MenuColumnsProps) {
  const { isReady, roles } = useStore(desk.account);
  const { failure } = useStore(account.store);
  const state = useStore(desk.menu.store);
  // What was typed or pressed answers at once; the dishes follow when they are drawn.
  const view = useDeferredValue(useStore(desk.view));
  const categories = menuEntries(state.items, view, roles.isCampusCateringGoods);
  const chosen = categories[chosenIndex(categories, view.tagCode)];
  // An empty category stays what it is while the menu is brought up to date.
  const loading = state.items.length > 0 ? undefined : state.loading;

  if (!isReady) {
    // Which menu it is, and who may see its prices, only the account tells.
    return failure ? (
      <FailedView failure={failure} onRetry={account.load} />
    ) : (
      <EmptyStateView loading accessibilityLabel="商品列表加载中" />
    );
  }
  return (
    <View style={styles.columns}>
      <CategoryRail
        desk={desk}
        categories={categories}
        shownCode={view.tagCode}
        hasCounts={view.found !== undefined}
      />
      <RowList
        key={`${chosen?.tagCode} ${view.statusTab}`}
        name="商品"
        rows={{
          ...desk.menu,
          store: fixedRows({
            ...state,
            loading,
            items: chosen?.goodsList ?? [],
            moves: view.moves,
            ...failedRows(chosen?.failure, '加载商品失败'),
          }),
          keyOf: goodsKey,
          loadFromTop: () => desk.menu.loadFromTop().then(desk.findAgain),
        }}
        renderRow={(row) => (
          <GoodsCard
            desk={desk}
            goods={row}
            open={desk.pages.open}
            isManager={roles.isCampusCateringGoods}
          />
        )}
        empty={{ loadingLabel: '商品列表加载中', ...empty }}
        firstRows={5}
        endText="已经全部加载完毕"
      />
    </View>
  );
}

const styles = StyleSheet.create({
  columns: { flex: 1, flexDirection: 'row' },
});
