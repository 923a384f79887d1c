import { createStore } from 'zustand/vanilla';
import { type SdHistory, type SdHistoryItem, sdHistory } from '../api/settlement/settleFigures';
import { takeShopTicket } from '../session/appEvents';
import type { RowsState } from '../ui/lists/rows';
import { createLatest } from '../util/latest';
import { digitsOnly } from '../util/text';
import { monthRangeYyyyMmddFromAnchor } from './settleDays';

/** The days of one month, as `RowList` draws them, and what they come to. */
interface MonthSettlementState
  extends RowsState<SdHistoryItem>,
    Pick<SdHistory, 'totalAmount' | 'settleList'> {
  /** Its first day. */
  month: Date;
}

export type MonthSettlement = ReturnType<typeof createMonthSettlement>;

/** The settlement history, a month at a time, the latest day first. The figures of a month go when another is chosen. */
export function createMonthSettlement() {
  const store = createStore<MonthSettlementState>(() => blank(new Date()));
  const loads = createLatest();
  let sysCode: string | undefined;

  return {
    store,
    /** The current month, asked for with the code of the shop. */
    open(code?: string): Promise<void> {
      sysCode = code;
      return showMonthOf(new Date());
    },
    /** Nobody waits for the answer any more. */
    close: loads.drop,
    showMonthOf,
    refresh: load,
    retry: load,
  };

  function showMonthOf(date: Date): Promise<void> {
    const next = blank(date);
    if (next.month.getTime() !== store.getState().month.getTime()) store.setState(next, true);
    return load();
  }

  async function load(): Promise<void> {
    const isNewest = loads.take();
    const isSameShop = takeShopTicket();
    const { month } = store.getState();
    store.setState({ loading: 'reset' });
    const answer = await sdHistory({ ...monthRangeYyyyMmddFromAnchor(month), sysCode });
    if (!isNewest() || !isSameShop()) return;
    if (answer.success) {
      const { days, ...sums } = answer.data;
      const items = [...days].sort((a, b) => dayNumber(b) - dayNumber(a));
      store.setState({ ...blank(month), ...sums, items, hasMore: false }, true);
    } else {
      const errorTitle = answer.message.trim() || '历史结算加载失败';
      store.setState({ loading: undefined, failed: 'reset', errorTitle });
    }
  }
}

function dayNumber({ date = '' }: SdHistoryItem): number {
  return Number(digitsOnly(date).slice(0, 8));
}

function blank(date: Date): MonthSettlementState {
  const month = new Date(date.getFullYear(), date.getMonth(), 1);
  return { month, items: [], hasMore: true, settleList: [] };
}
