import type { AccountPrinter } from '../../session/printerPreferences';
import { recordReader, trimmedText } from '../read';
import { type ApiRecord, asApiRecord } from '../values';

/** The printer of an account answer, or nothing when it says nothing. */
export function normalizeAccountPrinterFromApi(raw: unknown): AccountPrinter | undefined {
  const printer = readPrinter(asApiRecord(raw));
  return Object.values(printer).some(Boolean) ? printer : undefined;
}

const filled = (name: string) => (row: ApiRecord) => trimmedText(name)(row) || undefined;

const readPrinter = recordReader({
  brand_id: filled('brand_id'),
  brand_name: filled('brand_name'),
  contact_number: filled('contact_number'),
  sn: filled('sn'),
  machine_no: filled('machine_no'),
  machine_key: filled('machine_key'),
  remark_length: filled('remark_length'),
});
