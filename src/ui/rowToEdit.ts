import { type ApiResult, failure } from '../net/answer';
import type { Rows } from '../records/rows';
import { readToEdit } from '../records/underWay';
import { showTip } from './dialogs';

interface RowToEdit<Row> {
  /** What its saves act on. */
  on: string;
  /** Names it to a merchant who finds it deleted: "配送人员「王军」". */
  about: string;
  rows: Rows<Row>;
  row: Row;
  /** Leaves the form of a row that was deleted. */
  onBack: () => void;
}

/**
 * A row of a list as a form begins with it, where the service tells no single one. The list is brought up to
 * date once no save is under way on that row: who opens a member of the staff again while their pay is being
 * saved finds the new pay. Where the list can't be loaded, it still has all that was saved on this phone.
 *
 *   <Opened by={() => rowToEdit({ on: `staff ${id}`, about: `配送人员「${name}」`, rows, row, onBack })}>
 */
export function rowToEdit<Row extends object>({
  on,
  about,
  rows,
  row: opened,
  onBack,
}: RowToEdit<Row>): Promise<ApiResult<Row>> {
  return readToEdit(on, async () => {
    await rows.reload();
    const key = rows.keyOf(opened);
    const row = rows.store.getState().items.find((each) => rows.keyOf(each) === key);
    if (row) return { success: true, data: row };
    onBack();
    showTip('提示', `${about}已被删除`);
    return failure('');
  });
}
