import { useStore } from 'zustand';
import { RowList } from '../../ui/lists/RowList';
import { NoticeLine, NoticeMark, PendingNotice } from '../PendingNotice';
import type { PendingTab } from '../pendingTab';
import { RefundCardItem } from './RefundCardItem';

/** Today's refund requests that wait for the merchant's decision. */
export function RefundRequestList({ tab }: { tab: PendingTab }) {
  const { refunds, reviews } = tab;
  const { isBehind } = useStore(tab.store);
  const { items, total } = useStore(refunds.store);
  const count = total || items.length;
  const { rows } = useStore(refunds.store.still);
  return (
    <RowList
      name="退款单"
      rows={refunds}
      header={
        rows.length > 0 ? (
          <PendingNotice
            spoken={`当前待处理退款 ${count} 单。请在今晚24点前审核，逾期将移交平台全权处理`}
          >
            <NoticeLine>当前待处理退款:{count}单</NoticeLine>
            <NoticeLine>
              请在<NoticeMark>今晚24:00前</NoticeMark>进行审核，逾期将移交平台全权处理
            </NoticeLine>
          </PendingNotice>
        ) : null
      }
      renderRow={(item) => <RefundCardItem item={item} onPress={reviews.open} />}
      newRows="个新退款单"
      elsewhere={
        isBehind ? { text: '订单有更新', onShow: () => tab.select('waitMake') } : undefined
      }
      empty={NO_REQUESTS}
    />
  );
}

const NO_REQUESTS = {
  loadingLabel: '退款单加载中',
  loadingStyle: 'card',
  title: '暂无待处理退款申请',
  subtitle: '如果查看退款记录\n请前往<订单列表>-<退款单>',
  accessibilityLabel: '暂无待处理退款申请。查看退款记录请前往订单列表中的退款单',
} as const;
