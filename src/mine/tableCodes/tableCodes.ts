import { createStore } from 'zustand/vanilla';
import {
  type ScanTableForm,
  type ScanTableItem,
  scanTableQrCodeAddOrModify,
  scanTableQrCodeList,
  scanTableQrCodeShop,
  scanTableQrCodeTable,
} from '../../api/shop/tableCodes';
import { type ApiResult, failure } from '../../net/answer';
import { createNewcomers, rowsOnShow } from '../../records/newcomers';
import type { Rows } from '../../records/rows';
import { createWholeList } from '../../records/wholeList';
import { account } from '../../shop/account';
import { act, newKey } from '../../ui/act';
import { showTip } from '../../ui/dialogs';
import { createLatest } from '../../util/latest';
import {
  labelsOf,
  plainTable,
  typedTable,
  validateScanTableNo,
  validateScanTableRangeBound,
} from './tableNumbers';

/** The codes that guests scan at their tables, an entry for each sheet of stickers. */
export function createTableCodes(): Rows<ScanTableItem> {
  return createWholeList({
    load: scanTableQrCodeList,
    keyOf: tableCodesKey,
    failed: '桌贴加载失败',
  });
}

export const tableCodesKey = ({ id, ...form }: ScanTableItem) => id ?? Object.values(form).join();

/** A picture of a code, and what it is for. */
export interface QrPicture {
  url: string;
  label: string;
}

interface QrPreview {
  pictures: readonly QrPicture[];
  /** Goes along with a picture that has no label. */
  shareTitle: string;
}

/** Names the making of the shop's own code for `useActing`. */
export const SHOP_CODE = 'shop code';
/** The same for the codes of an entry. */
export const downloadOf = (codes: ScanTableItem) => `table codes ${tableCodesKey(codes)}`;
/** The same for a change of an entry: a form that opened meanwhile would put the old tables back. */
export const changeOf = (codes: ScanTableItem) => `change of table codes ${tableCodesKey(codes)}`;

/** Fetches the pictures of codes and shows them: those that were asked for last. */
export function createQrPreview() {
  const store = createStore<{ shown?: QrPreview }>(() => ({}));
  const presses = createLatest();

  return {
    store,

    close(): void {
      presses.drop();
      store.setState({ shown: undefined });
    },

    /** `name` is what the page calls the entry. */
    async openTables(codes: ScanTableItem, name: string): Promise<void> {
      const { id } = codes;
      if (!id) {
        showTip('提示', '桌贴信息无效');
        return;
      }
      await open(downloadOf(codes), '下载失败', name, async () => {
        const answer = await scanTableQrCodeTable(id);
        if (!answer.success) return answer;
        const labels = labelsOf(answer.data, codes);
        const data = answer.data.map(({ pic }, index) => ({
          url: pic,
          label: labels[index] ?? '',
        }));
        return { success: true, data };
      });
    },

    openShop(): Promise<void> {
      return open(SHOP_CODE, '生成失败', '店铺点餐二维码', async () => {
        const answer = await scanTableQrCodeShop();
        if (!answer.success) return answer;
        return { success: true, data: answer.data ? [{ url: answer.data, label: '' }] : [] };
      });
    },
  };

  async function open(
    on: string,
    refused: string,
    shareTitle: string,
    fetch: () => Promise<ApiResult<QrPicture[]>>,
  ): Promise<void> {
    const isLastPress = presses.take();
    await act({
      on,
      async send() {
        const answer = await fetch();
        return answer.data?.length === 0 ? failure(refused) : answer;
      },
      refused,
      onDone(pictures = []) {
        if (isLastPress()) store.setState({ shown: { pictures, shareTitle } });
      },
    });
  }
}

const NEW_FORM: ScanTableForm = {
  is_batch: '0',
  table_no: '',
  table_prefix: '',
  min_table: '',
  max_table: '',
};

type NumberField = 'table_no' | 'min_table' | 'max_table';

/** New codes, or an entry that is changed. */
export function createTableCodesForm(entries: Rows<ScanTableItem>, item?: ScanTableItem) {
  const { id: table_id, ...known }: ScanTableItem = item ?? NEW_FORM;
  const store = createStore<ScanTableForm>(() => known);
  const { getState, setState } = store;
  const newcomers = createNewcomers(scanTableQrCodeList, tableCodesKey, () => rowsOnShow(entries));
  const on = item ? changeOf(item) : newKey('table codes form');

  return {
    store,
    /** Names the save for `useActing`. */
    on,
    change: (part: Partial<ScanTableForm>) => setState(part),
    type: (field: NumberField, text: string) => setState({ [field]: typedTable(text) }),

    /** The field was left: what it holds becomes a number, and the range stays one. */
    leave(field: NumberField): void {
      setState({ [field]: plainTable(getState()[field], field === 'max_table' ? 2 : 1) });
      const { min_table, max_table } = getState();
      const isReversed = min_table && max_table && Number(max_table) < Number(min_table);
      if (field !== 'table_no' && isReversed) setState({ max_table: min_table });
    },

    /** Calls back once it is stored. */
    async save(onSaved: () => void): Promise<void> {
      const form = fieldsOf(getState());
      const { shop_name = '' } = account.store.getState().data ?? {};
      const send = () => scanTableQrCodeAddOrModify({ ...form, table_id, shop_name });
      await act({
        on,
        fault: complaintOf(getState()),
        send: table_id ? send : () => newcomers.sendAfterLook(send),
        wasDone: table_id
          ? undefined
          : () => newcomers.find((made) => sameTables(made, fieldsOf(getState()))),
        refused: '操作失败',
        onDone() {
          showTip('成功', table_id ? '编辑成功' : '生成成功，请去桌贴列表中下载');
          onSaved();
        },
        reload: entries.reload,
      });
    },
  };
}

function complaintOf({ is_batch, table_no, min_table, max_table }: ScanTableForm) {
  if (is_batch === '0') return validateScanTableNo(table_no);
  return (
    validateScanTableRangeBound(min_table, '最小桌号') ??
    validateScanTableRangeBound(max_table, '最大桌号') ??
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

function sameTables({ id: _, ...made }: ScanTableItem, form: ScanTableForm): boolean {
  return Object.entries(form).every(([name, text]) => made[name as keyof ScanTableForm] === text);
}
