import { useStore } from 'zustand';
import { EmptyStateView } from '../ui/EmptyStateView';
import { imageSourceMap } from '../ui/images';
import { LoadFailure } from './LoadFailure';
import { OrderListItemCard } from './OrderCard';
import { OrderCardList } from './OrderCardList';
import { PICK_UP } from './orderItem';
import { NoticeMark, PendingNotice } from './PendingNotice';
import type { PendingTab } from './pendingTab';

/** Today's orders whose meal is still to be made. */
export function ToMakeOrderList({ tab }: { tab: PendingTab }) {
  const { toMake, actions, showGoods } = tab;
  const { items, count, hasMore, loading, errorTitle } = useStore(toMake.list);
  return (
    <>
      {items.length > 0 && (
        <PendingNotice
          spoken={`今日剩余待制作订单 ${count} 单，制作完毕请点击已出餐通知取餐。此处仅显示未完成订单，查看全部请打开订单列表`}
        >
          今日剩余待制作的订单：<NoticeMark>{count}单</NoticeMark>，制作完毕可点击{'\n'}
          <NoticeMark>"已出餐 通知取餐"</NoticeMark>
          {'\n此处仅显示还没做完的订单，查看所有订单请点击<订单列表>'}
        </PendingNotice>
      )}
      <OrderCardList
        name="待制作订单"
        items={items}
        renderCard={(item) => (
          <OrderListItemCard
            item={item}
            mode={item.raw.is_pick_up === PICK_UP.dineIn ? 'dinein' : 'takeout'}
            takeoutSeg="未完成"
            fromQuery={false}
            pendingTodo
            {...actions}
            onShowDetail={showGoods}
            onShowRefundProgress={noRefundProgress}
          />
        )}
        empty={<NothingToMake isLoading={loading !== undefined} errorTitle={errorTitle} />}
        hasMore={hasMore}
        loadingMore={loading === 'more'}
        onRefresh={toMake.loadToMakeOrders}
        onLoadMore={toMake.loadMore}
        onRetry={errorTitle ? toMake.retry : undefined}
      />
    </>
  );
}

function NothingToMake({ isLoading, errorTitle }: { isLoading: boolean; errorTitle?: string }) {
  if (isLoading) {
    return <EmptyStateView loading loadingStyle="card" accessibilityLabel="待制作订单列表加载中" />;
  }
  if (errorTitle) return <LoadFailure reason={errorTitle} />;
  return (
    <EmptyStateView
      imageSource={imageSourceMap.empty_order_list}
      title="今天暂无待制作的订单"
      subtitle={'此处仅显示还没做完的订单，\n查看所有订单请点击<订单列表>'}
      accessibilityLabel="今天暂无待制作订单。此处仅显示未完成订单，查看全部请打开订单列表"
    />
  );
}

/** Refunds in progress have their own list. */
function noRefundProgress() {}
