import type { ApiResult } from '../../net/answer';
import { forShop } from '../../net/currentShop';
import { PATHS } from '../../net/paths';
import { apiGet, apiPostFormSignedPhp } from '../../net/requests';
import { plainText } from '../../util/text';
import { type ActionResult, actionResult, readAnswer } from '../outcome';
import { filledText, firstOf, id, recordReader, text } from '../read';
import { type ApiRecord, rowsOf, strFromApi } from '../values';

/** The codes for one table, or for a range of tables. */
export type ScanTableItem = ReturnType<typeof readItem>;

const readItem = recordReader({
  id: text(id('id', 'table_ID', 'table_id')),
  /** Of a range there is a code for each table, and no single number. */
  is_batch: (row) => ([1, true, '1'].includes(row.is_batch as string) ? '1' : '0'),
  table_no: cleanText('table_no', 'table_number'),
  table_prefix: cleanText('table_prefix'),
  min_table: cleanText('min_table'),
  max_table: cleanText('max_table'),
});

/** The service writes what it does not know as the word "null". */
function cleanText(...names: string[]) {
  const find = firstOf(
    (value) => {
      const clean = strFromApi(value)?.trim();
      return clean && clean !== 'null' && clean !== 'undefined' ? clean : undefined;
    },
    ...names,
  );
  return (row: ApiRecord) => find(row) ?? '';
}

export type ScanTableForm = Omit<ScanTableItem, 'id'>;

/** The address of the picture of a code, and the table that it is for: one or the other may be missing. */
export type TableCode = ReturnType<typeof readPicture>;

export async function scanTableQrCodeList(): Promise<ApiResult<ScanTableItem[]>> {
  const answer = await apiPostFormSignedPhp('user_merchant', PATHS.scanTableQrCodeList, {});
  return readAnswer(answer, (payload) => rowsOf(payload).map(readItem));
}

/** Changes the codes with that id, else makes new ones. */
export async function scanTableQrCodeAddOrModify({
  table_id,
  shop_name,
  ...form
}: ScanTableForm & { table_id?: string; shop_name: string }): Promise<ActionResult> {
  const path = table_id ? PATHS.scanTableQrCodeModify : PATHS.scanTableQrCodeAdd;
  const asked = form.is_batch === '1' ? { table_no: '' } : NO_RANGE;
  const fields = { shop_name, ...form, ...asked, ...(table_id && { table_id }) };
  return actionResult(
    await forShop((shop_id) => apiPostFormSignedPhp('user_merchant', path, { shop_id, ...fields })),
  );
}

const NO_RANGE = { table_prefix: '', min_table: '', max_table: '' };

export async function scanTableQrCodeTable(table_id: string): Promise<ApiResult<TableCode[]>> {
  const path = PATHS.scanTableQrCodeTable;
  const answer = await apiPostFormSignedPhp('user_merchant', path, { table_id });
  return readAnswer(answer, (payload) => {
    const rows =
      typeof payload === 'string' ? [payload] : rowsOf(payload, ['list', 'pics', 'data']);
    return rows.map(readCode);
  });
}

/** The address of the picture with the code of the whole shop; empty where there is none. */
export async function scanTableQrCodeShop(): Promise<ApiResult<string>> {
  const answer = await apiPostFormSignedPhp('user_merchant', PATHS.scanTableQrCodeShop, {});
  return readAnswer(answer, (payload) => plainText(payload)?.trim() ?? '');
}

export function scanTableQrCodeInfo(table_id: string): Promise<ApiResult> {
  return apiGet('user_merchant', PATHS.scanTableQrCodeInfo, { table_id });
}

function readCode(row: unknown): TableCode {
  return readPicture(typeof row === 'string' ? { pic: row } : row);
}

const readPicture = recordReader({
  pic: filledText('pic', 'url', 'image', 'qr_code'),
  table_no: filledText('table_no', 'table_number'),
});
