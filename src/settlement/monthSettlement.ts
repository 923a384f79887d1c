import { createStore } from 'zustand/vanilla';
import { readAnswer } from '../api/outcome';
import { type SdHistory, type SdHistoryItem, sdHistory } from '../api/settlement/settleFigures';
import { createWholeList } from '../records/wholeList';
import { digitsOnly } from '../util/text';
import { monthRangeYyyyMmddFromAnchor } from './settleDays';

/** What the days of a month come to. */
interface MonthSettlementState extends Pick<SdHistory, 'totalAmount' | 'settleList'> {
  /** Its first day. */
  month: Date;
}

export type MonthSettlement = ReturnType<typeof createMonthSettlement>;

/** The settlement history, a month at a time. The figures of a month go when another is chosen. */
export function createMonthSettlement({ isLatestFirst = false } = {}) {
  const store = createStore<MonthSettlementState>(() => blank(new Date()));
  let sysCode: string | undefined;

  const days = createWholeList({
    async load(isWanted) {
      const { month } = store.getState();
      const answer = await sdHistory({ ...monthRangeYyyyMmddFromAnchor(month), sysCode });
      if (answer.success && isWanted()) {
        const { totalAmount, settleList } = answer.data;
        store.setState({ totalAmount, settleList });
      }
      return readAnswer(answer, (history) =>
        isLatestFirst
          ? [...history.days].sort((a, b) => dayNumber(b) - dayNumber(a))
          : history.days,
      );
    },
    keyOf: ({ date = '' }) => date,
    failed: '历史结算加载失败',
  });

  return {
    store,
    days,
    /** The current month, asked for with the code of the shop. */
    open(code?: string): Promise<void> {
      sysCode = code;
      return showMonthOf(new Date());
    },
    showMonthOf,
  };

  function showMonthOf(date: Date): Promise<void> {
    const next = blank(date);
    if (next.month.getTime() === store.getState().month.getTime()) return days.loadFromTop();
    store.setState(next, true);
    return days.ask();
  }
}

function dayNumber({ date = '' }: SdHistoryItem): number {
  return Number(digitsOnly(date).slice(0, 8));
}

function blank(date: Date): MonthSettlementState {
  return { month: new Date(date.getFullYear(), date.getMonth(), 1), settleList: [] };
}
