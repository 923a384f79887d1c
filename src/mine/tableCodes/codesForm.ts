import { createStore } from 'zustand/vanilla';
import { type ActionResult, readAnswer } from '../../api/outcome';
import {
  type ScanTableForm,
  type ScanTableItem,
  scanTableQrCodeAddOrModify,
  scanTableQrCodeList,
} from '../../api/shop/tableCodes';
import { createNewcomers, rowsOnShow } from '../../records/newcomers';
import type { Rows } from '../../records/rows';
import { saveOver } from '../../records/saveOver';
import { keptForShop } from '../../session/keptForShop';
import { account } from '../../shop/account';
import { act, newKey } from '../../ui/act';
import { showTip } from '../../ui/dialogs';
import { rowToEdit } from '../../ui/rowToEdit';
import { changesSince } from '../../util/changesSince';
import { isSame, layTogether } from '../../util/layOver';
import { entryWith, tableCodesKey } from './tableCodes';
import { describeScanTableNumbers, plainTable, rangeFault, tableFault } from './tableNumbers';

const NEW_FORM: ScanTableForm = {
  is_batch: '0',
  table_no: '',
  table_prefix: '',
  min_table: '',
  max_table: '',
};

type NumberField = 'table_no' | 'min_table' | 'max_table';

/** What was typed for the first codes of a shop. */
const draft = keptForShop(() => NEW_FORM);

/** Names the change of an entry for `useActing`. */
const changeOf = (item: ScanTableItem) => `change of table codes ${tableCodesKey(item)}`;

/** An entry as its form begins with it. */
export function codesToEdit(rows: Rows<ScanTableItem>, row: ScanTableItem, onBack: () => void) {
  const about = `桌号${describeScanTableNumbers(row)}的桌贴`;
  return rowToEdit({ on: changeOf(row), about, rows, row, onBack });
}

/** New codes, or an entry that is changed. */
export function createTableCodesForm(entries: Rows<ScanTableItem>, item?: ScanTableItem) {
  const isFirst = entries.store.getState().items.length === 0;
  const opened = item ? formOf(item) : isFirst ? draft.now : NEW_FORM;
  const store = createStore<ScanTableForm>(() => opened);
  const { getState, setState } = store;
  const changes = changesSince(
    fieldsOf(opened),
    layTogether('is_batch', 'table_no', 'min_table', 'max_table'),
  );
  const newcomers = createNewcomers(scanTableQrCodeList, tableCodesKey, () => rowsOnShow(entries));
  const on = item ? changeOf(item) : newKey('table codes form');
  /** Were made although no answer came. What was typed since is saved over them. */
  let made: ScanTableItem | undefined;

  return {
    store,
    /** Names the save for `useActing`. */
    on,
    change,

    /** The field was left: what it holds becomes a number, and the range stays one. */
    leave(field: NumberField): void {
      change({ [field]: plainTable(getState()[field], field === 'max_table' ? 2 : 1) });
      const { min_table, max_table } = getState();
      const isReversed = min_table && max_table && Number(max_table) < Number(min_table);
      if (field !== 'table_no' && isReversed) change({ max_table: min_table });
    },

    /** Calls back once it is stored. */
    save: (onSaved: () => void) => (item?.id ? saveEntry(item.id, onSaved) : makeCodes(onSaved)),
  };

  function change(part: Partial<ScanTableForm>): void {
    setState(part);
    if (!item) draft.now = getState();
  }

  function send(form: ScanTableForm, table_id?: string) {
    const { shop_name = '' } = account.store.getState().data ?? {};
    return scanTableQrCodeAddOrModify({ ...form, table_id, shop_name });
  }

  function saveEntry(id: string, onSaved: () => void): Promise<boolean> {
    const typed = fieldsOf(getState());
    return act({
      on,
      about: '桌贴',
      fault: faultOf(getState()),
      send: () =>
        saveOver({
          read: async () => readAnswer(await entryWith(id), formOf),
          changes,
          typed,
          send: (form) => send(form, id),
        }),
      refused: '操作失败',
      verb: '修改',
      onDone(form) {
        showTip('成功', '编辑成功');
        entries.change(id, (row) => ({ ...row, ...form }));
        onSaved();
      },
      reload: entries.reload,
    });
  }

  function makeCodes(onSaved: () => void): Promise<boolean> {
    const form = fieldsOf(getState());
    return act({
      on,
      about: '桌贴',
      fault: faultOf(getState()),
      send: () =>
        made?.id ? send(form, made.id) : newcomers.sendAfterLook<ActionResult>(() => send(form)),
      wasMade: () => newcomers.find((codes) => isSame(formOf(codes), form)),
      takeOver(codes: ScanTableItem) {
        made = codes;
      },
      refused: '操作失败',
      verb: '生成',
      onDone() {
        draft.now = NEW_FORM;
        showTip('成功', '生成成功，请去桌贴列表中下载');
        onSaved();
      },
      reload: entries.reload,
    });
  }
}

function faultOf({ is_batch, table_no, min_table, max_table }: ScanTableForm) {
  if (is_batch === '0') return tableFault(table_no);
  return (
    rangeFault(min_table, '最小桌号') ??
    rangeFault(max_table, '最大桌号') ??
    (Number(min_table) < Number(max_table) ? undefined : '最小桌号需小于最大桌号')
  );
}

/** As the service keeps it: either a table or a range. */
function fieldsOf(form: ScanTableForm): ScanTableForm {
  if (form.is_batch === '0') return { ...NEW_FORM, table_no: plainTable(form.table_no) };
  return {
    is_batch: '1',
    table_no: '',
    table_prefix: form.table_prefix.trim(),
    min_table: plainTable(form.min_table),
    max_table: plainTable(form.max_table),
  };
}

function formOf({ id: _, ...form }: ScanTableItem): ScanTableForm {
  return form;
}
