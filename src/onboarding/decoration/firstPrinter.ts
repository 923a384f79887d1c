import { type DecoratePrinter, decorateInfoPickPrinter } from '../../api/application/decorateInfo';
import { readAnswer } from '../../api/outcome';
import type { PrinterBrand } from '../../api/shop/printer';
import { asApiRecord } from '../../api/values';
import {
  createPrinterSettings,
  NO_MODEL,
  type PrinterForm,
  type PrinterQuestions,
} from '../../shop/printer/printer';
import { isCnMobile11, textOf } from '../../util/text';
import { readDecoration } from './saving';

const NO_LIMIT = { limitRemark: false, remarkLimit: '50' };

export const LEAST_REMARK_LIMIT = 8;

/** The printer of a shop that is being opened. The platform says what each model is asked for. */
export function createFirstPrinter(decorateMp: string) {
  return createPrinterSettings({
    leastRemarkLimit: LEAST_REMARK_LIMIT,

    async begin(brands) {
      const mobile = decorateMp.trim();
      if (!isCnMobile11(mobile)) return { success: true, data: formFor(brands[0]) };
      return readAnswer(await readDecoration(mobile), (info) => {
        const saved = decorateInfoPickPrinter(asApiRecord(info));
        return saved && isKnown(saved) ? formOf(saved, brands) : formFor(brands[0]);
      });
    },

    choose: (brand, { secret }) => ({
      ...formFor(brand),
      brand: brand.brand_name ?? '',
      secret: brand.need_key === '0' ? '' : secret,
    }),

    questionsOf,
  });
}

function isKnown({ brand_id, machine_no, contact_number, machine_key }: DecoratePrinter): boolean {
  return !!(brand_id || machine_no || contact_number || machine_key);
}

function formOf(saved: DecoratePrinter, brands: readonly PrinterBrand[]): PrinterForm {
  const { brand_id = '', brand_name, contact_number = '1', machine_no, sn } = saved;
  const listed = brands.find((brand) => brand.brand_id === brand_id);
  const limit = textOf(saved.remark_length).trim();
  return {
    brandId: brand_id,
    brand: listed?.brand_name ?? brand_name ?? NO_MODEL.brand,
    copies: contact_number,
    machineNo: machine_no ?? sn ?? '',
    secret: saved.machine_key ?? '',
    ...(['', '0'].includes(limit) ? NO_LIMIT : { limitRemark: true, remarkLimit: limit }),
  };
}

function formFor(brand?: PrinterBrand): PrinterForm {
  return {
    brandId: brand?.brand_id ?? NO_MODEL.brandId,
    brand: brand?.brand_name ?? NO_MODEL.brand,
    copies: '1',
    machineNo: '',
    secret: '',
    ...NO_LIMIT,
  };
}

function questionsOf(brand: PrinterBrand = {}): PrinterQuestions {
  const { contact_label = '联数', machine_label = '机器号', secret_label = '秘钥' } = brand;
  return {
    copies: brand.need_contact_number === '0' ? undefined : contact_label,
    machineNo: brand.need_machine_no === '0' ? undefined : machine_label,
    secret: brand.need_key === '1' ? secret_label : undefined,
    remarkLimit: brand.show_remark_limit !== '0',
  };
}
