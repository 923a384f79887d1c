import { type ApiFailure, type ApiResult, failure } from '../net/answer';
import type { Rows } from './rows';

/**
 * Finds what was made although its answer was lost: it stands in a list of the service now, and did not
 * before it was sent.
 *
 *   const staff = createNewcomers(fetchStaff, ({ id }) => id);
 *   act({
 *     send: () => staff.sendAfterLook(() => addStaff(person)),
 *     wasMade: () => staff.find(({ mobile }) => mobile === person.mobile),
 *   });
 */
export function createNewcomers<Row>(
  list: () => Promise<ApiResult<readonly Row[]>>,
  keyOf: (row: Row) => string,
  /** What is known of the list already: then a press need not wait for a look. */
  known: () => readonly Row[] | undefined = () => undefined,
) {
  let before: ReadonlySet<string> | undefined;

  return {
    /** Where nobody answers, nothing is sent: nobody could tell the new from the old afterwards. */
    async sendAfterLook<Answer>(send: () => Promise<Answer>): Promise<Answer | ApiFailure> {
      let rows = known();
      if (!rows) {
        const answer = await list();
        if (answer.kind === 'noAnswer') return failure(answer.message);
        rows = answer.data;
      }
      before = rows && new Set(rows.map(keyOf));
      return send();
    },

    /**
     * An answer for `wasMade` of `act`. A list that told what was there before, and refuses now, is busy: it says
     * nothing. One that never tells keeps nobody from trying again.
     */
    async find(isIt: (row: Row) => boolean): Promise<{ data: Row } | false | undefined> {
      const rows = await list();
      const isBusy = !rows.success && !rows.kind && before !== undefined;
      if (isBusy || rows.kind === 'noAnswer') return undefined;
      const found = rows.data?.find((row) => before && !before.has(keyOf(row)) && isIt(row));
      return found !== undefined && { data: found };
    },
  };
}

/** The rows of a list that is shown, where they are all there and up to date. */
export function rowsOnShow<Row>({ store }: Pick<Rows<Row>, 'store'>): readonly Row[] | undefined {
  const { items, hasMore, loading, failed } = store.getState();
  return hasMore || loading || failed ? undefined : items;
}
