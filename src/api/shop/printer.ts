import type { ApiResult } from '../../net/answer';
import { forShop } from '../../net/currentShop';
import { PATHS } from '../../net/paths';
import { apiGet, apiPost } from '../../net/requests';
import { type ActionResult, actionResult, readAnswer } from '../outcome';
import { exact, filledText, recordReader } from '../read';
import { asApiRecord, entriesOf } from '../values';

/** A model of receipt printer, with what its form asks for. Flags are "1" or "0". */
export type PrinterBrand = ReturnType<typeof readBrand>;

const readBrand = recordReader({
  brand_id: filledText('brand_id'),
  brand_name: filledText('brand_name'),
  need_key: filledText('need_key'),
  image: filledText('image'),
  need_contact_number: filledText('need_contact_number', 'need_lian', 'is_contact'),
  need_machine_no: filledText('need_machine_no', 'need_machine', 'is_machine'),
  contact_label: filledText('contact_label', 'lian_label'),
  machine_label: filledText('machine_label', 'jq_label'),
  secret_label: filledText('secret_label', 'my_label'),
  show_remark_limit: filledText('show_remark_limit', 'remark_limit_switch'),
});

export async function getPrinterConst(): Promise<ApiResult<PrinterBrand[]>> {
  const answer = await apiGet('user_merchant', PATHS.getConst);
  return readAnswer(answer, (payload) =>
    entriesOf(exact('brand_list')(asApiRecord(payload))).map(readBrand),
  );
}

/** How a printer is reached. What is left out is cleared. */
export interface PrinterFields {
  brand_id: string;
  /** Copies of each receipt. */
  contact_number: string;
  machine_no: string;
  machine_key?: string;
  remark_length?: string;
}

export async function printerSave(printer: PrinterFields): Promise<ActionResult> {
  return actionResult(
    await forShop((id) => apiPost('user_merchant', PATHS.changeShopMessege, { ...printer, id })),
  );
}

/** Lets the printer print a receipt to try it. */
export async function printerTest(printer: PrinterFields): Promise<ActionResult> {
  return actionResult(await apiPost('order_oc', PATHS.orderTestStatus2, { ...printer }));
}
