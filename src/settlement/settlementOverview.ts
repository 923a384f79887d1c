import { createStore } from 'zustand/vanilla';
import {
  type SdHistoryItem,
  type SdTodayItem,
  sdHistory,
  sdToday,
} from '../api/settlement/settleFigures';
import { takeShopTicket } from '../session/appEvents';
import { toDashDay } from '../util/days';
import { createLatest } from '../util/latest';
import { resolveSettlementSysCode } from './resolveSettlementSysCode';
import { localYyyyMmDdDaysOffset } from './settleDays';

interface SettlementOverviewState {
  loading: boolean;
  /** Known from the first load on. */
  sysCode?: string;
  /** The figures of a day that was today when they were asked for. */
  today?: { day: string; figures: SdTodayItem };
  week?: SettlementWeekSummary;
  /** What could not be read last time. */
  hasTodayFailed: boolean;
  hasWeekFailed: boolean;
}

/** The seven days before today. */
export interface SettlementWeekSummary {
  start: string;
  end: string;
  total?: string;
  days: readonly SdHistoryItem[];
}

export type SettlementOverview = ReturnType<typeof createSettlementOverview>;

/** Today and the last week of the current shop. What is known stays until a newer answer comes. */
export function createSettlementOverview() {
  const store = createStore<SettlementOverviewState>(() => ({
    loading: false,
    hasTodayFailed: false,
    hasWeekFailed: false,
  }));
  const loads = createLatest();

  return { store, load };

  async function load(): Promise<void> {
    const isNewest = loads.take();
    const isSameShop = takeShopTicket();
    const isWanted = () => isNewest() && isSameShop();
    store.setState({ loading: true });
    const sysCode = await resolveSettlementSysCode(store.getState().sysCode);
    if (!isWanted()) return;

    const day = toDashDay(new Date());
    const [start, end] = [localYyyyMmDdDaysOffset(-7), localYyyyMmDdDaysOffset(-1)];
    const [today, history] = await Promise.all([
      sdToday({ sysCode }),
      sdHistory({ start_date: start, end_date: end, sysCode }),
    ]);
    if (!isWanted()) return;

    store.setState({
      loading: false,
      sysCode,
      hasTodayFailed: !today.success,
      hasWeekFailed: !history.success,
    });
    if (today.success) store.setState({ today: { day, figures: today.data } });
    if (history.success) {
      const { days, totalAmount: total } = history.data;
      store.setState({ week: { start, end, total, days } });
    }
  }
}
