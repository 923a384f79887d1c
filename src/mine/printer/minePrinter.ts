import { askAccountAnew, getAccountInfo } from '../../api/accounts/account';
import type { PrinterBrand } from '../../api/shop/printer';
import { keptForShop } from '../../session/keptForShop';
import {
  getStoredPrinterBrandId,
  loadPrinterFormSliceForBrand,
  type PrinterFormSlice,
  savePrinterPreferencesAfterSubmit,
} from '../../session/printerPreferences';
import { createPrinterSettings, NO_MODEL, type PrinterForm } from '../../shop/printer/printer';
import { quietly } from '../../util/quietly';

/** What was typed for each model. */
const typed = keptForShop(() => new Map<string, PrinterFormSlice>());

/** The printer of a running shop. Every model is asked for the same, and for a key where it has one. */
export function createMinePrinter() {
  const { save, ...printer } = createPrinterSettings({
    async begin(brands) {
      // The answer brings the stored settings up to date. Without one they may be another shop's.
      askAccountAnew();
      const account = await getAccountInfo();
      if (!account.success) return account;
      const stored = await getStoredPrinterBrandId();
      // One that is no longer offered still prints: its number is never saved under the name of another.
      const inShop = { brand_id: stored, brand_name: account.data.printer?.brand_name };
      const listed = brands.find(({ brand_id }) => brand_id === (stored || brands[0]?.brand_id));
      const { brand_id = '', brand_name = NO_MODEL.brand } = listed ?? inShop;
      const values = await loadPrinterFormSliceForBrand(brand_id);
      typed.now.set(brand_id, values);
      return { success: true, data: { ...values, brandId: brand_id, brand: brand_name } };
    },

    async choose({ brand_id = '', brand_name = '', need_key }, form) {
      const values = typed.now.get(brand_id) ?? (await loadPrinterFormSliceForBrand(brand_id));
      typed.now.set(form.brandId, valuesOf(form));
      typed.now.set(brand_id, values);
      const secret = need_key === '0' ? '' : values.secret;
      return { ...values, secret, brandId: brand_id, brand: brand_name };
    },

    questionsOf: (brand?: PrinterBrand) => ({
      copies: '联数',
      machineNo: '机器号',
      secret: brand?.need_key === '1' ? '秘钥' : undefined,
      remarkLimit: true,
    }),
  });
  return { ...printer, save: () => save(remember) };
}

function valuesOf({ brandId: _, brand: __, ...values }: PrinterForm): PrinterFormSlice {
  return values;
}

function remember({ limitRemark, remarkLimit, ...form }: PrinterForm): void {
  const remarkLength = limitRemark ? remarkLimit : '';
  quietly(() => savePrinterPreferencesAfterSubmit({ ...form, remarkLength }));
}
