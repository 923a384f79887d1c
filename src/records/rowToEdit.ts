import { failure } from '../net/answer';
import { createLoad, type Load } from './load';
import type { Rows } from './rows';
import { readToEdit } from './underWay';

/**
 * A row of a list as a form begins with it: the list is brought up to date once no save is under way on that
 * row. Where it can't be, the list still has all in it that was saved on this phone.
 */
export function rowToEdit<Row extends object>(
  on: string,
  rows: Rows<Row>,
  isIt: (row: Row) => boolean,
): Load<Row> {
  return createLoad(() =>
    readToEdit(on, async () => {
      await rows.reload();
      const row = rows.store.getState().items.find(isIt);
      return row === undefined ? failure('已被删除，请返回列表查看') : { success: true, data: row };
    }),
  );
}
