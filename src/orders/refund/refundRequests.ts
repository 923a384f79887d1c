import { createStore } from 'zustand/vanilla';
import { refundOrderList } from '../../api/refunds';
import { failure } from '../../net/answer';
import { toCompactDay } from '../../util/days';
import { createLatest } from '../../util/latest';
import { toNumber } from '../../util/numbers';
import { type RefundRequestItem, refundRequestOf } from './refundRequest';

export interface RefundRequestsState {
  items: RefundRequestItem[];
  /** How many wait; the list holds the first fifty. */
  count: number;
  refreshing: boolean;
  /** Why the last load failed. */
  errorTitle?: string;
}

/** Today's refund requests that wait for a decision. */
export function createRefundRequests() {
  const list = createStore<RefundRequestsState>(() => ({ items: [], count: 0, refreshing: false }));
  const latest = createLatest();

  return { list, loadRefundRequests, remove, clear };

  async function loadRefundRequests(): Promise<void> {
    const isLatest = latest.take();
    list.setState({ refreshing: true });
    const today = toCompactDay(new Date());
    const answer = await refundOrderList({
      startDate: today,
      endDate: today,
      isNeedHandle: '1',
      pageNo: 1,
      pageSize: 50,
    }).catch(() => failure('网络异常，退款单加载失败'));
    if (!isLatest()) return;
    if (!answer.success) {
      const errorTitle = answer.message.trim() || '退款单加载失败';
      list.setState({ refreshing: false, errorTitle });
      return;
    }
    const items = answer.data.map(refundRequestOf);
    const count = toNumber(answer.total) || items.length;
    list.setState({ items, count, refreshing: false, errorTitle: undefined });
  }

  /** Decided requests leave at once, whether or not the list can be loaded again. */
  function remove(request: RefundRequestItem): void {
    const { items, count } = list.getState();
    const rest = items.filter(({ id }) => id !== request.id);
    list.setState({ items: rest, count: Math.max(0, count - (items.length - rest.length)) });
  }

  function clear(): void {
    latest.drop();
    list.setState(list.getInitialState(), true);
  }
}
