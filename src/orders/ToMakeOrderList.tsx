import { useStore } from 'zustand';
import { RowList } from '../ui/lists/RowList';
import { OrderListItemCard } from './card/OrderListItemCard';
import { orderActions } from './orderActions';
import { orderModeOf } from './orderKind';
import { NoticeLine, NoticeMark, PendingNotice } from './PendingNotice';
import type { PendingTab } from './pendingTab';

/** Today's orders whose meal is still to be made. */
export function ToMakeOrderList({ tab }: { tab: PendingTab }) {
  const { toMake, showGoods } = tab;
  // Of those further down, the service counts the paid-back ones, too: that they are, only their rows tell.
  const { items, total: count = items.length } = useStore(toMake.store);
  const { rows } = useStore(toMake.store.still);
  return (
    <RowList
      name="待制作订单"
      rows={toMake}
      header={
        rows.length > 0 ? (
          <PendingNotice
            spoken={`今日剩余待制作订单 ${count} 单，制作完毕请点击已出餐通知取餐。此处仅显示未完成订单，查看全部请打开订单列表`}
          >
            <NoticeLine>
              今日剩余待制作的订单：<NoticeMark>{count}单</NoticeMark>，{'\n'}制作完毕可点击
              <NoticeMark>"已出餐 通知取餐"</NoticeMark>
            </NoticeLine>
            <NoticeLine>{'此处仅显示还没做完的订单，查看所有订单请点击<订单列表>'}</NoticeLine>
          </PendingNotice>
        ) : null
      }
      renderRow={(item) => (
        <OrderListItemCard
          item={item}
          mode={orderModeOf(item)}
          takeoutSeg="未完成"
          fromQuery={false}
          pendingTodo
          {...orderActions}
          onShowDetail={showGoods}
          onShowRefundProgress={noRefundProgress}
        />
      )}
      newRows="个新订单"
      empty={NOTHING_TO_MAKE}
    />
  );
}

const NOTHING_TO_MAKE = {
  loadingLabel: '待制作订单列表加载中',
  loadingStyle: 'card',
  title: '今天暂无待制作的订单',
  subtitle: '此处仅显示还没做完的订单，\n查看所有订单请点击<订单列表>',
  accessibilityLabel: '今天暂无待制作订单。此处仅显示未完成订单，查看全部请打开订单列表',
} as const;

/** For the card, which asks for a way to the refund's steps: no order of this list has any. */
function noRefundProgress() {}
