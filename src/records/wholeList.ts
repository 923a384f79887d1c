import type { ApiResult } from '../net/answer';
import { createRowsFrom, type RowsOptions } from './rows';

interface WholeListOptions<Row> extends RowsOptions<Row> {
  /** An answer that is no longer `isWanted` changes nothing but the rows. */
  load: (isWanted: () => boolean) => Promise<ApiResult<Row[]>>;
}

/** A list that the service gives in one answer. */
export function createWholeList<Row>({ load, ...options }: WholeListOptions<Row>) {
  return createRowsFrom<Row>({
    ...options,
    startOver: () => ({
      async next(isWanted) {
        const answer = await load(isWanted);
        return answer.success
          ? { rows: answer.data, hasMore: false }
          : { rows: [], hasMore: true, failure: answer };
      },
    }),
  });
}
