import { type ApiFailure, type ApiResult, failure } from '../net/answer';

/**
 * Tells what a lost answer has made: it stands in a list of the service now, and did not before.
 *
 *   const staff = createNewcomers(fetchStaff, ({ id }) => id);
 *   act({
 *     send: () => staff.sendAfterLook(() => addStaff(person)),
 *     wasDone: () => staff.find(({ mobile }) => mobile === person.mobile),
 *   });
 */
export function createNewcomers<Row>(
  list: () => Promise<ApiResult<readonly Row[]>>,
  keyOf: (row: Row) => string,
) {
  let before: ReadonlySet<string> | undefined;

  return {
    /** Where nobody answers, nothing is sent: nobody could tell the new from the old afterwards. */
    async sendAfterLook<Answer>(send: () => Promise<Answer>): Promise<Answer | ApiFailure> {
      const rows = await list();
      if (rows.kind === 'noAnswer') return failure(rows.message);
      before = rows.data && new Set(rows.data.map(keyOf));
      return send();
    },

    /** An answer for `wasDone` of `act`. */
    async find(isIt: (row: Row) => boolean): Promise<{ data: Row } | false | undefined> {
      const rows = await list();
      if (rows.kind === 'noAnswer') return undefined;
      const found = rows.data?.find((row) => before && !before.has(keyOf(row)) && isIt(row));
      return found !== undefined && { data: found };
    },
  };
}
