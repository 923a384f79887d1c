import {
  type SdHistoryItem,
  type SdTodayItem,
  sdHistory,
  sdToday,
} from '../api/settlement/settleFigures';
import type { ApiFailure, ApiResult } from '../net/answer';
import { createLoad, type Load } from '../records/load';
import { toDashDay } from '../util/days';
import { resolveSettlementSysCode } from './resolveSettlementSysCode';
import { localYyyyMmDdDaysOffset } from './settleDays';

/** Today and the last week of the current shop. What could not be read again stays as it was. */
export interface SettlementOverview {
  sysCode?: string;
  /** The figures of a day that was today when they were asked for. */
  today?: { day: string; figures: SdTodayItem };
  week?: SettlementWeekSummary;
  /** Why not all of it is up to date. */
  failure?: ApiFailure;
}

/** The seven days before today. */
export interface SettlementWeekSummary {
  start: string;
  end: string;
  total?: string;
  days: readonly SdHistoryItem[];
}

export function createSettlementOverview(): Load<SettlementOverview> {
  const overview: Load<SettlementOverview> = createLoad(
    async (): Promise<ApiResult<SettlementOverview>> => {
      const before = overview.store.getState().data;
      const sysCode = await resolveSettlementSysCode(before?.sysCode);
      const day = toDashDay(new Date());
      const [start, end] = [localYyyyMmDdDaysOffset(-7), localYyyyMmDdDaysOffset(-1)];
      const [today, history] = await Promise.all([
        sdToday({ sysCode }),
        sdHistory({ start_date: start, end_date: end, sysCode }),
      ]);
      return {
        success: true,
        data: {
          sysCode,
          today: today.success ? { day, figures: today.data } : before?.today,
          week: history.success
            ? { start, end, total: history.data.totalAmount, days: history.data.days }
            : before?.week,
          failure: [today, history].find((answer) => !answer.success),
        },
      };
    },
  );
  return overview;
}
