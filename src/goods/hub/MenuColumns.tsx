import { useDeferredValue } from 'react';
import { StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';
import { isAwaited } from '../../records/knownRows';
import { account } from '../../shop/account';
import { EmptyStateView } from '../../ui/EmptyStateView';
import { FailedView } from '../../ui/FailedView';
import { TapPause } from '../../ui/layers/TapPause';
import type { EmptyListTexts } from '../../ui/lists/EmptyList';
import { PlainList } from '../../ui/lists/PlainList';
import type { GoodsDesk } from '../goodsDesk';
import { goodsKey } from '../goodsState';
import { CategoryRail } from './CategoryRail';
import { GoodsCard } from './GoodsCard';
import { chosenIndex, dishesIn, menuCategories } from './menuView';

interface MenuColumnsProps {
  desk: GoodsDesk;
  /** Stands where no dish is left to show. */
  empty: EmptyListTexts;
}

/** The menu: its categories on the left, the dishes of the chosen one on the right. */
export function MenuColumns({ desk, empty }: MenuColumnsProps) {
  const { isReady, roles } = useStore(desk.account);
  const { failure } = useStore(account.store);
  const menu = useStore(desk.menu.store);
  // What was typed or pressed answers at once; the dishes follow when they are drawn.
  const view = useDeferredValue(useStore(desk.view));
  const categories = menuCategories(menu.items, roles.isCampusCateringGoods);
  const chosen = categories[chosenIndex(categories, view.tagCode)];
  const dishes = dishesIn(chosen, view);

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
      <CategoryRail desk={desk} categories={categories} shownCode={view.tagCode} />
      <PlainList
        key={`${view.tagCode} ${view.statusTab}`}
        name="商品"
        rows={dishes}
        keyOf={goodsKey}
        // An empty category stays what it is while the menu is brought up to date.
        isLoading={menu.items.length === 0 && isAwaited(menu)}
        failure={chosen?.failure ?? menu.failure}
        onPull={() => desk.menu.loadFromTop().then(desk.findAgain)}
        onRetry={desk.menu.retry}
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
      >
        {dishes.length > 0 && <TapPause after={dishes.map(goodsKey).join()} />}
      </PlainList>
    </View>
  );
}

const styles = StyleSheet.create({
  columns: { flex: 1, flexDirection: 'row' },
});
