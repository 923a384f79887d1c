import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { RowList } from '../../ui/lists/RowList';
import { TabPage } from '../../ui/TabPage';
import { OrderListItemCard } from '../card/OrderListItemCard';
import { orderActions } from '../orderActions';
import type { OrderItem } from '../orderItem';
import { orderModeOf } from '../orderKind';
import { useOrderNews } from '../useOrderNews';
import type { OrderQuery } from './orderQuery';

interface OrderQueryResultsProps {
  query: OrderQuery;
  onBack: () => void;
  onShowDetail: (item: OrderItem) => void;
  onShowRefundProgress: (item: OrderItem) => void;
}

/** The orders found, with all that can be done with them on the order tab. */
export function OrderQueryResults({
  query: { results },
  onBack,
  ...cardActions
}: OrderQueryResultsProps) {
  const { bottom } = useSafeAreaInsets();
  useOrderNews(results.reload);
  return (
    <TabPage title="查询结果" onBack={onBack}>
      <RowList
        name="查询结果"
        rows={results}
        renderRow={(item) => (
          <OrderListItemCard
            item={item}
            mode={orderModeOf(item)}
            takeoutSeg={item.refundStatus ? '退款单' : '全部'}
            fromQuery
            {...orderActions}
            {...cardActions}
          />
        )}
        empty={NOTHING_FOUND}
        style={{ paddingBottom: bottom }}
      />
    </TabPage>
  );
}

const NOTHING_FOUND = {
  loadingLabel: '查询结果加载中',
  title: '暂无订单',
  subtitle: '您可返回修改查询条件',
  accessibilityLabel: '暂无符合条件的订单，可返回修改查询条件',
};
