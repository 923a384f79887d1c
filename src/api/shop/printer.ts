import { type ApiResult, failure } from '../../net/answer';
import { forShop } from '../../net/currentShop';
import { PATHS } from '../../net/paths';
import { apiGet, apiPost } from '../../net/requests';
import { apiGetSignedPayloadInsertionOrder } from '../../net/sender';
import { getToken } from '../../session/session';
import { listIn } from '../listIn';
import { type ActionResult, actionResult, readAnswer } from '../outcome';
import { exact, filledText, id, recordReader, trimmedText } from '../read';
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

/** The printers that are bound to the shop. No screen lists them: a shop has the one that it set up. */
export async function merchantPrinterList(): Promise<ApiResult<MerchantPrinterEntry[]>> {
  const token = await getToken();
  if (!token) return failure('请先登录');
  const answer = await forShop((shop_id) =>
    apiGetSignedPayloadInsertionOrder('user_merchant', PATHS.printerList, {
      token,
      shop_id,
      supplierId: shop_id,
    }),
  );
  return readAnswer(answer, (payload) =>
    listIn(payload, ['list', 'data', 'printerList', 'printers', 'rows']).flatMap((row) => {
      const { id: printerId, name } = readPrinter(row);
      return printerId ? [{ id: printerId, name: name || printerId }] : [];
    }),
  );
}

export interface MerchantPrinterEntry {
  id: string;
  name: string;
}

const readPrinter = recordReader({
  id: trimmedText(id('printer_id', 'id', 'device_id', 'sn')),
  name: trimmedText('printer_name', 'name', 'title', 'label'),
});
