import type { ScanTableForm, TableCode } from '../../api/shop/tableCodes';
import { leadingInt } from '../../util/numbers';

const HIGHEST_TABLE = 9999;
const TABLE_NUMBER = /^(?!0+$)[0-9]{1,4}$/;

/** What is wrong with the number of a table, if anything. */
export function tableFault(value: string): string | undefined {
  if (!value.trim()) return '请输入桌号（1–4位数字）';
  return TABLE_NUMBER.test(value.trim()) ? undefined : '桌号须为1–4位数字';
}

/** The same for an end of a range. */
export function rangeFault(value: string, name: '最小桌号' | '最大桌号'): string | undefined {
  if (!value.trim()) return `请填写${name}`;
  return TABLE_NUMBER.test(value.trim()) ? undefined : `${name}须为1–4位数字`;
}

/** The number as it will stand on the table: "12" for "0012". */
export function plainTable(text: string, lowest = 1): string {
  const number = leadingInt(text);
  return number === undefined ? '' : String(Math.max(lowest, number));
}

/** Every table of a range. One whose ends make no sense has none. */
export function expandScanTableRange(range: ScanTableForm): string[] {
  const first = leadingInt(range.min_table);
  const last = leadingInt(range.max_table);
  if (first === undefined || last === undefined || last > HIGHEST_TABLE) return [];
  return Array.from(
    { length: Math.max(0, last - first + 1) },
    (_, index) => `${range.table_prefix}${first + index}`,
  );
}

/** The tables in words, shortened where there are many. */
export function describeScanTableNumbers(codes: ScanTableForm): string {
  const { is_batch, table_no, table_prefix, min_table, max_table } = codes;
  if (is_batch === '0') return table_no || '-';
  const tables = expandScanTableRange(codes);
  if (tables.length > 20) return `${tables[0]}至${tables.at(-1)}（共${tables.length}个）`;
  const ends = min_table || max_table ? `${min_table}-${max_table}` : '';
  return tables.join('、') || `${table_prefix}${ends}`.trim() || '-';
}

/** What each code is for: as the codes say themselves, else in the order of the tables of their entry. */
export function labelsOf(codes: readonly TableCode[], entry?: ScanTableForm): string[] {
  const tables = entry ? tablesOf(entry) : codes.map(({ table_no }) => table_no);
  return codes.map((_, index) => (tables[index] ? `桌号${tables[index]}` : `第${index + 1}张`));
}

function tablesOf(entry: ScanTableForm): string[] {
  return entry.is_batch === '1' ? expandScanTableRange(entry) : [entry.table_no];
}
