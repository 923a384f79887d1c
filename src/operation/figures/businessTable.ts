import { createStore } from 'zustand/vanilla';
import type { PageResult } from '../../api/outcome';
import {
  getStatisDateRange,
  resolveSysCodeForOrderOcStats,
} from '../../api/statistics/orderOcStats';
import type { ApiResult } from '../../net/answer';
import { createLoad } from '../../records/load';
import { keyedRows } from '../../records/rowKeys';
import { createRows } from '../../records/rows';
import { showTip } from '../../ui/dialogs';
import { digitsOnly } from '../../util/text';

/** Days are "yyyyMMdd". */
interface TableQuery {
  startDate: string;
  endDate: string;
  sysCode?: string;
}

interface BusinessTableOptions<Source, Sum> {
  fetch: (query: TableQuery & { pageNo: number; pageSize: number }) => Promise<PageResult<Source>>;
  /**
   * What a row is about, as a day and a dish: its figures grow while the shop sells, and new rows come
   * in between.
   */
  contentOf: (row: Source) => string | number | undefined;
  /** What all days come to, where the table tells it. */
  sumUp?: (query: TableQuery) => Promise<ApiResult<Sum>>;
}

export type BusinessTable<Source = unknown, Sum = unknown> = ReturnType<
  typeof createBusinessTable<Source, Sum>
>;

type Range = ReturnType<typeof getStatisDateRange>;

/** A table of the shop's business over some days. Days are picked first and then asked for. */
export function createBusinessTable<Source, Sum>({
  fetch,
  contentOf,
  sumUp,
}: BusinessTableOptions<Source, Sum>) {
  const store = createStore<{ picked: Range; asked: Range }>(() => {
    const range = getStatisDateRange();
    return { picked: range, asked: range };
  });
  const sum = createLoad(
    async (): Promise<ApiResult<Sum | undefined>> =>
      sumUp ? sumUp(await askedQuery()) : { success: true, data: undefined },
  );
  const { getState, setState } = store;
  let businessCode = '';

  const rows = createRows({
    ...keyedRows({
      fetch: async (page) => fetch({ ...(await askedQuery()), ...page }),
      contentOf,
    }),
    toRow: (row) => row,
  });

  return {
    store,
    /** What all days come to. */
    sum,
    rows: {
      ...rows,
      async loadFromTop() {
        await Promise.all([rows.loadFromTop(), sum.load()]);
      },
    },
    /** Brings everything shown up to date. */
    async reload(): Promise<void> {
      await Promise.all([rows.reload(), sum.load()]);
    },
    /** Fills the table for a shop of that kind. */
    load(code: string): void {
      businessCode = code;
      ask();
    },
    pick(end: keyof Range, day: string): void {
      setState({ picked: { ...getState().picked, [end]: digitsOnly(day).slice(0, 8) } });
    },
    query,
  };

  function query(): void {
    const { picked, asked } = getState();
    if (picked.start > picked.end) showTip('', '开始日期不能大于结束日期');
    else if (picked.start !== asked.start || picked.end !== asked.end) {
      setState({ asked: picked });
      ask();
    }
  }

  /** The figures of other days go at once. */
  function ask(): void {
    void rows.ask();
    void sum.ask();
  }

  async function askedQuery(): Promise<TableQuery> {
    const { start: startDate, end: endDate } = getState().asked;
    return { startDate, endDate, sysCode: await resolveSysCodeForOrderOcStats(businessCode) };
  }
}
