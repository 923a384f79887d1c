import { type ApiResult, failure } from '../net/answer';
import type { Rows } from './rows';
import { readToEdit } from './underWay';

/**
 * A row of a list as a form begins with it, where the service tells no single one. The list is brought up to
 * date once no save is under way on that row: who opens a member of the staff again while their pay is being
 * saved finds the new pay. Where the list can't be loaded, it still has all that was saved on this phone.
 *
 *   <Opened by={() => rowToEdit(`staff ${member.id}`, staff, member)}>
 */
export function rowToEdit<Row extends object>(
  on: string,
  rows: Rows<Row>,
  opened: Row,
): Promise<ApiResult<Row>> {
  return readToEdit(on, async () => {
    await rows.reload();
    const key = rows.keyOf(opened);
    const row = rows.store.getState().items.find((each) => rows.keyOf(each) === key);
    return row === undefined ? failure('已被删除，请返回列表查看') : { success: true, data: row };
  });
}
