import type { ApiResult } from '../../net/answer';
import { createRowsFrom } from './rows';

interface WholeListOptions<Row> {
  load: () => Promise<ApiResult<Row[]>>;
  keyOf: (row: Row) => string;
  /** What the merchant reads when a load fails without a reason. */
  failed: string;
}

/** A list that the service gives in one answer, for `RowList` and `SearchSheet`. */
export function createWholeList<Row>({ load, ...options }: WholeListOptions<Row>) {
  return createRowsFrom<Row>({
    ...options,
    startOver: () => ({
      async next() {
        const { data, message } = await load();
        return { rows: data ?? [], hasMore: data === undefined, failure: message };
      },
    }),
  });
}
